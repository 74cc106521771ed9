using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Tells the window manager of a Linux desktop that the window fills the screen. Raylib only enlarges the window, and some window managers place it
/// below their panel.
/// </summary>
static class WindowManager
{
    /// <summary>Has no effect if another window has the keyboard focus.</summary>
    public static void SetFullScreen(bool isOn)
    {
        if (!OperatingSystem.IsLinux())
            return;
        nint server = XOpenDisplay(0);
        if (server == 0)
            return;
        XGetInputFocus(server, out nint window, out _);
        if (IsOurs(server, window))
            SendState(server, window, isOn);
        XCloseDisplay(server);
    }

    /// <summary>Each window has the number of its process as a property.</summary>
    static bool IsOurs(nint server, nint window)
    {
        const int LastSpecialValue = 1;   // 0 and 1 mean that no window has the focus
        if (window <= LastSpecialValue)
            return false;
        XGetWindowProperty(server, window, XInternAtom(server, "_NET_WM_PID", 0), 0, 1, 0, 0, out _, out _, out nint count, out _, out nint values);
        bool isOurs = count == 1 && Marshal.ReadInt32(values) == Environment.ProcessId;
        XFree(values);
        return isOurs;
    }

    static void SendState(nint server, nint window, bool isOn)
    {
        const int ClientMessage = 33, ValueBits = 32, Application = 1, WindowManagers = 0x180000;
        var message = new StateMessage
        {
            type = ClientMessage, window = window, name = XInternAtom(server, "_NET_WM_STATE", 0), valueBits = ValueBits,
            isOn = isOn ? 1 : 0, state = XInternAtom(server, "_NET_WM_STATE_FULLSCREEN", 0), sender = Application,
        };
        XSendEvent(server, XDefaultRootWindow(server), 0, WindowManagers, ref message);
    }

    struct StateMessage
    {
        public int type;
        public nuint serial;
        public int isSent;
        public nint server, window, name;
        public int valueBits;
        public nint isOn, state, secondState, sender, unused;
    }

    const string Lib = "libX11.so.6";

    [DllImport(Lib)] static extern nint XOpenDisplay(nint name);
    [DllImport(Lib)] static extern int XCloseDisplay(nint server);
    [DllImport(Lib)] static extern nint XDefaultRootWindow(nint server);
    [DllImport(Lib)] static extern int XGetInputFocus(nint server, out nint window, out int nextFocus);
    [DllImport(Lib)] static extern int XGetWindowProperty(nint server, nint window, nint property, nint offset, nint maxCount, int isDeleted,
        nint wantedType, out nint type, out int valueBits, out nint count, out nint remainingBytes, out nint values);
    [DllImport(Lib)] static extern int XFree(nint values);
    [DllImport(Lib)] static extern nint XInternAtom(nint server, string name, int mustExist);
    [DllImport(Lib)] static extern int XSendEvent(nint server, nint window, int reachesParents, nint receivers, ref StateMessage message);
}
