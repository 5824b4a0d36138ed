/*
 * Sends the game's UpdateData requests from signed-in users to a master server and checks the
 * answers, the pushes and what ends up in the store. Request waits for an answer, but Tell gets
 * none, so a test that uses Tell has to poll the store or a later answer with Scene.Until. Much of
 * it is about who may change or see what: balances, letters and account details belong to one
 * user. The rest covers adding up under concurrent changes, friend requests, purchases and
 * requests that make no sense.
 */
using System.Text.Json.Nodes;
using LinqToDB;
using static Touchline.ResponseStatus;

namespace Touchline.Tests;

/// <summary>The game's own requests between two users.</summary>
public class GameRequestTests
{
    [Fact]
    public void Balances_add_up_whoever_changes_them_and_only_for_oneself()
    {
        var master = new TestMaster();
        var (kim, lee) = (master.Join("Kim_1"), master.Join("Lee_1"));
        // The client's 20 requests bring 2000 gold and take 20 gems, while the 20 parallel calls
        // below bring 10 gold and 40 gems. Together that is 2010 and 20, and a change lost between
        // the two ways would show in the sums.
        for (int i = 0; i < 20; i++) kim.Tell(updateType.updateGold, ("gold", 100), ("gem", -1));
        var rooms = Task.WhenAll(Enumerable.Range(0, 20).Select(_ => Task.Run(() => master.Accounts.ChangeBalanceAsync(kim.Account.Id!, 0.5, 2))));
        // The id given here replaces Lee's own in the request, so Lee asks to change Kim's balance
        // and is refused.
        Assert.Equal(Unauthorized, lee.Request(updateType.updateGold, ("id", kim.Account.Id), ("gold", 1000), ("gem", 0)).Status);
        master.Scene.Await(rooms);
        // The client's changes have no answers to wait for, hence the wait for the stored gold.
        master.Scene.Until(() => Stored().Gold >= 2010);
        Assert.Equal((2010, 20), (Stored().Gold, Stored().Gem));

        IAccountInfoData Stored() => master.Store.GetAccountByIdAsync(kim.Account.Id!, false, false).Result!;
    }

    [Fact]
    public void Boss_points_add_up_and_survive_other_changes()
    {
        var master = new TestMaster();
        var kim = master.Join("Kim_1");
        // The same value comes twice, so a repeated 5 must count again: 12, then 17, then 22. For
        // the fives the wait below ends after one request whatever the ranking says; the total is
        // checked after the loop.
        foreach (string points in (string[])["12", "5", "5"])
        {
            kim.Tell(updateType.AddOrUpdateProperty, ("key", "Challenge"), ("value", points));
            master.Scene.Until(() => kim.Request(updateType.LoadEndlessRank, ("isWeekly", 1)).Reply.Text("jsonData").Contains($"\"Energy\":{(points == "12" ? 12 : 17)}") || points == "5");
        }
        master.Scene.Until(() => Extras().GetValueOrDefault("Challenge") == "22");
        // Three different changes go to the same account, and none of them may wipe out the
        // points. The quotation marks in the name must also come through storage unchanged.
        kim.Tell(updateType.UpdateCreateTeam, ("teamName", "FC \"Kim\""), ("teamIcon", 3));
        kim.Tell(updateType.BaseUser, ("json", Json.Mapped(new AccountInfoPacket { Avatar = 4, Lvl = 12, PvpScore = 30, AvatarURL = new('x', 200) })));
        kim.Tell(updateType.updateGold, ("gold", 5), ("gem", 0));
        // Waits until the three changes are stored, because a check of the points before that
        // would prove nothing.
        master.Scene.Until(() => Extras().GetValueOrDefault("teamName") == "FC \"Kim\"" && master.Store.GetAccountByIdAsync(kim.Account.Id!, false, false).Result is { Gold: 5, Lvl: 12, Avatar: 4 });
        Assert.Equal("22", Extras()["Challenge"]);

        Dictionary<string, string> Extras() => master.Store.GetAccountByIdAsync(kim.Account.Id!, false, true).Result!.ExtraProperties;
    }

