namespace Touchline;

/// <summary>What a kick animation does to the ball at its contact frame.</summary>
public enum BallHitAnimationEvent
{
    None = 0,
    Pass = 1,
    LongBall = 2,
    Shoot = 3,
    ShootDragon = 4,
    ShootFreeKick = 5,
    HeadPass = 6,
    VolleyShoot = 7,
    HeadShoot = 8,
    ShootCanon = 9,
    TakeBallChest = 10,
    TakeBallVolley = 11
}
