/*
 * Checks profiles on three paths: into a store and back, as changes sent between copies, and as
 * exact bytes. Profile builds the same seven properties each time under hashed names, so that any
 * two copies agree on their keys. The store tests save one profile and restore it into a fresh
 * one. The travel test applies the updates of one copy to the next and then clears them, as they
 * would otherwise be sent again.
 */
namespace Touchline.Tests;

/// <summary>Profiles: what travels between copies, and what the stores keep.</summary>
public class ProfileTests
{
    public static TheoryData<string> Kinds => [.. Stores.All];

    [Theory, MemberData(nameof(Kinds))]
    public async Task Every_store_gives_a_profile_back_as_it_was(string kind)
    {
        using var store = Stores.OpenProfiles(kind);
        var first = Profile();
        await store.RestoreProfileAsync(first);
        // Nothing is stored for this user yet, so restoring must leave the default in place.
        Assert.Equal("nobody", first.Get<ObservableString>("name")!.Value);

        // Quotes, a backslash, a line break, a control character and a letter outside Latin-1 are
        // what escaping or a column's encoding could damage.
        first.Get<ObservableString>("name")!.Value = "a \"quoted\" \\ name\n\u0001 Đ";
        first.Get<ObservableInt>("gold")!.Value = -7;
        first.Get<ObservableFloat>("form")!.Value = float.NaN;
        first.Get<ObservableBool>("isNew")!.Value = true;
        first.Get<ObservableDateTime>("since")!.Value = new(2027, 3, 1, 12, 30, 15, 250, DateTimeKind.Utc);
        first.Get<ObservableListString>("items")!.AddRange(["ball", "a;b\\"]);
        first.Get<ObservableDictStringInt>("cups")!["gold \"cup\""] = 3;
        await store.UpdateProfileAsync(first);

        var second = Profile();
        await store.RestoreProfileAsync(second);
        Assert.Equal(first.ToBytes().Length, second.ToBytes().Length);
        // Comparing bytes puts all property types, lists and the NaN included, through one check.
        foreach (var property in first) Assert.Equal(property.ToBytes(), second.Get(property.Key).ToBytes());
    }

    [Fact]
    public async Task One_unreadable_value_spoils_no_other()
    {
        string name = Stores.NewName();
        using var accounts = Stores.OpenSql("SQLite", name);
        using var store = new Sql.ProfilesDatabaseAccessor(name) { Logger = new Logger("test") };
        // The rows are written past the accessor to get a float that is no number and a key the
        // profile lacks. Both must be passed over while gold and name are still read.
        using (var db = new Database(name))
            foreach (var (key, value) in new[] { ("form", "no number"), ("gold", "5"), ("name", "plain text"), ("unknown", "1") })
                LinqToDB.DataExtensions.Insert(db, new ProfilePropertyData { AccountId = "kim", PropertyKey = key, PropertyValue = value });
        var profile = Profile();
        await store.RestoreProfileAsync(profile);
        Assert.Equal((5, "plain text"), (profile.Get<ObservableInt>("gold")!.Value, profile.Get<ObservableString>("name")!.Value));
    }

    [Fact]
    public void Only_changes_travel_and_a_relay_passes_them_on()
    {
        ObservableServerProfile master = Profile(), room = Profile(), client = Profile();
        room.Get<ObservableInt>("gold")!.Add(5);
        room.Get<ObservableInt>("gold")!.Add(5);
        var items = room.Get<ObservableListString>("items")!;
        items.AddRange(["a", "b", "c"]);
        items.RemoveAt(1);
        items.Insert(0, "z");
        Send(room, master);
        // The master made none of these changes itself, yet must pass them on. The client gets 5 +
        // 5 = 10, and the list steps replay in order: a, b, c, then a, c, then z, a, c.
        Send(master, client);
        Assert.Equal((10, "z;a;c"), (client.Get<ObservableInt>("gold")!.Value, client.Get<ObservableListString>("items")!.Serialize()));
        // Once cleared, an update is nothing but a count of 0 in four bytes.
        Assert.Equal([0, 0, 0, 0], room.GetUpdates());

        static void Send(ObservableProfile from, ObservableProfile to)
        {
            to.ApplyUpdates(from.GetUpdates());
            from.ClearUpdates();
        }
    }

    [Fact]
    public void Bytes_have_their_form()
    {
        var gold = new ObservableDictStringInt(1);
        gold["gold"] = 5;
        // One change, a zero byte, the key as a two-byte length and its text, then the value, all
        // numbers with the high byte first.
        Assert.Equal("00000001" + "00" + "0004676F6C64" + "00000005", Convert.ToHexString(gold.GetUpdates()));
        var numbers = new ObservableListInt(2, [5, 6, 7]);
        // The bytes say one value, 1. It overwrites the first element, and the two beyond the
        // count stay.
        numbers.FromBytes([0, 0, 0, 1, 0, 0, 0, 1]);
        Assert.Equal([1, 6, 7], numbers);
        // A bool fills four bytes, with its value in the first.
        Assert.Equal([1, 0, 0, 0], new ObservableBool(3, true).ToBytes());
        Assert.ThrowsAny<Exception>(() => new ObservableProfile().FromBytes([0x7F, 0xFF, 0xFF, 0xFF, 0, 1])); // no such count can follow
        Assert.Equal("00000005" + "00024869" + "00000000" + "0000000100000007", Convert.ToHexString(new NotificationPacket { RoomId = 5, Message = "Hi", IgnoreRecipients = [7] }.ToBytes()));
    }

    internal static ObservableServerProfile Profile(string userId = "kim", IPeer? client = null)
    {
        var profile = new ObservableServerProfile(userId, client);
        profile.Add(new ObservableString("name".ToUint16Hash(), "nobody"));
        profile.Add(new ObservableInt("gold".ToUint16Hash()));
        profile.Add(new ObservableFloat("form".ToUint16Hash()));
        profile.Add(new ObservableBool("isNew".ToUint16Hash()));
        profile.Add(new ObservableDateTime("since".ToUint16Hash()));
        profile.Add(new ObservableListString("items".ToUint16Hash()));
        profile.Add(new ObservableDictStringInt("cups".ToUint16Hash()));
        return profile;
    }
}
