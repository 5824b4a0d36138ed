/*
 * Checks AudioManager through the requests it raises on the static event Sound.Asked. The
 * constructor subscribes and loads two buckets of clips, and Dispose unsubscribes, since a static
 * event would otherwise keep calling this instance during later tests.
 */
namespace Touchline.Tests;

public class SoundPlayerTests : IDisposable
{
    readonly TestScene _scene = new();
    readonly List<Sound.Request> _heard = [];
    readonly AudioManager _player = new SceneObject("Sounds").Add<AudioManager>();

    public SoundPlayerTests()
    {
        Sound.Asked += Hear;
        var collection = new AudioCollection
        {
            buckets =
            [
                new() { Name = "Kick", clips = ["sounds/match/PlayerPass-1", "sounds/match/PlayerPass-2"], Volume = 0.8f },
                new() { Name = "Crowd", clips = ["sounds/match/StadiumCrow-1", "sounds/match/StadiumCrow-2"] }
            ]
        };
        _scene.Await(_player.LoadCollection(collection));
    }

    public void Dispose() => Sound.Asked -= Hear;

    void Hear(Sound.Request request) => _heard.Add(request);

    [Fact]
    public void A_sound_rests_between_two_plays()
    {
        Assert.True(_player.Play("Kick", 0.5f, false, false) > 0);
        _scene.Step(0.1f);
        // Play returns 0 when it refuses. The rest is longer than 0.1 seconds and over after 0.26,
        // the sum of both steps.
        Assert.Equal(0, _player.Play("Kick", 0.5f, false, false));
        _scene.Step(0.16f);
        Assert.True(_player.Play("Kick", 0.5f, false, false) > 0);
        Assert.Equal(0, _player.Play("Unknown", 1, false, false));

        // The volume is the asked 0.5 times the bucket's 0.8. The refused and the unknown sound
        // send no request, which leaves two.
        Assert.All(_heard, request => Assert.Equal(0.4f, request.Volume, 0.001f));
        Assert.Equal(2, _heard.Count);
    }

    [Fact]
    public void The_background_goes_on_until_it_is_stopped()
    {
        float length = _player.PlayBackground("Crowd", 1, false, true, 1);
        Assert.EndsWith("StadiumCrow-2", _heard[0].Clip!.Address);
        // Stepping past the clip's length must bring a second request without another call.
        _scene.Step(length + 1);
        Assert.Equal(2, _heard.Count);

        _player.StopBackground();
        _scene.Step(length + 1);
        Assert.Equal(3, _heard.Count); // the stop itself
    }
}
