using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Counts presses of the main mouse button as the operating system reports them. Raylib only polls the button once per frame, so a quick click
/// would be lost at a low frame rate.
/// </summary>
static class MousePresses
{
    static Func<int> countPresses = ChooseSource();

    /// <summary>Number of presses since the last call, anywhere on the screen.</summary>
    public static int CountNew()
    {
        try
        {
            return countPresses();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            countPresses = () => 0;   // from now on, clicks shorter than a frame are lost
            return 0;
        }
    }

    static Func<int> ChooseSource() => OperatingSystem.IsWindows() ? CountOnWindows : OperatingSystem.IsMacOS() ? CountOnMac : new X11().CountNew;

    // ---- Windows ----

    [DllImport("user32")]
    static extern short GetAsyncKeyState(int button);

    [DllImport("user32")]
    static extern int GetSystemMetrics(int index);

    static int CountOnWindows()
    {
        const int AreButtonsSwapped = 23, Left = 1, Right = 2;
        return GetAsyncKeyState(GetSystemMetrics(AreButtonsSwapped) != 0 ? Right : Left) & 1;
    }

    // ---- macOS ----

    [DllImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices")]
    static extern uint CGEventSourceCounterForEventType(int source, int eventType);

    static uint previousTotal;

    static int CountOnMac()
    {
        const int Session = 0, LeftMouseDown = 1;
        uint total = CGEventSourceCounterForEventType(Session, LeftMouseDown);
        int newPresses = (int)(total - previousTotal);
        previousTotal = total;
        return newPresses;
    }

    // ---- Linux: a second connection to the X server, which receives every press ----

    sealed class X11
    {
        const int GenericEvent = 35, RawButtonPress = 15, AllMasterDevices = 1, LeftButton = 1, EventBytes = 192;

        readonly nint server, input = Marshal.AllocHGlobal(EventBytes);
        readonly int extension;

        public X11()
        {
            try
            {
                server = XOpenDisplay(0);
                int major = 2, minor = 0;
                if (server == 0 || XQueryExtension(server, "XInputExtension", out extension, out _, out _) == 0
                    || XIQueryVersion(server, ref major, ref minor) != 0)
                    server = 0;
                else
                    Listen();
            }
            catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
            {
                server = 0;
            }
        }

        void Listen()
        {
            byte[] events = new byte[4];
            events[RawButtonPress / 8] |= 1 << RawButtonPress % 8;
            GCHandle pinned = GCHandle.Alloc(events, GCHandleType.Pinned);
            var mask = new EventMask { device = AllMasterDevices, length = events.Length, bits = pinned.AddrOfPinnedObject() };
            XISelectEvents(server, XDefaultRootWindow(server), ref mask, 1);
            pinned.Free();
            XFlush(server);
        }

        public int CountNew()
        {
            int presses = 0;
            while (server != 0 && XPending(server) > 0)
            {
                XNextEvent(server, input);
                if (Marshal.ReadInt32(input) != GenericEvent || XGetEventData(server, input) == 0)
                    continue;
                var cookie = Marshal.PtrToStructure<Cookie>(input);
                if (cookie.extension == extension && cookie.kind == RawButtonPress
                    && Marshal.PtrToStructure<RawEvent>(cookie.data).button == LeftButton)
                    presses++;
                XFreeEventData(server, input);
            }
            return presses;
        }

        struct EventMask { public int device, length; public nint bits; }

        struct Cookie
        {
            public int type;
            public nuint serial;
            public int isSent;
            public nint server;
            public int extension, kind;
            public uint id;
            public nint data;
        }

        struct RawEvent
        {
            public int type;
            public nuint serial;
            public int isSent;
            public nint server;
            public int extension, kind;
            public nuint time;
            public int device, source, button;
        }

        const string Lib = "libX11.so.6", Extension = "libXi.so.6";

        [DllImport(Lib)] static extern nint XOpenDisplay(nint name);
        [DllImport(Lib)] static extern nint XDefaultRootWindow(nint server);
        [DllImport(Lib)] static extern int XQueryExtension(nint server, string name, out int opcode, out int firstEvent, out int firstError);
        [DllImport(Lib)] static extern int XFlush(nint server);
        [DllImport(Lib)] static extern int XPending(nint server);
        [DllImport(Lib)] static extern int XNextEvent(nint server, nint input);
        [DllImport(Lib)] static extern int XGetEventData(nint server, nint input);
        [DllImport(Lib)] static extern void XFreeEventData(nint server, nint input);
        [DllImport(Extension)] static extern int XIQueryVersion(nint server, ref int major, ref int minor);
        [DllImport(Extension)] static extern int XISelectEvents(nint server, nint window, ref EventMask mask, int count);
    }
}
