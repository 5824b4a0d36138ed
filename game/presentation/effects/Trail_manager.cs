using System.Collections;
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Leaves fading pictures of a footballer behind him while he plays a skill move. One trail at a time.</summary>
public sealed class Trail_manager : Component
{
    public static Trail_manager? Instance { get; private set; }

    public int trail_count = 6;
    public float trail_alpha = 0.6f, trail_interval_time = 0.08f; // s between two pictures
    public float trail_disappear_speed = 4;
    public Color color_trail = Color.White;

    SceneObject? game_obj_target;
    Vector3 v3_position_game_obj_target_before;
    Action? action;

    /// <summary>Whose trail it is.</summary>
    public PlayerBase? lastplayer { get; private set; }

    protected override void Started() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void SetTrail(SceneObject? game_obj_target, SkinnedRenderer? skinned, float time, PlayerBase? player, Action? action)
    {
        (this.action, lastplayer) = (action, player);
        if (trail_count <= 0 || skinned == null) return;
        this.game_obj_target = skinned.Object;
        var ghosts = new Trail_control[trail_count];
        for (int i = 0; i < ghosts.Length; i++) ghosts[i] = NewGhost(i, skinned);
        Run(Leave(ghosts, skinned));
        Later.Call(time, () => End(ghosts), this);
    }

    Trail_control NewGhost(int index, SkinnedRenderer body)
    {
        var ghost = new SceneObject("trail" + index, Object) { IsOn = false };
        var material = new Material("trail");
        material.Set("_color_fresnel_emission", color_trail);
        if (body.SharedMaterials is [var own, ..]) material.Set("_main_texture", own.MainTexture);
        ghost.Add<MeshRenderer>(shown => (shown.CastsShadow, shown.SharedMaterials) = (false, [material]));
        return ghost.Add<Trail_control>();
    }

    IEnumerator Leave(Trail_control[] ghosts, SkinnedRenderer body)
    {
        for (int i = 0; game_obj_target.IsPresent() && body.IsPresent(); i = (i + 1) % ghosts.Length)
        {
            var place = game_obj_target.Place;
            if (Vector3.DistanceSquared(place.Position, v3_position_game_obj_target_before) >= 1e-10f)
            {
                ghosts[i].Place.Set(place.Position, place.Rotation);
                ghosts[i].Object.IsOn = true;
                ghosts[i].init(trail_disappear_speed, body, trail_alpha);
            }
            v3_position_game_obj_target_before = place.Position;
            yield return Wait.Game(trail_interval_time);
        }
    }

    void End(Trail_control[] ghosts)
    {
        foreach (var ghost in ghosts) ghost.Object.Remove();
        game_obj_target = null;
        var ended = action;
        action = null;
        ended?.Invoke();
    }
}

/// <summary>One picture of a body, fading.</summary>
public sealed class Trail_control : Component
{
    const float Gone = 0.01f;

    readonly Mesh baked_mesh_result = new();
    Material? material;
    float alpha, disappear_speed;

    public void init(float disappear_speed, SkinnedRenderer skinned_mesh_renderer, float alpha)
    {
        (this.disappear_speed, this.alpha) = (disappear_speed, alpha);
        skinned_mesh_renderer.Bake(baked_mesh_result);
        var shown = Get<MeshRenderer>()!;
        shown.Mesh = baked_mesh_result;
        material = shown.SharedMaterials[0];
        material.Set("_alpha", alpha);
    }

    protected override void EachFrame()
    {
        if (material == null) return;
        alpha -= alpha * Math.Clamp(disappear_speed * Clock.FrameTime, 0, 1);
        material.Set("_alpha", alpha);
        if (alpha < Gone) Object.IsOn = false;
    }
}
