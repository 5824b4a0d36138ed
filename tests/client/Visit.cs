/*
 * Plays one long scenario with two accounts against a running master server and stops at the first
 * expectation that fails, because Program.Check throws. RunAsync takes the signed-in players
 * through accounts, game requests, chat and, if there is a web port, saves. The order matters:
 * later steps count on what earlier ones stored or sent, such as the number of letters in the
 * inbox. Answers are awaited directly, while pushes and chat lines are polled from the lists that
 * Player fills.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text.Json.Nodes;
using static Touchline.Client.Program;
using static Touchline.ResponseStatus;

namespace Touchline.Client;

/// <summary>Two users do everything there is to do on a master server.</summary>
sealed class Visit(string address, int port, int? web)
{
    const string Password = "password1";

    /// <summary>
    /// Random suffixes from 100000 to 999998 make it unlikely that a name is already taken on a
    /// server that has been visited before.
    /// </summary>
    readonly string _kim = "Kim" + Random.Shared.Next(100000, 999999), _lee = "Lee" + Random.Shared.Next(100000, 999999);

    public async Task RunAsync()
    {
        var kim = await SignInEveryWayAsync();
        var lee = await Player.ConnectAsync(address, port);
        // The status isn't looked at, because the sign-in that follows is checked and needs the
        // account.
        await lee.SignUpAsync(_lee, Password);
        Check(await lee.SignInAsync(_lee, Password) == Success, "A second user is here");
        await AskEverythingAsync(kim, lee);
        await ChatAsync(kim, lee);
        // Program passes no web port for a server given by address, so saves are tried on its own
        // server alone.
        if (web != null) await SaveAsync(kim, lee);
    }

    /// <summary>
    /// Returns the second connection, since the first has signed out by then. That one was signed
    /// in by token.
    /// </summary>
    async Task<Player> SignInEveryWayAsync()
    {
        Console.WriteLine("Accounts");
        var first = await Player.ConnectAsync(address, port);
        // The refused attempt comes first: that the same name is accepted right after it shows
        // that the refusal didn't reserve the name.
        Check(await first.SignUpAsync(_kim, "short") == Error, "A short password is refused");
        Check(await first.SignUpAsync(_kim, Password) == Success, "Sign-up");
        Check(await first.SignInAsync(_kim, "password2") == Invalid, "A wrong password is refused");
        Check(await first.SignInAsync(_kim, Password) == Success, "Sign-in with the password");

        var second = await Player.ConnectAsync(address, port);
        // Taken while the first connection is signed in. The same token is refused now and
        // accepted after the sign-out, so the difference lies in the first connection's presence,
        // not in the token.
        string token = first.Account.Token!;
        Check(await second.SignInAsync((AccountKeys.Token, token)) == Failed, "A second sign-in to the same account is refused");
        Check(await second.SignInAsync((AccountKeys.Email, $"{_kim.ToLowerInvariant()}@example.org")) == Unauthorized, "An e-mail address alone opens no account");
        first.Connection.SendMessage(VexOpCodes.SignOut);
        // The sign-out gets no reply, so the closed connection is the sign that it was carried
        // out. Without this wait the next sign-in could still meet the refusal seen above.
        await Player.UntilAsync(() => !first.Connection.IsConnected, "the sign-out");
        Check(await second.SignInAsync((AccountKeys.Token, token)) == Success && second.Account.Username == _kim, "Sign-in with the token");

        var guest = await Player.ConnectAsync(address, port);
        Check(await guest.SignInAsync((AccountKeys.IsGuest, "1"), (AccountKeys.DeviceId, Guid.NewGuid().ToString())) == Success && guest.Account.IsGuest, "Sign-in as a guest");
        guest.Connection.Close();
        return second;
    }

    static async Task AskEverythingAsync(Player kim, Player lee)
    {
        Console.WriteLine("The game's requests");
        // These five messages get no answer, so StoresAsync has to poll for their effect before
        // anything is read back. It compares gold 500, "FC Kim", level 12 and "50" with what is
        // sent here; change both places together.
        kim.Tell(updateType.updateGold, ("gold", 500), ("gem", 5));
        kim.Tell(updateType.UpdateCreateTeam, ("teamName", "FC Kim"), ("teamIcon", 3));
        kim.Tell(updateType.BaseUser, ("json", Json.Mapped(new AccountInfoPacket { Avatar = 2, Exp = 10, Lvl = 12, PvpScore = 260 })));
        kim.Tell(updateType.AddOrUpdateProperty, ("key", "Challenge"), ("value", "50"));
        kim.Tell(updateType.PlayerGoalUpdate, ("username", kim.Account.Username), ("goal", 30), ("guidPlayer", "g1"), ("PlayerName", "Striker"), ("jsonPlayer", "{}"));
        Check(await StoresAsync(kim), "Gold, team, level and boss points are stored");

        // The type is asked for twice, once for the check and once for the count in its text,
        // which is put together even when the check fails.
        foreach (var type in (updateType[])[updateType.RankingLvl, updateType.RankingPvp, updateType.LoadEndlessRank])
            Check(Names(await kim.RequestAsync(type)).Contains(kim.Account.Username!), $"{type} lists the user among {Names(await kim.RequestAsync(type)).Count}");
        Check(Names(await kim.RequestAsync(updateType.RankingPvp, ("isWeekly", 1))).Contains(kim.Account.Username!), "So does this week's ranking");
        // Striker is the PlayerName sent with the goals above. The quotes make it match a whole
        // JSON string rather than part of a longer name.
        Check((await kim.RequestAsync(updateType.LoadScorePlayerRank, ("tab", 0))).Reply.Text("jsonData").Contains("\"Striker\""), "The top scorers know his striker");
        Check(Names(await kim.RequestAsync(updateType.SearchPvp)).Count == 1, "An opponent is found");
        Check(Names(await kim.RequestAsync(updateType.LoadChallengeList)).Count == 5, "Five challenges are found");
        Check(Names(await kim.RequestAsync(updateType.LoadUserLeague)).Count == 18, "A league has 18 others");
        // Any status but Timeout passes, so this doesn't mean that a room was found.
        Check((await kim.RequestAsync(updateType.FindZone, ("gameType", 1), ("region", ""))).Status != ResponseStatus.Timeout, "The search for a room is answered");

        Check(Names(await kim.RequestAsync(updateType.LoadRecomment, ("tab", 0))).Count >= 10, "Friends are suggested");
        Check((await kim.RequestAsync(updateType.AddFriend, ("username", lee.Account.Username))).Status == Success, "A friend is added");
        // PushAsync takes the push out of the list. The next wait for EmailInbox, after the match
        // result, therefore needs a new push and can't be met by this one.
        await PushAsync(lee, updateType.EmailInbox);
        Check(Names(await lee.RequestAsync(updateType.LoadFriend, ("tab", 2))).Contains(kim.Account.Username!), "He gets the request and a letter");
        Check((await kim.RequestAsync(updateType.DeleteFriend, ("username", lee.Account.Username))).Status == Success, "A friend is removed");
        kim.Tell(updateType.MatchResult, ("jsonData", "{}"), ("idUser", lee.Account.Id), ("username", lee.Account.Username));
        await PushAsync(lee, updateType.EmailInbox);
        kim.Tell(updateType.InviteRoom, ("username", lee.Account.Username), ("roomJson", "{}"));
        Check((await PushAsync(lee, updateType.InviteRoom)).Text("username") == kim.Account.Username, "An invitation arrives");
        kim.Tell(updateType.EventMsg, ("message", """{"Content": "Hello, everybody"}"""));
        // The text sent holds no user name, so finding kim's in the push shows that the server
        // added the sender.
        Check((await PushAsync(lee, updateType.EventMsg, "Hello, everybody")).Text("message").Contains(kim.Account.Username!), "An announcement arrives");

        var letters = JsonNode.Parse((await lee.RequestAsync(updateType.EmailInbox)).Reply.Text("jsonData"))!.AsArray();
        // The two correspond to the two EmailInbox pushes awaited above, after the friend request
        // and after the match result. Another step that sends lee a letter changes this number.
        Check(letters.Count == 2, "Two letters are in the inbox");
        // One letter is claimed by its own Id before the removal of the whole inbox is asked for.
        lee.Tell(updateType.ClamedInbox, ("Id", letters[0].Int("Id")));
        lee.Tell(updateType.RemoveInbox, ("Id", -1), ("all", true));
        // Here "id" names the product and takes the place of the account's id. The reply's time is
        // sent back with status 1 in the next message, so the two belong together and in this
        // order.
        string time = (await kim.RequestAsync(updateType.IAP, ("id", "gold1"), ("price", 0.99), ("status", 0), ("time", ""))).Reply.Text("time");
        kim.Tell(updateType.IAP, ("id", "gold1"), ("price", 0.99), ("status", 1), ("time", time));
        Check(time != "", "A purchase is noted");
        // The request travels over lee's connection but carries kim's account id, which replaces
        // the one that Player.Written puts in.
        Check((await lee.RequestAsync(updateType.AddFriend, ("id", kim.Account.Id), ("username", "x"))).Status == Unauthorized, "Nobody acts for somebody else");
    }

    /// <summary>The server stores what it is told a little later.</summary>
    static async Task<bool> StoresAsync(Player player)
    {
        // Gives up after a hundred answers. Nothing but the round trip spaces the attempts, so the
        // time allowed depends on how fast the server replies.
        for (int i = 0; i < 100; i++)
        {
            var stored = Json.Parse((await player.RequestAsync(updateType.LoadUserByName, ("username", player.Account.Username))).Reply.Text("jsonData"));
            var more = stored?["ExtraProperties"];
            // The four values come from separate messages and may be stored at different moments,
            // so one reply has to show them together. Challenge was sent as text and is compared
            // as text.
            if ((stored.Double("Gold"), stored.Int("Lvl"), more.Text("Challenge"), more.Text("teamName")) == (500, 12, "50", "FC Kim")) return true;
        }
        return false;
    }

    /// <summary>
    /// JSON that isn't an array counts as an empty list, so the caller's check fails with its own
    /// words instead of a cast error.
    /// </summary>
    static List<string> Names((ResponseStatus, JsonObject? Reply) answer) => [.. (JsonNode.Parse(answer.Reply.Text("jsonData")) as JsonArray ?? []).Select(account => account.Text("Username"))];

    static async Task<JsonObject> PushAsync(Player player, updateType type, string text = "")
    {
        JsonObject? found = null;
        // Finds the oldest push that fits and leaves the others for later calls. The text is
        // sought in the serialized JSON, so it must hold no character that the serializer escapes,
        // such as a quotation mark.
        await Player.UntilAsync(() => (found = player.Pushes.Find(push => push.Int("type") == (int)type && push.ToJsonString().Contains(text))) != null, $"{type}");
        player.Pushes.Remove(found!);
        return found!;
    }

    static async Task ChatAsync(Player kim, Player lee)
    {
        Console.WriteLine("Chat");
        // Both join before anybody speaks; otherwise kim's greeting could go out while lee isn't
        // in the channel yet.
        foreach (var player in (Player[])[kim, lee]) Check((await player.AskAsync(VexOpCodes.JoinChannel, "World")).Status == Success, $"{player.Account.Username} joins");
        await SayAsync(kim, ChatMessageType.ChannelMessage, "World", "Good evening");
        await SayAsync(lee, ChatMessageType.PrivateMessage, kim.Account.Username!, "Hi");
        // A Success status says that the server took the message, not that it was delivered.
        // Delivery shows in the other player's Heard list, which may fill later.
        await Player.UntilAsync(() => lee.Heard.Exists(heard => heard.Message == "Good evening") && kim.Heard.Exists(heard => heard.Message == "Hi"), "the words");
        Check(true, "Both hear each other");

        static async Task SayAsync(Player player, ChatMessageType type, string to, string text) =>
            Check((await player.AskAsync(MessageHelper.Create(VexOpCodes.ChatMessage, new ChatMessagePacket { MessageType = type, Receiver = to, Message = text }))).Status == Success, $"\"{text}\"");
    }

    /// <summary>Saves on the game's web server.</summary>
    async Task SaveAsync(Player kim, Player lee)
    {
        Console.WriteLine("Saves");
        // The slash at the end is needed: without it, relative paths such as "data/…" would
        // replace "kickvault" instead of being added to it.
        using var http = new HttpClient { BaseAddress = new($"http://127.0.0.1:{web}/kickvault/") };
        Check(await PostAsync(null) == HttpStatusCode.Forbidden, "A save without proof is refused");
        Check(await PostAsync(lee.Account.Token) == HttpStatusCode.Forbidden, "So is somebody else's");
        Check(await PostAsync(kim.Account.Token) == HttpStatusCode.OK, "The user's own is taken");
        // Sent without a token, because PostAsync sets the header on its own request and not on
        // the shared client.
        Check(await http.GetStringAsync($"data/{kim.Account.Username}_profile.txt") == "packed", "Everybody can read it");
        Check((await http.GetStringAsync("config/market.xml")).Contains('<') && (await http.GetStringAsync("ver/ver.txt")) != "", "Market and version are there");

        async Task<HttpStatusCode> PostAsync(string? token)
        {
            // The name in the body says whose save it is, and it is kim's in all three calls.
            // Lee's token thus belongs to a real user but not to this save.
            using var request = new HttpRequestMessage(HttpMethod.Post, "upload1.php") { Content = new StringContent(new JsonObject { ["name"] = kim.Account.Username + "_profile", ["data"] = "packed" }.ToJsonString()) };
            if (token != null) request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);
            using var answer = await http.SendAsync(request);
            return answer.StatusCode;
        }
    }
}
