namespace Touchline;

// What the user's footballers use up.
public sealed partial class DataManager
{
    /// <summary>Takes items out of the slot of a squad footballer; an empty stack goes.</summary>
    public void ConsumeItemPlayer(string guidID, int slot, eitem ID, int quantiy)
    {
        var player = myClub?.Players?.Find(player => player.GuidID == guidID) ?? myClub?.SubPlayers.Find(player => player.GuidID == guidID);
        if (player == null || !player.SlotItem.TryGetValue(slot, out var item) || item.ID != ID) return;
        player.SetItemSlot(slot, ID, item.quantity - quantiy);
        isDataChange = true;
    }
}
