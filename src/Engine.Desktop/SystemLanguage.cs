using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Language of the player's operating system. .NET doesn't know it, because the game uses the same culture on every computer.</summary>
public static unsafe class SystemLanguage
{
    /// <summary>Two letters, such as "de". Empty or meaningless if the system has no such setting.</summary>
    public static string Code
    {
        get
        {
            string name = OperatingSystem.IsWindows() ? WindowsLanguage() : OperatingSystem.IsMacOS() ? MacLanguage() : LinuxLanguage();
            return name[..Math.Min(2, name.Length)];
        }
    }

    static string LinuxLanguage() =>
        new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(name => !string.IsNullOrEmpty(name)) ?? "";

    // ---- Windows ----

    [DllImport("kernel32")] static extern ushort GetUserDefaultUILanguage();
    [DllImport("kernel32")] static extern int LCIDToLocaleName(uint localeId, char* name, int length, uint flags);

    static string WindowsLanguage()
    {
        const int MaxLength = 85;
        char* name = stackalloc char[MaxLength];
        return LCIDToLocaleName(GetUserDefaultUILanguage(), name, MaxLength, 0) > 0 ? new(name) : "";
    }

    // ---- macOS ----

    const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    [DllImport(Foundation)] static extern nint CFLocaleCopyPreferredLanguages();
    [DllImport(Foundation)] static extern nint CFArrayGetCount(nint list);
    [DllImport(Foundation)] static extern nint CFArrayGetValueAtIndex(nint list, nint index);
    [DllImport(Foundation)] static extern byte CFStringGetCString(nint text, byte* buffer, nint length, uint encoding);

    static string MacLanguage()
    {
        const int MaxLength = 85;
        const uint Utf8 = 0x08000100;
        byte* buffer = stackalloc byte[MaxLength];
        nint languages = CFLocaleCopyPreferredLanguages();
        return CFArrayGetCount(languages) > 0 && CFStringGetCString(CFArrayGetValueAtIndex(languages, 0), buffer, MaxLength, Utf8) != 0
            ? Marshal.PtrToStringUTF8((nint)buffer)! : "";
    }
}
