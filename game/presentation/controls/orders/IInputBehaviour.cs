using System.Numerics;

namespace Touchline;

/// <summary>A footballer's behaviour that acts when the user asks for it.</summary>
public interface IInputBehaviour
{
    bool IsTriggered { set; }

    /// <summary>The stick's direction on the pitch.</summary>
    Vector3 InputDirection { set; }
}
