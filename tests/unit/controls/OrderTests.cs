using System.Numerics;

namespace Touchline.Tests;

/// <summary>What keys, buttons, swipes and taps do to a running match.</summary>
public class OrderTests
{
    [Theory]
    [InlineData(Key.S, 30, 30)]
    [InlineData(Key.D, 98, 38)]
    [InlineData(Key.A, 85, 8)]
    public void Keys_kick_the_ball(Key key, float x, float z)
    {
        var game = new UserMatch();
        var man = game.GiveBall(new(x, 0, z));
        Assert.Same(man, TeamInputListener.Instance!.ActivePlayer);

        game.Press(key);
        game.Wait(() => game.Holder != man, 3);

        Assert.True(game.Ball.Velocity.Length() > 4, $"{game.Ball.Velocity}");
        Assert.Equal(man.GuidID, game.Ball.LastHolder!.GuidID);
    }
}
