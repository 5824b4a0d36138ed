/*
 * Chooses and starts the clip for a kick order, and runs the chain of a player's skill moves.
 * PlayBallHitAnimation picks a base clip, by the ball's height if he has just taken it and
 * otherwise from the allowed list, and FootedAnim then turns it into the variant for the kick's
 * direction. PlaySkillMove starts a coroutine that fires one move after another and waits for each
 * to play. Both ways end in SetTrigger, and the team's timeSkill keeps a second chain from
 * starting.
 */
using System.Collections;
using System.Numerics;
using Turf;

namespace Touchline;

// Which clip kicks, heads or takes the ball, and the skill moves of a dribble.
public sealed partial class PlayerAnimator
{
    /// <summary>
    /// SkillSeconds is the length of the glow as well as the longest wait for a move's clip to
    /// begin.
    /// </summary>
    const float ShotInFront = 80, SkillSeconds = 3;
    const int MostSkillMoves = 3;

    /// <summary>Starts the fitting clip for a kick order; false when he can't kick now.</summary>
    public bool PlayBallHitAnimation(Vector3 targetVelocity, PlayerAnimatorVariable defaultAnim, out PlayerAnimatorVariable result, float ballHoldTime, Vector3 targetPos, bool disableVolley)
    {
        // Set before the first exit, so the caller gets the default back along with false.
        result = defaultAnim;
        if (PlaysOrEnters(ClipTraits.BlocksHits)) return false;

        var settings = EngineOptions_BallHitAnimations.Current;
        bool hasJustTakenIt = Clock.GameTime < ballHoldTime + settings.SPECIAL_BALL_HIT_TIME_OFFSET;
        // The height counts just for a short time after ballHoldTime. Later, or when no air clip
        // fits, the default or its substitute is used.
        result = (hasJustTakenIt ? ClipForHeight(Ball.Current.Place.Position.Y, disableVolley, settings) : null) ?? FirstAllowed(defaultAnim, settings);
        if (GetBool(PlayerAnimatorVariable.ThrowInIdle))
        {
            // A throw-in overrides whatever was chosen above. The idle flag is cleared as the
            // throw starts, so the next kick is no throw.
            result = PlayerAnimatorVariable.Throw_R;
            SetBool(PlayerAnimatorVariable.ThrowInIdle, false);
        }
        // The caller's result keeps the base clip: it may read Pass_R while the left variant
        // plays.
        SetTrigger(FootedAnim(result, targetVelocity), false, true);
        return true;
    }

    /// <summary>A ball just taken out of the air is headed or volleyed on.</summary>
    static PlayerAnimatorVariable? ClipForHeight(float height, bool disableVolley, EngineOptions_BallHitAnimations settings)
    {
        // The bounds are strict, so a ball exactly at one of the volley heights fits no band and
        // gives null. In the volley band disableVolley leads on to the header, but a volley that
        // the settings forbid doesn't.
        bool isForVolley = height > settings.BALL_HEIGHT_VOLLEY_START && height < settings.BALL_HEIGHT_VOLLEY_END;
        if (isForVolley && !disableVolley && settings.AnimSettings.Find(PlayerAnimatorVariable.Volley_R)) return PlayerAnimatorVariable.Volley_R;
        if (height > settings.BALL_HEIGHT_GROUND_HEADER_UNTIL && height < settings.BALL_HEIGHT_VOLLEY_START &&
            settings.AnimSettings.Find(PlayerAnimatorVariable.GroundHeader_R)) return PlayerAnimatorVariable.GroundHeader_R;
        if ((height > settings.BALL_HEIGHT_VOLLEY_END || isForVolley && disableVolley) && settings.AnimSettings.Find(PlayerAnimatorVariable.Header_R)) return PlayerAnimatorVariable.Header_R;
        return null;
    }

    /// <summary>
    /// Keeps the wanted clip if it is allowed or the list is empty. Otherwise the first allowed
    /// entry in list order is taken, and if none is allowed the first entry of all, so a kick still
    /// gets a clip.
    /// </summary>
    static PlayerAnimatorVariable FirstAllowed(PlayerAnimatorVariable wanted, EngineOptions_BallHitAnimations settings)
    {
        var entries = settings.AnimSettings.Entries;
        if (settings.AnimSettings.Find(wanted) || entries.Length == 0) return wanted;
        foreach (var entry in entries)
            if (entry.Val) return entry.Id;
        return entries[0].Id;
    }

    /// <summary>The variant for the side and angle that the ball is kicked to.</summary>
    public PlayerAnimatorVariable FootedAnim(PlayerAnimatorVariable defaultAnim, Vector3 targetVelocity) =>
        FootedAnim(defaultAnim, targetVelocity, playerController.Forward);

