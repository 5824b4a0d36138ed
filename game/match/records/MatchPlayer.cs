/*
 * Turns a footballer's stored skills into the values used in one match. The constructor calls
 * Setup, which runs most skills through the curves in PlayerSkillCurves and keeps the results as
 * whole numbers in the Actual properties. The Get properties multiply those by the modifiers in
 * EngineSettings at each read. GetShootPower is the exception: it starts from the entry, not from
 * ActualShootPower.
 */
using Turf;

namespace Touchline;

/// <summary>A starter in one match, with the attributes that count on the pitch.</summary>
public sealed class MatchPlayer
{
    /// <summary>
    /// Floor for GetShootPower, applied after the modifier, so weak shooters are all lifted to the
    /// same 70.
    /// </summary>
    const float LeastShootPower = 70;

    public PlayerEntry Player;
    public Positions Position;
    public int Number;

    /// <summary>
    /// The entry is kept, not copied, so later changes to it show in GetShootPower; the Actual
    /// values need another Setup.
    /// </summary>
    public MatchPlayer(int number, PlayerEntry player, Positions position)
    {
        Player = player;
        Log.Debug($"playerID {player.playerID}");
        Position = position;
        Number = number;
        Setup();
    }

    public int ActualStrength { get; set; }
    public int ActualAcceleration { get; set; }
    public int ActualTopSpeed { get; set; }
    public int ActualDribbleSpeed { get; set; }
    public int ActualPassing { get; set; }
    public int ActualLongBall { get; set; }
    public int ActualAgility { get; set; }
    public int ActualShooting { get; set; }
    public int ActualShootPower { get; set; }
    public int ActualPositioning { get; set; }
    public int ActualReaction { get; set; }
    public int ActualBallControl { get; set; }
    public int ActualTackling { get; set; }
    public int ActualBallKeeping { get; set; }
    public int ActualJump { get; set; }
    public int ActualMaking { get; set; }
    public int ActualCrossing { get; set; }

    /// <summary>
    /// Settings are read on each call, so a changed modifier counts at once, without Setup.
    /// </summary>
    public float GetStrength => ActualStrength * EngineSettings.Current.StrengthModifier;
    public float GetAcceleration => ActualAcceleration * EngineSettings.Current.AccerelationModifier;
    public float GetTopSpeed => ActualTopSpeed * EngineSettings.Current.TopSpeedModifier;
    public float GetDribbleSpeed => ActualDribbleSpeed * EngineSettings.Current.DribbleModifier;
    public float GetAgility => ActualAgility * EngineSettings.Current.AgilityModifier;
    public float GetShooting => ActualShooting * EngineSettings.Current.ShootingModifier;
    public float GetCrossing => ActualCrossing * EngineSettings.Current.ShootingModifier;
    public float GetLongBall => ActualLongBall * EngineSettings.Current.PassingModifier;

    /// <summary>From the entry as it is now, so that boosts count.</summary>
    public float GetShootPower => MathF.Max(LeastShootPower, Player.shootPower * EngineSettings.Current.ShootPowerModifier);

    /// <summary>
    /// A factor from 0.74 at speed 0, capped at 1: a dribble speed of 80 gives 0.94, and from 104
    /// on it stays 1.
    /// </summary>
    public float GetDribbleSpeedModifier => MathF.Min(1, GetDribbleSpeed / 100 * 0.25f + 0.74f);

    /// <summary>
    /// Curves work on shares, skills on hundredths: skill 70 is looked up at 0.7, and a result of
    /// 0.65 comes back as 65.
    /// </summary>
    public int ModifySkill(int skill, KeyedCurve curve) => (int)MathF.Round(curve.At(skill / 100f) * 100);

    /// <summary>
    /// Can be called again: it starts from the entry each time, so the factors below don't pile up,
    /// but values set by hand are overwritten.
    /// </summary>
    public void Setup()
    {
        var curves = PlayerSkillCurves.Current;
        ActualStrength = ModifySkill(Player.strength, curves.StrengthCurve);
        ActualAcceleration = ModifySkill(Player.acceleration, curves.SpeedCurve);
        ActualTopSpeed = ModifySkill(Player.topSpeed, curves.SpeedCurve);
        ActualDribbleSpeed = ModifySkill(Player.dribbleSpeed, curves.DribbleSpeedCurve);
        ActualPassing = ModifySkill(Player.passing, curves.PassingCurve);
        ActualLongBall = ModifySkill(Player.longBall, curves.PassingCurve);
        // Cut down, not rounded, after the factor: 81 from the curve becomes 56. Shooting below
        // works the same way with 0.8, where 81 becomes 64.
        ActualAgility = (int)(ModifySkill(Player.agility, curves.AgilityCurve) * 0.7f);
        ActualShooting = (int)(ModifySkill(Player.shooting, curves.ShootingCurve) * 0.8f);
        // Caps the entry itself, not just this match's value, so it outlasts the match. It must
        // come before the next line, which reads it.
        Player.shootPower = Math.Min(Player.shootPower, 100);
        ActualShootPower = ModifySkill(Player.shootPower, curves.ShootingCurve);
        ActualPositioning = ModifySkill(Player.positioning, curves.PositioningCurve);
        ActualReaction = ModifySkill(Player.reaction, curves.ReactionCurve);
        ActualBallControl = ModifySkill(Player.ballControl, curves.BallControlCurve);
        ActualTackling = ModifySkill(Player.tackling, curves.TacklingCurve);
        ActualBallKeeping = ModifySkill(Player.ballKeeping, curves.TacklingCurve);
        ActualJump = ModifySkill(Player.jump, curves.JumpingCurve);
        // Taken as it is, without a curve.
        ActualMaking = Player.Making;
        // Halved as a whole number before the curve: 85 is looked up as 42.
        ActualCrossing = ModifySkill(Player.Crossing / 2, curves.PassingCurve);
    }
}
