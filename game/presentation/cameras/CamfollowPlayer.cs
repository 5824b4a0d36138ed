using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Behind a footballer who plays a skill move.</summary>
public sealed class CamfollowPlayer : Component
{
    const float ChestHeight = 1.5f;

    public Vector3 offset = new(0, 1.5f, -3); // in his own directions

    public SceneObject? Player { get; private set; }

    public void InitPos(SceneObject player)
    {
        Player = player;
        Place.Position = player.Place.Position + player.Place.DirectionToWorld(offset);
        Place.LookAt(player.Place.Position + new Vector3(0, ChestHeight, 0));
    }
}
