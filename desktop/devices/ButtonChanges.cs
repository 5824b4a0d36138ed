using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>
/// Every press and release of the pointer's buttons, heard from the window system on their way to the window's library.
/// That one keeps only the last state, so a click within one frame would leave no trace.
/// </summary>
static unsafe class ButtonChanges
{
    const int XPress = 4, XRelease = 5;

    /// <summary>The place is in the window's own pixels from its top left corner.</summary>
    public readonly record struct Change(int Button, bool IsHeld, Vector2 Place);

    public static readonly ConcurrentQueue<Change> Waiting = [];

    static delegate* unmanaged<nint, nint, byte*, int> _passOn;

    /// <summary>Once the window is open. False on systems where nothing can be heard.</summary>
    public static bool Listen() => OperatingSystem.IsWindows() ? SetWindowSubclass((nint)Raylib.GetWindowHandle(), &HearWindows, 1, 0) != 0 : OperatingSystem.IsLinux() && ListenToX();

    static bool ListenToX()
    {
        nint display = glXGetCurrentDisplay();
        if (display == 0) return false;
        _passOn = XESetWireToEvent(display, XPress, &HearX);
        XESetWireToEvent(display, XRelease, &HearX); // had the same reader
        return true;
    }

    [UnmanagedCallersOnly]
    static int HearX(nint display, nint result, byte* message)
    {
        int button = message[1] switch { 1 => 0, 3 => 1, 2 => 2, _ => -1 }; // the others are notches of the wheel
        if (button >= 0) Waiting.Enqueue(new(button, (message[0] & 0x7F) == XPress, new(*(short*)(message + 24), *(short*)(message + 26))));
        return _passOn(display, result, message);
    }

    [UnmanagedCallersOnly]
    static nint HearWindows(nint window, uint message, nuint keys, nint place, nuint id, nuint data)
    {
        int step = (int)message - 0x201; // down, up and double click of the left, right and middle button
        if (step is >= 0 and < 9) Waiting.Enqueue(new(step / 3, step % 3 != 1, new((short)place, (short)(place >> 16))));
        return DefSubclassProc(window, message, keys, place);
    }

    [DllImport("libGL.so.1")]
    static extern nint glXGetCurrentDisplay();

    [DllImport("libX11.so.6")]
    static extern delegate* unmanaged<nint, nint, byte*, int> XESetWireToEvent(nint display, int kind, delegate* unmanaged<nint, nint, byte*, int> reader);

    [DllImport("comctl32.dll")]
    static extern int SetWindowSubclass(nint window, delegate* unmanaged<nint, uint, nuint, nint, nuint, nuint, nint> listener, nuint id, nuint data);

    [DllImport("comctl32.dll")]
    static extern nint DefSubclassProc(nint window, uint message, nuint keys, nint place);
}