    [Fact]
    public void Others_see_no_address_token_or_device()
    {
        var master = new TestMaster();
        var kim = master.Connect();
        // Signs up and in by hand instead of with Join, because the sign-in has to carry an
        // address and a country.
        kim.SignUp("Kim_1", "password1", "kim@example.org");
        kim.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1"), (AccountKeys.Ip, "10.1.2.3"), (AccountKeys.Country, "VN"));
        string shown = master.Join("Lee_1").Request(updateType.LoadUserByName, ("username", "Kim_1")).Reply.Text("jsonData");
        Assert.DoesNotContain("10.1.2.3", shown);
        Assert.DoesNotContain("example.org", shown);
        Assert.DoesNotContain(kim.Account.Token!, shown);
        // The country may be seen by others, but the password member has to be absent or null.
        Assert.Equal(("Kim_1", "VN", null), (Json.Parse(shown).Text("Username"), Json.Parse(shown).Text("country"), Json.Parse(shown)!["Password"]));
    }

    [Fact]
    public void A_friend_request_reaches_the_other_and_is_answered()
    {
        var master = new TestMaster();
        var (kim, lee) = (master.Join("Kim_1"), master.Join("Lee_1"));
        Assert.Equal(Success, kim.Request(updateType.AddFriend, ("username", "Lee_1")).Status);
        // The letter is JSON text inside the message member of the push, so it is parsed a second
        // time.
        var letter = Json.Parse(lee.Push(updateType.EmailInbox).Text("message"));
        Assert.Equal(("FriendAdd", "Kim_1 send a friend request"), (letter.Text("type"), letter.Text("content")));
        Assert.Contains("Kim_1", lee.Request(updateType.LoadFriend, ("tab", 2)).Reply.Text("jsonData"));
        // Asking back answers the open request: Kim_1 was in Lee's tab 2 before and the tab is
        // empty afterwards.
        Assert.Equal(Success, lee.Request(updateType.AddFriend, ("username", "Kim_1")).Status);
        Assert.Equal("[]", lee.Request(updateType.LoadFriend, ("tab", 2)).Reply.Text("jsonData"));
        // Once they are friends, a repeated request is as invalid as one to an unknown name.
        Assert.Equal(Invalid, kim.Request(updateType.AddFriend, ("username", "Lee_1")).Status);
        Assert.Equal(Invalid, kim.Request(updateType.AddFriend, ("username", "Nobody")).Status);
    }

    [Fact]
    public void Only_ones_own_letters_can_be_claimed()
    {
        var master = new TestMaster();
        var (kim, lee) = (master.Join("Kim_1"), master.Join("Lee_1"));
        // Put straight into the store, so that the test knows the id and can have the wrong user
        // claim it.
        int id = master.Scene.Await(master.Store.InsertInboxUserAsync(new() { type = "Reward", IdUser = kim.Account.Id!, username = "Kim_1", value = "eGold-5" }));
        lee.Tell(updateType.ClamedInbox, ("Id", id));
        // The claim has no answer; this answered request lets the server go on before the letter
        // is checked.
        lee.Request(updateType.EmailInbox);
        Assert.False(IsClaimed());
        kim.Tell(updateType.ClamedInbox, ("Id", id));
        master.Scene.Until(IsClaimed);

        bool IsClaimed() => ((JsonArray)JsonNode.Parse(kim.Request(updateType.EmailInbox).Reply.Text("jsonData"))!)[0].Bool("HasClaimed");
    }

    /// <summary>
    /// Even a broken request has to be answered, since Ask waits for a reply. The last one is well
    /// formed but carries an id that is not the sender's, which gives Unauthorized instead of
    /// Error.
    /// </summary>
    [Theory]
    [InlineData("""{"type": "x"}""", Error)]
    [InlineData("no json", Error)]
    [InlineData("""{"type": 30}""", Error)]
    [InlineData("""{"type": 12, "id": "x", "username": "x"}""", Unauthorized)]
    public void What_makes_no_sense_is_answered(string request, ResponseStatus status) => Assert.Equal(status, new TestMaster().Join("Kim_1").Ask(VexOpCodes.UpdateData, request).Status);

    [Fact]
    public void A_purchase_keeps_its_time()
    {
        var master = new TestMaster();
        var kim = master.Join("Kim_1");
        // With an empty time the server supplies one. Sending it back with the new status must
        // change the same row, as Single fails when there are two.
        string time = kim.Request(updateType.IAP, ("id", "gold1"), ("price", 1.5), ("status", 0), ("time", "")).Reply.Text("time");
        Assert.NotEmpty(time);
        kim.Tell(updateType.IAP, ("id", "gold1"), ("price", 1.5), ("status", 1), ("time", time));
        using var db = new Database(master.Database);
        master.Scene.Until(() => db.GetTable<IAP>().Single().status == 1);
    }
}
