using Turf;

namespace Touchline;

/// <summary>Marks the logo that flies over the picture; its animator does the rest.</summary>
public sealed class LogoPanel : Component
{
    public void Show() { }
}

/// <summary>Marks an object for authors and does nothing.</summary>
public sealed class emptymono : Component;
