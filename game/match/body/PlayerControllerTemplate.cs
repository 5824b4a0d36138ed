using Turf;

namespace Touchline;

/// <summary>The bodies that footballers and referees are made from.</summary>
public sealed class PlayerControllerTemplate : SerializedSingletonScriptable<PlayerControllerTemplate>
{
    public Template PlayerController = null!;
    public Template PlayerControllerNet = null!; // on a gameplay server
}
