using System.Globalization;
using System.Numerics;
using Turf;

namespace Touchline;

// Equipped items, their cool-downs, and the team's skills.
public abstract partial class PlayerBase
{
    const int ItemSlots = 3;

    public readonly Dictionary<int, float> countdownEquip = []; // s left, by item id
    readonly List<int> _cooling = [];

    public float TimeCheckEquip;

    public void StartCountdown(int itemId, float duration) => countdownEquip[itemId] = duration;

    public void UpdateCountdown(float deltaTime)
    {
        if (countdownEquip.Count == 0) return;
        _cooling.Clear();
        _cooling.AddRange(countdownEquip.Keys);
        foreach (int item in _cooling)
        {
            float left = countdownEquip[item] - deltaTime;
            if (left <= 0) countdownEquip.Remove(item);
            else countdownEquip[item] = left;
        }
    }

    public bool IsItemOnCooldown(int itemId) => countdownEquip.ContainsKey(itemId);

    /// <summary>A consumable that strengthens a man in the duel he is in.</summary>
    public void TryBoostStrength(PlayerBase player, ref int strength)
    {
        if (player.MatchPlayer.Player.playerData?.SlotItem is not { Count: > 0 } slots) return;
        for (int slot = 0; slot < ItemSlots; slot++)
        {
            if (!slots.TryGetValue(slot, out var item) || item is not { quantity: > 0 } || player.IsItemOnCooldown(item.ID)) continue;
            if (ItemEffect.Find(item.ID, nameof(eAtrribEquip.booststrength)) is not { } effect) continue;

            strength += (int)(effect.Value * strength - strength);
            player.UseItem(slot, item);
            player.ShowSkillText(effect.Item.Name);
            player.StartCountdown(item.ID, effect.CoolDown);
            player.PlayItemEffect("Skill2", item.ID);
        }
    }

    /// <summary>One use takes one charge.</summary>
    internal void UseItem(int slot, ItemData item)
    {
        int left = item.quantity - 1;
        var data = DataManager.Instance;
        if (data is { AutoPlay: false } && MatchManager.Current.GetMYTeam() == GameTeam) data.ConsumeItemPlayer(GuidID, slot, item.ID, 1);
        item.quantity = left; // the squad's own record may be this very object
    }

    internal void ShowSkillText(string text)
    {
        if (Neighbours.Effects is { } effects && PlayerController.UI.Object.Child("Offside") is { } anchor) effects.ShowSkillText(text, anchor);
    }

    internal void PlayItemEffect(string effectName, int itemId)
    {
        if (Neighbours.Effects is not { } effects) return;
        effects.PlayEffectSkill(effectName, Vector3.Zero, PlayerController.EngineObject);
        Neighbours.Recorder?.AddEvent("SpawnEffect", $$"""{"effectName":"{{effectName}}","playerID":{{Neighbours.Recorder.IdOf(this)}},"itemID":{{itemId}}}""", expire: effects.LifetimeOf(effectName));
    }

    public bool CheckHasSkill(eSkillPlayer skill) => Array.IndexOf(GameTeam.Team.Team.skills ?? [], (int)skill) >= 0;

    /// <summary>The team's skills of one kind.</summary>
    public List<SkillData> CheckAttribSkill(eSkillPlayerAtrib Atrib)
    {
        var found = new List<SkillData>();
        if (DataManager.Instance?.PlayerSkills is not { } all) return found;
        foreach (int id in GameTeam.Team.Team.skills ?? [])
            if (all.Find(skill => (int)skill.idSkill == id) is { } skill && skill.attrib == Atrib) found.Add(skill);
        return found;
    }

    public TacticData GetCurTactic() => MatchPlayer.Player.playerData!.TacticDatas[GameTeam.TacticSel];
}

/// <summary>One effect of an item, read from the "-"-separated texts of the item table.</summary>
public readonly record struct ItemEffect(ItemDB Item, string Animation, float Value, float Seconds, float CoolDown)
{
    /// <summary>None when the item lacks the effect or its numbers can't be read.</summary>
    public static ItemEffect? Find(int itemId, string effect)
    {
        if (DataManager.Instance?.ItemDBList?.Find(row => row.ID == itemId) is not { } item) return null;
        int i = Array.IndexOf((item.Attrib ?? "").Split('-'), effect);
        if (i < 0 || !Number(item.Value, i, out float value) || !Number(item.CountDown, 0, out float coolDown)) return null;

        string[] clips = (item.Animation ?? "").Split('-');
        Number(item.TimeAffect, 0, out float seconds);
        return new(item, i < clips.Length ? clips[i] : "", value, seconds, coolDown);
    }

    static bool Number(string? texts, int i, out float number)
    {
        number = 0;
        string[] parts = (texts ?? "").Split('-');
        return i < parts.Length && float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }
}
