/*
 * Checks that EffectManager lends out copies of its effects and takes them back after their time.
 * The constructor copies the StadiumPoints template and runs a frame before it reads
 * EffectManager.Instance; the tests then play effects and let time pass with Step.
 */
using System.Numerics;

namespace Touchline.Tests;

public class EffectTests
{
    readonly TestScene _scene = new();
    readonly EffectManager _effects;

    public EffectTests()
    {
        InputMobile.Load();
        Content.Resource<Template>("match/StadiumPoints")!.Copy();
        _scene.Step();
        _effects = EffectManager.Instance!;
    }

    [Fact]
    public void Effect_stands_at_its_parent_and_goes_back_after_its_time()
    {
        var man = new SceneObject("Man");
        man.Place.Position = new(5, 0, 7);
        int ended = 0;
        var shown = _effects.PlayEffectSkill("Skill2", new(0, 1, 0), man, () => ended++)!;
        Assert.Equal(new(5, 1, 7), shown.Place.Position);
        Assert.NotSame(shown, _effects.PlayEffectSkill("Skill2", Vector3.Zero));

        _scene.Step(_effects.LifetimeOf("Skill2") + 0.1f);
        Assert.Equal((1, false), (ended, shown.IsOnInTree));
        // Once over, the effect must be off its man too, or it would stay tied to him.
        Assert.NotSame(man, shown.Parent);
        Assert.Null(_effects.PlayEffectSkill("no such effect", Vector3.Zero));
    }

    [Fact]
    public void Late_end_of_an_effect_leaves_the_next_user_of_its_copy_alone()
    {
        IMatchEffects effects = _effects;
        var end = effects.PlayEffectSkill("skillmove", Vector3.Zero)!;
        // By now the effect has ended by itself and its copy may be among the five handed out
        // next, so a late end() must do nothing.
        _scene.Step(1.1f);
        var copies = Enumerable.Range(0, 5).Select(_ => _effects.PlayEffectSkill("skillmove", Vector3.Zero)!).ToArray();
        end();
        Assert.All(copies, copy => Assert.True(copy.IsOnInTree));
    }
}
