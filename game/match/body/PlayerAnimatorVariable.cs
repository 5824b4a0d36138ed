/*
 * Names the parameters of the body animator as enum members, so that code picks one without
 * writing its string; PlayerEventReceiver fires volley180skill1 in this way. No member has a value
 * of its own, so they count up from 0 in the order written.
 */
namespace Touchline;

/// <summary>Parameters of the body animator. Each trigger leads to the clip of its name, so that content can use them too.</summary>
public enum PlayerAnimatorVariable
{
    /// <summary>
    /// Horizontal is 0, Vertical 1, MoveSpeed 2 and so on. A member put in between raises the
    /// number of each one after it, which matters wherever a number was kept instead of a name.
    /// </summary>
    Horizontal, Vertical, MoveSpeed, Agility, IsHoldingBall, Pass_R, LongBall_R, Shoot_R, Shoot_L, Tackling, Tackled, ThrowInIdle, IsHappy,
    Struggle, Header_R, Volley_R, Spin, GroundHeader_R, Throw_R, GKJumpLeft, GKJumpRight, GKMiss, GKBallSave_Low, GKDegage_R, Pass_L,
    LongBall_L, Header_L, GroundHeader_L, Volley_L, Throw_L, GKDegage_L, RightToLeft45, LeftToRight45, TakeBallChest, TakeBallVolley_L,
    TakeBallLow_L, TakeBallVolley_R, TakeBallLow_R, Back1801, Skill1, Skill2, Skill3, Skill4, Skill5, Skill6, Skill7, Skill8, Skill9,
    Skill10, Idle, Pass_R_45, Pass_R_60_90, Pass_Back_R_135, Pass_L_45, Pass_L_60_90, Pass_Back_L_135, goal_celebration_1,
    goal_celebration_2, goal_celebration_3, goal_celebration_4, goal_celebration_5, goal_celebration_6, goal_celebration_7, Cheering,
    GiaVoTe, Volley180, GKCatchHight, GKCatchStand, freekick_L, freekick_R, StandHeadLeft, StandHeadRight, StandHeadFront, JumpHeadLeft,
    JumpHeadRight, JumpHeadFront, StandDefend, KeeperDef, Wall, WallJump, RightToLeft90_1, LeftToRight90_1, RightToLeft60_1,
    LeftToRight60_1, TakeBallChest1, PassBackShort, DribbleSpeed, StopBall, catchHighLeft, catchHighRight, catchLowLeft, catchLowRight,
    TackleSkill, vangra, stand_sad1, take_low_right_foot, take_low_left_foot, khoidong1, khoidong2, khoidong3, khoidong4, walkandclap,
    stopMove, stand_sad2, stand_sad3, stand_sad4, right45_n, left45_n, defense, left45_1, left45_2, left45_3, left45_4, left45_5, left45_6,
    left45_7, left45_8, left45_9, left45_10, left45_11, right45_1, right45_2, right45_3, right45_4, right45_5, right45_6, right45_7,
    right45_8, right45_9, right45_10, right45_11, right45_12, endaction, goal_celebration_8, goal_celebration_9, goal_celebration_10,
    standcapture, sitcapture, Goal_Ball_Kick, HandPassRight, HandPassLeft, KickWithHand, freekickputball, freekickleft, freekickright,
    /// <summary>
    /// ParameterCount is no parameter. Because it stands last, its value equals the number of
    /// members before it, so new ones belong in front of it.
    /// </summary>
    dribblefrontfar, GoalAngry, dribblefrontfar_L, goalsad, empty, sadlose, wincele, volley180skill1, ParameterCount
}
