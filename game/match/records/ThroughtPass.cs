using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A way to place a pass around its receiver.</summary>
public sealed class ThroughtPassOption
{
    public string? Name;
    public bool DisableCrossing;
    public bool EnableUserInput; // also for passes that the user aims
    public float TakerVelocityMultiplier; // seconds ahead of the running receiver
    public float ToTargetGoalNetOnXAxis; // shares of the way to the goal
    public float ToTargetGoalNetOnZAxis;
    public float ToAttackMultiplier;
    public int Priority;
    public bool OnlyWhenRunningForward;
    public bool IsEnabled;
    public List<PlayerBase.PassType> PassTypes = [PlayerBase.PassType.ShortPass, PlayerBase.PassType.LongPass];
    public Color DebugColor = Color.Clear;
}

/// <summary>The point that an option gives for one receiver.</summary>
public struct ThroughtPassPoint
{
    public Vector3 Position;
    public int Priority;
    public bool EnableUserInput;
    public bool OnlyWhenRunningForward;
    public bool DisableCrossing;
    public string? OptionName;
    public Color DebugColor;
    public List<PlayerBase.PassType> PassTypes;

    public ThroughtPassPoint(ThroughtPassOption option, Vector3 receiver, Vector3 velocity, Vector3 targetGoal)
    {
        OptionName = option.Name;
        DisableCrossing = option.DisableCrossing;
        EnableUserInput = option.EnableUserInput;
        PassTypes = option.PassTypes;
        OnlyWhenRunningForward = option.OnlyWhenRunningForward;
        Priority = option.Priority;
        DebugColor = option.DebugColor;

        var towardsGoal = (targetGoal - receiver) * new Vector3(Share(option.ToTargetGoalNetOnXAxis), 0, Share(option.ToTargetGoalNetOnZAxis));
        var ahead = receiver + towardsGoal + velocity * option.TakerVelocityMultiplier;
        Position = ahead + (targetGoal - ahead) * Share(option.ToAttackMultiplier);

        static float Share(float value) => Math.Clamp(value, 0, 1);
    }
}