    internal static PlayerAnimatorVariable FootedAnim(PlayerAnimatorVariable defaultAnim, Vector3 targetVelocity, Vector3 facing)
    {
        float fromKickToFacing = Geometry.SignedAngle(targetVelocity, facing, Vector3.UnitY);
        var (right, left) = BothFeet(defaultAnim);
        var footed = fromKickToFacing > 0 ? right : left;
        // Other kinds of kick have just the two variants; these four go on to the clips for wider
        // angles.
        if (defaultAnim is not (PlayerAnimatorVariable.Pass_R or PlayerAnimatorVariable.LongBall_R or PlayerAnimatorVariable.Shoot_R or PlayerAnimatorVariable.Shoot_L)) return footed;

        float side = -fromKickToFacing, angle = MathF.Abs(side);
        // Must come before the switch, whose last arm would take these angles too.
        if (angle >= 130 && targetVelocity.X + targetVelocity.Z < 40 && targetVelocity.Y < 0.2f) return PlayerAnimatorVariable.PassBackShort;
        // The angle between kick and facing picks the clip: 30 still gives the plain one, 45 a 45
        // clip, 75 a 60_90 clip, and 90 or more a 135 clip.
        return angle switch
        {
            <= 30 => footed,
            < 60 => side > 0 ? PlayerAnimatorVariable.Pass_R_45 : PlayerAnimatorVariable.Pass_L_45,
            < 90 => side > 0 ? PlayerAnimatorVariable.Pass_R_60_90 : PlayerAnimatorVariable.Pass_L_60_90,
            _ => side > 0 ? PlayerAnimatorVariable.Pass_Back_R_135 : PlayerAnimatorVariable.Pass_Back_L_135
        };
    }

    /// <summary>
    /// Keeps the name up to the first underscore, so Shoot_L and Shoot_R both give the pair Shoot_R
    /// and Shoot_L. Enum.Parse throws if either is missing, so a clip passed here needs both
    /// variants.
    /// </summary>
    static (PlayerAnimatorVariable Right, PlayerAnimatorVariable Left) BothFeet(PlayerAnimatorVariable clip)
    {
        string name = Names[(int)clip].Split('_')[0];
        return (Enum.Parse<PlayerAnimatorVariable>(name + "_R"), Enum.Parse<PlayerAnimatorVariable>(name + "_L"));
    }

    public bool CanVolleyBall() => false;

    /// <summary>Plays his skill moves, one after the other, when his side may.</summary>
    public void PlaySkillMove(PlayerBase[] opponents, bool ActiveCheck)
    {
        // The chain writes the current time into timeSkill, which the whole team shares, so one
        // player's moves bar his team-mates' as well.
        if (playerController.BasePlayer.GameTeam.timeSkill == 0) Run(PlayComboSequence(opponents, ActiveCheck));
    }

    /// <param name="ActiveCheck">Only with an opponent in front of him.</param>
    IEnumerator PlayComboSequence(PlayerBase[] opponents, bool ActiveCheck)
    {
        var me = playerController.BasePlayer;
        var chosen = me.MatchPlayer.Player.playerData?.SelMoveSkills;
        // The match status is checked again before each move, so a stoppage ends the chain after
        // the running clip.
        for (int i = 0; chosen != null && i < chosen.Count && i < MostSkillMoves && MatchManager.Current.MatchFlags == MatchStatus.Playing; i++)
        {
            if (ActiveCheck && !IsFaced(me, opponents)) yield break;
            me.GameTeam.timeSkill = Clock.RealTime;
            playerController.ApplyGlowEffect(ImagesHelper.Instance?.GlowCharSkill, SkillSeconds);
            if (Neighbours.Recorder is { } recorder)
                recorder.AddEvent("SpawnEffect", $$"""{"effectName":"ApplyGlowEffect","playerID":{{recorder.IdOf(me)}}}""", expire: SkillSeconds);

            // The chosen numbers count from 1: a 1 takes entry 0. The entry's name must be both a
            // member of the enum and the name of the clip's state, since the waits below compare
            // it.
            string move = EngineOptions_BallHitAnimations.Current.AllMoveSkills[chosen[i] - 1];
            SetTrigger(Enum.Parse<PlayerAnimatorVariable>(move), false, true);
            float latest = Clock.GameTime + SkillSeconds;
            // A fired trigger needs time to reach its state. Without this wait the next loop would
            // find another clip and pass on to the next move at once.
            while (!IsAnim(move))
            {
                if (Clock.GameTime > latest) yield break; // something else took him over
                yield return null;
            }
            while (IsAnim(move) && animator.Current().NormalisedTime < 0.9f) yield return null;
        }
    }

    static bool IsFaced(PlayerBase me, PlayerBase[] opponents)
    {
        foreach (var opponent in opponents)
        {
            float distance = Vector3.Distance(opponent.Position, me.Position);
            // An opponent closer than 0.5 m doesn't count, nor one at 7 m or more, or 80 degrees
            // or more off his facing.
            if (distance is >= 0.5f and < 7 && Helper.AngleWithTarget(opponent.Position, me.PlayerController.EngineObject.Place) < ShotInFront) return true;
        }
        return false;
    }
}
