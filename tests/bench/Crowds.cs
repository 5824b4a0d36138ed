/*
 * Measures the frame loop with crowds of objects whose components do next to nothing, so that the
 * time goes to the loop's own work. Run builds each scene in an emptied loop, lets Row.Measure run
 * frames of it, and empties the loop again so that no scene weighs on the next measurement.
 */
using System.Collections;
using System.Numerics;

namespace Touchline.Bench;

/// <summary>Many plain objects and components: what the loop itself costs.</summary>
static class Crowds
{
    public static void Run()
    {
        Loop.Reset();
        BuildStands();
        Row.Measure("5,000 objects, 2,000 components that count", 1, () => Loop.RunFrame(0.02f));
        Loop.Reset();
        BuildMovers();
        Row.Measure("2,000 moving components, 200 routines and tweens", 1, () => Loop.RunFrame(0.02f));
        Loop.Reset();
        var footballer = Content.Resource<Template>("match/Footballer")!;
        // Copying has to allocate, so garbage is no failure here. The frame after the removal is
        // part of what is measured.
        Row.Measure("a footballer's body is copied and removed", 1, () =>
        {
            footballer.Copy().Get<CodeBasedController>()!.Object.Remove();
            Loop.RunFrame(0.02f);
        }, times: 500, isSteady: false);
        Loop.Reset();
    }

    /// <summary>A stadium's worth of objects; every fifth component wants all calls, the others only frames.</summary>
    static void BuildStands()
    {
        // 50 blocks with 99 seats each make 5,000 objects. In each block seats 0, 5 and so on to
        // 95 get 20 stewards, and the other seats below 25 get 20 fans: 40 components a block,
        // 2,000 in all.
        for (int block = 0; block < 50; block++)
        {
            var stand = new SceneObject($"Block{block}");
            for (int seat = 0; seat < 99; seat++)
            {
                var o = new SceneObject($"Seat{seat}", stand);
                if (seat % 5 == 0) o.Add<Steward>();
                else if (seat < 25) o.Add<Fan>();
            }
        }
    }

    /// <summary>Everything moves and asks where it is.</summary>
    static void BuildMovers()
    {
        var parent = new SceneObject("Field");
        for (int i = 0; i < 2000; i++)
        {
            var mover = new SceneObject($"Man{i}", parent).Add<Mover>();
            // Only every tenth mover goes on to get a routine and a tween, which makes 200 of
            // each.
            if (i % 10 > 0) continue;
            mover.Run(mover.Breathe());
            Tween.Value(0, 1, 1e6f, share => mover.Share = share);
        }
    }

    sealed class Fan : Component
    {
        int _cheers;

        protected override void EachFrame() => _cheers++;
    }

    sealed class Steward : Component
    {
        int _looks;

        protected override void PhysicsStep() => _looks++;
        protected override void EachFrame() => _looks++;
        protected override void LateInFrame() => _looks++;
    }

    sealed class Mover : Component
    {
        public float Share;
        Vector3 _seen;

        protected override void EachFrame()
        {
            Place.LocalPosition += new Vector3(0.01f, 0, 0);
            // Reading the world position right after the move makes the place work it out anew
            // through its parent.
            _seen = Place.Position;
        }

        /// <summary>
        /// Never ends, so the routine is resumed in frame after frame for as long as the scene
        /// lasts.
        /// </summary>
        public IEnumerator Breathe()
        {
            while (true) yield return null;
        }
    }
}
