/*
 * Keeps the cool-downs of a footballer's items and answers which skills and tactic his team
 * brings. StartCountdown enters an item, UpdateCountdown has to be called with the elapsed time to
 * let it run out, and until then IsItemOnCooldown reports it. The duel calls TryBoostStrength and
 * CheckHasSkill for its odds, and the foul rules call CheckAttribSkill. Skills belong to the team,
 * so team-mates get the same answer.
 */
namespace Touchline;

// Equipped items, their cool-downs, and the team's skills.
public abstract partial class PlayerBase
{
    public readonly Dictionary<int, float> countdownEquip = []; // s left, by item id
    readonly List<int> _cooling = [];

    public float TimeCheckEquip;

    /// <summary>
    /// Starting an item that is still cooling replaces its remaining time and doesn't add to it.
    /// </summary>
    public void StartCountdown(int itemId, float duration) => countdownEquip[itemId] = duration;

    public void UpdateCountdown(float deltaTime)
    {
        if (countdownEquip.Count == 0) return;
        _cooling.Clear();
        // The loop walks a copy of the keys, so entries can be changed and removed on the way; the
        // list is reused to spare an allocation per call.
        _cooling.AddRange(countdownEquip.Keys);
        foreach (int item in _cooling)
        {
            float left = countdownEquip[item] - deltaTime;
            // With 0.2 s left and a step of 0.2 the item is free at once; with 0.5 left it stays
            // at 0.3.
            if (left <= 0) countdownEquip.Remove(item);
            else countdownEquip[item] = left;
        }
    }

    public bool IsItemOnCooldown(int itemId) => countdownEquip.ContainsKey(itemId);

    /// <summary>A consumable that strengthens a man in the duel he is in.</summary>
    static void TryBoostStrength(PlayerBase player, ref int strength)
    {
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
        {
            if (!EquippedItem.TryUse(player, slot, eAtrribEquip.booststrength, lasts: false, out var item)) continue;
            // The value is a factor, and slots build on each other: 100 with two items of 1.5
            // becomes 150 and then 225. The cast drops fractions of the gain.
            strength += (int)(item.Value * strength - strength);
            SkillEffects.Show(player, SkillEffects.Flash);
            SkillEffects.Record(player, SkillEffects.Flash, item.Id);
        }
    }

    public bool CheckHasSkill(eSkillPlayer skill) => Array.IndexOf(GameTeam.Team.Team.skills ?? [], (int)skill) >= 0;

    /// <summary>The team's skills of one kind.</summary>
    public List<SkillData> CheckAttribSkill(eSkillPlayerAtrib Atrib)
    {
        var found = new List<SkillData>();
        // Without loaded skill data the list is empty, never null. Otherwise it follows the order
        // of the team's skills, which matters to OwnsPenaltyFoul, as that takes the first.
        if (DataManager.Instance?.PlayerSkills is not { } all) return found;
        foreach (int id in GameTeam.Team.Team.skills ?? [])
            if (all.Find(skill => (int)skill.idSkill == id) is { } skill && skill.attrib == Atrib) found.Add(skill);
        return found;
    }

    public TacticData GetCurTactic() => MatchPlayer.Player.playerData!.TacticDatas[GameTeam.TacticSel];
}
