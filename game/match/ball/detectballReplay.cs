using Turf;

namespace Touchline;

/// <summary>A zone in a goal that lets the nets bulge when a replayed ball comes in.</summary>
public sealed class detectballReplay : Component
{
    const float Pulse = 0.5f; // s

    protected override void ZoneEntered(ZoneContact zone)
    {
        if (zone.Other.Object.Tag != "ballreplay" || StadiumManager.Instance is not { } stadium) return;
        stadium.isOnGoal_ballReplay = true;
        Later.Call(Pulse, () => stadium.isOnGoal_ballReplay = false, this);
    }
}
