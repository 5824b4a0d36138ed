/*
 * Plays pooled effects that are looked up by template name, and passes skill texts, pass lines and
 * trails on to their own helpers. Started registers the manager, fills a pool for each template
 * and reads its lifetime from a sample copy. Later calls take a copy from PoolManager, place it
 * and may hand back a way to stop it.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Shows effects by their names.</summary>
public sealed class EffectManager : Component, IMatchEffects
{
    const int ReadyCopies = 5;

    public static EffectManager? Instance { get; private set; }

    public Template[] prefabSkills = [];

    readonly Dictionary<string, float> _lifetimes = []; // s, by name
    SceneObject? effectGo; // shown last

    protected override void Started()
    {
        Instance = this;
        Neighbours.Effects = this;
        foreach (var effect in prefabSkills)
        {
            // Throws when the template already has a pool, so each may be listed only once and
            // must not have been spawned before.
            PoolManager.WarmPool(effect, ReadyCopies);
            var copy = PoolManager.SpawnObject(effect);
            _lifetimes[effect.Name] = copy.Get<PoolObjectDeactive>()?.time ?? 0;
            PoolManager.ReleaseObject(copy);
        }
    }

    protected override void Destroyed()
    {
        if (Neighbours.Effects == this) Neighbours.Effects = null;
        if (Instance == this) Instance = null;
    }

    /// <summary>With a parent the place counts from it. None for an unknown name.</summary>
    public SceneObject? PlayEffectSkill(string effectName, Vector3 pos, SceneObject? parent = null, Action? actionDestroy = null, bool isSpawnNew = true)
    {
        if (TemplateOf(effectName) is not { } template) return null;
        // With isSpawnNew false, a copy already in use may come back; it is then moved here and
        // given the new end action.
        effectGo = PoolManager.SpawnObject(template, isSpawnNew);
        effectGo.Place.Position = pos;
        effectGo.IsOn = true;
        effectGo.Get<PoolObjectDeactive>()?.SetActionDestroy(actionDestroy);
        if (parent != null)
        {
            effectGo.PutUnder(parent);
            effectGo.Place.LocalPosition = pos;
        }
        effectGo.Place.LocalScale = Vector3.One;
        return effectGo;
    }

    Template? TemplateOf(string name)
    {
        foreach (var template in prefabSkills)
            if (template.Name == name) return template;
        return null;
    }

    Action? IMatchEffects.PlayEffectSkill(string name, Vector3 position, SceneObject? parent, Action? ended)
    {
        if (PlayEffectSkill(name, position, parent, ended)?.Get<PoolObjectDeactive>() is not { } effect) return null;
        // Copies are reused, so the stop action remembers this use; called late, it leaves the
        // copy alone if that now serves another effect.
        int use = effect.Use;
        return () => { if (effect.IsPresent() && effect.IsActive && effect.Use == use) effect.Hide(); };
    }

    /// <summary>
    /// 0 for an unknown name, and also for a template without a PoolObjectDeactive.
    /// </summary>
    public float LifetimeOf(string name) => _lifetimes.GetValueOrDefault(name);

    public void ShowSkillText(string text, SceneObject parent) => TextSkillManager.Instance?.Spawn(text, parent);

    public void ShowPassLine(PlayerBase passer, PlayerBase receiver) => Linedraw3d.Show(passer.PlayerController.EngineObject, receiver.PlayerController.EngineObject);

    public void SetTrail(SceneObject target, float seconds, Action? ended)
    {
        // Without a skinned renderer below the target nothing happens, and ended is not called.
        if (target.FirstBelow<SkinnedRenderer>() is { } body) Trail_manager.Instance?.SetTrail(target, body, seconds, target.Get<IPlayerController>()?.BasePlayer, ended);
    }
}
