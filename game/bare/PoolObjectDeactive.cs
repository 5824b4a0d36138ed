using Turf;

namespace Touchline;

// Bare: delete this file with the landing of the real type.
public enum eBUff { eNone, Strugge, BoostSpeed, BoostPowerShoot, BoostSterng, eReturnMe }

public sealed class PoolObjectDeactive : Component
{
    public float time;
    public eBUff buff;
}
