using System.Globalization;

namespace Touchline;

/// <summary>A charge of an item that a footballer carries in one of his slots, once he has used it.</summary>
public readonly record struct EquippedItem(int Id, string Name, float Value, float Seconds, string Animation)
{
    public const int Slots = 3;

    /// <summary>
    /// Uses one charge when the item in the slot has the wanted boost, all its numbers can be read and it isn't cooling down.
    /// </summary>
    /// <param name="lasts">The boost ends after some seconds, which the item must name.</param>
    public static bool TryUse(PlayerBase man, int slot, eAtrribEquip boost, bool lasts, out EquippedItem used)
    {
        used = default;
        var record = man.MatchPlayer.Player.playerData;
        if (record == null || !record.SlotItem.TryGetValue(slot, out var held) || held is not { quantity: > 0 }) return false;
        if (Definition((int)held.ID) is not { } item || man.IsItemOnCooldown(item.ID)) return false;

        int place = Array.IndexOf(item.Attrib.Split('-'), boost.ToString());
        if (place < 0) return false;
        string[] values = item.Value.Split('-'), animations = item.Animation.Split('-');
        float seconds = 0;
        if (place >= values.Length || place >= animations.Length || !TryRead(values[place], out float value)
            || !TryRead(First(item.CountDown), out float coolDown) || (lasts && !TryRead(First(item.TimeAffect), out seconds))) return false;

        TakeCharge(man, record, slot, held);
        man.StartCountdown(item.ID, coolDown);
        SkillEffects.ShowText(man, item.Name);
        used = new(item.ID, item.Name, value, seconds, animations[place]);
        return true;
    }

    /// <summary>The user's own footballers keep their stock in his save, which may hold this very record; others have it only for this match.</summary>
    static void TakeCharge(PlayerBase man, PlayerData record, int slot, ItemData held)
    {
        int left = held.quantity - 1;
        if (DataManager.Instance is { AutoPlay: false } data && MatchManager.Current.GetMYTeam() == man.GameTeam) data.ConsumeItemPlayer(record.GuidID, slot, held.ID, 1);
        held.quantity = left;
    }

    static ItemDB? Definition(int id)
    {
        foreach (var item in DataManager.Instance.ItemDBList ?? [])
            if (item.ID == id) return item;
        return null;
    }

    static string First(string list) => list.Split('-')[0];

    static bool TryRead(string text, out float number) => float.TryParse(text, CultureInfo.InvariantCulture, out number);
}
