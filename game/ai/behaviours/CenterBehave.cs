/*
 * Decides on each call whether a man finishes a one-two, tackles with a skill or shoots with a
 * skill or items. Behave takes them in that order: PlayOneTwo may settle the call, an opponent
 * with the ball may prompt a tackle, and only the man who holds the ball goes on to the shots.
 * Body.skillAction carries the chosen skill to PlaySkill and is cleared when the clip starts or he
 * is without the ball. ForceBehaviour keeps a longer action going and is dropped at its end.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Brings a one-two to its end, and plays the skills and shot items that a footballer has at hand.</summary>
public sealed class CenterBehave : BaseBehaviour
{
    const float ShotRange = 30;
    const float CoolDown = 15; // s of a side's skill
    const float RollPause = 2; // s between two thoughts of a shot skill

    Vector3 shootingDir;
    Vector3 _aimPoint;
    float timecheckSkillShoot; // game time

    IPlayerController Body => Player.PlayerController;
    Vector3 BallPlace => ball.Place.Position;

    public override bool Behave(bool isAlreadyActive)
    {
        if ((matchStatus & MatchStatus.WaitingForKickOff) != 0) return false;
        // Null lets the other thoughts follow; true or false settles the call here.
        if (Player.wallPassOrigin != null || Player.isWallPassReceiver)
            if (PlayOneTwo() is { } isRunning) return isRunning;

        var holder = ball.HolderPlayer;
        if (holder != null && holder.GameTeam != Player.GameTeam && TacklesWithSkill()) return false;
        if (holder != Player)
        {
            // A skill chosen earlier lapses with the ball; its cool-down, set at the choice, is
            // not taken back.
            Body.skillAction = eSkillPlayer.None;
            return false;
        }
        if (Body.skillAction == eSkillPlayer.None) ThinkOfShotSkill();
        if (ShootsWithItems()) return false;
        return Body.skillAction != eSkillPlayer.None && PlaySkill(isAlreadyActive);
    }

    /// <summary>None when there is nothing to do about it and other thoughts may follow.</summary>
    bool? PlayOneTwo()
    {
        var holder = ball.HolderPlayer;
        bool isOrigin = Player.wallPassOrigin == Player;
        // A third man has the ball, neither the receiver nor the runner, so the one-two is handed
        // on to him.
        if (holder != null && Player.isWallPassReceiver && holder != Player && holder != Player.wallPassOrigin)
        {
            OneTwo.HandOn(Player, holder);
            return ForceBehaviour = false;
        }
        if (isOrigin && holder != null && (holder == Player || holder.GameTeam != Player.GameTeam)) // the return has come, or the ball is lost
        {
            OneTwo.End(Player);
            return ForceBehaviour = false;
        }
        // The ball is loose or with a team-mate, so the runner keeps going.
        if (isOrigin) return RunForReturn();
        // A receiver who still waits for the ball is free for other thoughts; once he has it, he
        // returns it in the same call.
        if (!Player.isWallPassReceiver || holder != Player) return null;
        ReturnBall(Player.wallPassOrigin!);
        return ForceBehaviour = false;
    }

    bool RunForReturn()
    {
        var target = Player.wallPassTargetPoint;
        if (!Player.MoveTo(deltaTime, target, true, MovementType.BestHeCanDo))
        {
            Player.LookTo(deltaTime, target - Player.Position, Vector3.Zero);
            return true;
        }
        // Clears the runner's own mark only. The receiver's fields, which PlayOneTwo reads for the
        // return pass, stay as they are.
        Player.wallPassOrigin = null;
        return ForceBehaviour = false;
    }

    void ReturnBall(PlayerBase runner)
    {
        var brain = PassKick.Brain(Player);
        brain.Setup(Player.GameTeam.GamePlayers, opponents, targetGoalNet.Position, goalNet.Position);
        var point = brain.GetBestWallReturnPoint(runner, Player);
        brain.passer = Player;
        PassKick.Strike(Player, ball, brain.PassTo(runner, point));
        OneTwo.End(Player);
    }

    /// <summary>A tackle that his side has as a skill.</summary>
    bool TacklesWithSkill()
    {
        var place = BallPlace;
        if (place.Y >= 0.3f || Vector3.Distance(place, Player.Position) >= 3.2f || ReadySkill(eSkillPlayerAtrib.Tackling) == null) return false;
        // Under 90 degrees means that the ball is before him; height is left out.
        if (Geometry.Angle(Body.Forward, (place - Player.Position).Flat()) >= 90) return false;

        Body.SetInstantRotation(Geometry.Facing((place - Player.Position).Flat()));
        Body.Animator.SetTrigger(PlayerAnimatorVariable.TackleSkill, false, true);
        Player.RunLogicInNextLoopTime(0.25f, true);
        SkillEffects.Show(Player, SkillEffects.Glow);
        SkillEffects.Record(Player, SkillEffects.Glow, -1);
        return true;
    }

    /// <summary>The first skill of this kind that his side has equipped and that isn't cooling down.</summary>
    SkillData? ReadySkill(params ReadOnlySpan<eSkillPlayerAtrib> kinds)
    {
        // The cool-downs belong to the side, not to the man, so a skill that one man has chosen is
        // blocked for his team-mates too.
        var coolDowns = Player.GameTeam.Team.counddownskills;
        if (coolDowns.Count == 0) return null; // the side has no skills
        // Kinds are tried in the order given. A skill without an entry reads as 0 and is ready;
        // one that stands at 15 is not, until its value is exactly 0.
        foreach (var kind in kinds)
            foreach (var skill in Player.CheckAttribSkill(kind))
                if (coolDowns.GetValueOrDefault((int)skill.idSkill) == 0) return skill;
        return null;
    }

    void ThinkOfShotSkill()
    {
        if (!IsGoalAhead(60) || Player.IsFreeKickHolder || Player.IsGoalKickHolder || Player.IsThrowHolder) return;
        if (time - timecheckSkillShoot <= RollPause || ReadySkill(eSkillPlayerAtrib.ShootLookTarget, eSkillPlayerAtrib.ShootNoLookTarget) is not { } skill) return;
        // Set before the roll, so a thought that comes to nothing also costs the 2 s pause.
        timecheckSkillShoot = time;
        if (Chance.Int(0, 10) >= 5) return;
        Body.skillAction = eSkillPlayer.Skill1;
        Player.GameTeam.Team.counddownskills[(int)skill.idSkill] = CoolDown;
    }

    bool IsGoalAhead(float angle)
    {
        var toGoal = targetGoalNet.Position - Player.Position;
        // The distance counts height, while the angle is taken to the flat direction.
        return toGoal.Length() < ShotRange && Geometry.Angle(Body.Forward, toGoal.Flat()) < angle;
    }

    /// <summary>All shot items that are ready add up to one powerful shot.</summary>
    bool ShootsWithItems()
    {
        // The chance and the set pieces are checked before TryUse, so that no item is used without
        // a shot.
        if (!IsGoalAhead(45) || Chance.Int(0, 3) != 2) return false;
        if (MatchManager.Current.isDirectFreeKick || Player.IsGoalKickHolder || Player.IsCornerHolder || Player.IsFreeKickHolder) return false;

        float sum = 0;
        EquippedItem? last = null;
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
        {
            if (!EquippedItem.TryUse(Player, slot, eAtrribEquip.boostshotpower, lasts: false, out var item)) continue;
            // Items of 0.2 and 0.3 give a multiShoot of 0.5; the animation and the recorded id
            // come from the last one alone.
            sum += item.Value;
            last = item;
        }
        if (last is not { } used) return false;

        Player.multiShoot = sum;
        Body.Animator.ExtraTimeDelayCheck = -1;
        Body.Animator.SetTrigger(Helper.ParseEnum<PlayerAnimatorVariable>(used.Animation), false, true);
        Player.DisablePlayerLogicForAWhile(1.5f, false);
        Player.DisablePlayerForAWhile(3, false);
        Player.RunLogicInNextLoopTime(1.5f, false);
        SkillEffects.Show(Player, SkillEffects.Flash);
        SkillEffects.Record(Player, SkillEffects.Flash, used.Id);
        return true;
    }

    bool PlaySkill(bool isAlreadyActive)
    {
        var skill = DataManager.Instance.PlayerSkills.Find(row => row.idSkill == Body.skillAction);
        // A skill without a row gives null here and ends in the default branch.
        switch (skill?.attrib)
        {
            case eSkillPlayerAtrib.Dribble:
                RunForwardWithBallBehaviour.PlaceBallAnchor(Player);
                PlayClip(ballAnim: false);
                return false;
            case eSkillPlayerAtrib.ShootLookTarget:
                return AimAndShoot(isAlreadyActive);
            case eSkillPlayerAtrib.ShootNoLookTarget or eSkillPlayerAtrib.DragonShoot:
                PlayClip(ballAnim: true);
                return false;
            default:
                Body.skillAction = eSkillPlayer.None; // nothing to play; he must not wait for it
                return ForceBehaviour = false;
        }
    }

    bool AimAndShoot(bool isAlreadyActive)
    {
        // The aim is chosen once and later calls only turn him towards it; a fresh choice each
        // time could keep him turning. Without a free point, the goal's own position serves.
        if (!isAlreadyActive)
        {
            _aimPoint = targetGoalNet.GetShootingVector(Player, opponents, false).Point?.Place.Position ?? targetGoalNet.Position;
            ball.TargetShoot = _aimPoint;
            shootingDir = _aimPoint - Player.Position;
            // The turn can take several calls, so the behaviour is held until PlayClip drops
            // ForceBehaviour.
            _isAlreadyActive = ForceBehaviour = true;
        }
        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.CurrentAct = Acts.Shoot;
        Player.Stop(deltaTime);
        if (Player.LookTo(deltaTime, shootingDir, _aimPoint)) PlayClip(ballAnim: true);
        return true;
    }

    void PlayClip(bool ballAnim)
    {
        // The skill's name must also exist in PlayerAnimatorVariable: Skill1 sets the trigger
        // Skill1. It has to be read before skillAction is cleared below.
        Body.Animator.SetTrigger(Helper.ParseEnum<PlayerAnimatorVariable>(Body.skillAction.ToString()), ballAnim, true);
        Player.DisablePlayerLogicForAWhile(1.5f, true);
        Player.DisablePlayerForAWhile(1.5f, true);
        Player.RunLogicInNextLoopTime(0.25f, true);
        Body.skillAction = eSkillPlayer.None;
        ForceBehaviour = false;
    }
}
