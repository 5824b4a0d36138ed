/*
 * Checks what the SQL store keeps beyond plain accounts: extra properties, inbox letters,
 * rankings, weekly rewards, scorers, leagues and friends. Each test runs once for each kind in
 * Stores.Sql. Where two stores or a raw connection must meet in one database, they share a name
 * from NewName. Tests that depend on the week set the clock through TestDate and move it on, so
 * that scores fall on a known side of the border.
 */
using LinqToDB.Data;
using static Touchline.Tests.AccountStoreTests;

namespace Touchline.Tests;

/// <summary>The game's own records, which only the SQL store keeps.</summary>
public class SqlStoreTests
{
    /// <summary>
    /// Prizes by place. The last one also serves places beyond the array, as fourth place shows
    /// below.
    /// </summary>
    static readonly string[] Rewards = ["first", "second", "others"];

    public static TheoryData<string> Kinds => [.. Stores.Sql];

    [Theory, MemberData(nameof(Kinds))]
    public async Task Extras_and_waiting_letters_come_with_the_account(string kind)
    {
        using var store = Stores.Open(kind);
        var made = New(store, "Kim");
        await store.InsertAccountAsync(made);
        await store.InsertOrUpdateExtraProperties(made.Id, new() { ["teamName"] = "FC \"Kim\" \\ 1" });
        foreach (string type in (string[])["Reward", "Reward", "FriendAdd"]) await store.InsertInboxUserAsync(Letter(made.Id, type));

        // The name is asked in another letter case than it was stored. The event properties are
        // not stored by this test but counted from the letters, by type and as text.
        var byName = await store.GetAccountByUsernameAsync("kim", true);
        Assert.Equal("FC \"Kim\" \\ 1", byName!.ExtraProperties["teamName"]);
        Assert.Equal(new Dictionary<string, string> { ["Reward"] = "2", ["FriendAdd"] = "1" }, byName.EventProperties);

        // A record that was read without its extras leaves them alone.
        var bare = await store.GetAccountByUsernameAsync("Kim", false);
        // This write comes after bare was read, so bare knows nothing of the address. Saving it
        // must bring the new gold without wiping what the token call stored.
        await store.InsertOrUpdateTokenAsync(made, "t", "10.0.0.1", "VN");
        bare!.Gold = 5;
        await store.InsertOrUpdateAccountData(bare);
        var after = await store.GetAccountByIdAsync(made.Id, false, true);
        Assert.Equal((5, "10.0.0.1", "VN"), (after!.Gold, after.ExtraProperties["IP"], after.country));
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task A_text_too_long_for_its_column_is_refused_and_nothing_stored(string kind)
    {
        using var store = Stores.Open(kind);
        var made = New(store, "Kim");
        // 40 letters and 12 more make 52 characters. SQLite does not enforce a declared length by
        // itself, so the refusal can't be left to each database.
        made.Email = new string('a', 40) + "@example.org";
        await Assert.ThrowsAnyAsync<Exception>(() => store.InsertAccountAsync(made));
        Assert.Null(await store.GetAccountByIdAsync(made.Id, false, false));
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task A_token_that_was_not_kept_is_no_success(string kind)
    {
        using var store = Stores.Open(kind);
        var made = New(store, "Kim");
        await store.InsertAccountAsync(made);
        // The token is fine but the address of 200 characters is not. Both must fail together, or
        // a login reported as failed would leave a working token behind.
        await Assert.ThrowsAnyAsync<Exception>(() => store.InsertOrUpdateTokenAsync(made, "fresh", new string('1', 200), "VN"));
        Assert.Null(await store.GetAccountByTokenAsync("fresh"));
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task The_inbox_clears_friend_requests_only(string kind)
    {
        using var store = Stores.Open(kind);
        int reward = await store.InsertInboxUserAsync(Letter("kim", "Reward"));
        int request = await store.InsertInboxUserAsync(Letter("kim", "FriendAdd"));
        await store.InsertInboxUserAsync(Letter("lee", "FriendAdd"));

        // The id is right but the user is not its owner, so both of kim's letters must remain.
        await store.RemoveInbox(request, false, "lee"); // somebody else's
        Assert.Equal(2, (await store.LoadInbox("kim"))!.Count);
        // With true the id plays no part: kim's friend requests go, while his reward and the
        // request sent to lee stay.
        await store.RemoveInbox(-1, true, "kim");
        Assert.Equal(reward, Assert.Single((await store.LoadInbox("kim"))!).Id);
        Assert.Single((await store.LoadInbox("lee"))!);

        // Claiming marks the letter and leaves it in the inbox.
        await store.UpdateInboxClamed(reward);
        Assert.True((await store.LoadInbox("kim"))![0].HasClaimed);
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task Weekly_rankings_count_from_monday_to_sunday(string kind)
    {
        // One second before the week ends, so that a single step of the clock later leads into the
        // next one.
        using var date = TestDate.Set("2027-03-07 23:59:59"); // a Sunday
        using var store = Stores.Open(kind);
        var (kim, lee) = (New(store, "Kim"), New(store, "Lee"));
        await store.InsertAccountAsync(kim);
        await store.InsertAccountAsync(lee);
        await Score(kim, 500, "2027-02-28 23:59:59.9"); // the week before
        await Score(kim, 30, "2027-03-01 00:00:00");
        await Score(kim, -10, "2027-03-07 23:59:59.9");
        await Score(lee, 25, "2027-03-03 12:00:00");
        await Score(lee, 99, "2027-03-08 00:00:00"); // the week after

        // Kim has 30 - 10 = 20, as his 500 fall just before Monday. His loss at 23:59:59.9 still
        // counts, so the week runs right up to midnight. Lee has 25, since his 99 belong to the
        // coming week.
        Assert.Equal([("Lee", 25), ("Kim", 20)], (await store.LoadRank(1, 100, 1, null))!.Select(account => (account.Username, account.PvpScore)));
        // It is now Monday 00:00:00, and the score of that very moment counts. Kim has no score in
        // this week and is left out altogether.
        date.Now = date.Now.AddSeconds(1);
        Assert.Equal([("Lee", 99)], (await store.LoadRank(1, 100, 1, null))!.Select(account => (account.Username, account.PvpScore)));

        Task Score(IAccountInfoData account, int points, string time) =>
            store.SaveScoreTime(account, "", "", "", points, 1, DateTime.Parse(time, System.Globalization.CultureInfo.InvariantCulture));
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task Rankings_of_all_time_have_their_floors(string kind)
    {
        using var store = Stores.Open(kind);
        // Each value sits at or near a floor: level 10 is listed and 9 is not, score 200 is and
        // 199 is not, challenge 9 is and 4 is not.
        foreach (var (name, level, score, challenge) in new[] { ("A", 10, 199, "100"), ("B", 9, 200, "9"), ("C", 30, 900, "4"), ("D", 20, 0, "new") })
        {
            var account = New(store, name);
            (account.Lvl, account.PvpScore, account.ExtraProperties) = (level, score, new() { ["Challenge"] = challenge, ["teamName"] = "FC " + name });
            await store.InsertAccountAsync(account);
        }
        Assert.Equal(["C", "D", "A"], await Ranking(0));
        Assert.Equal(["C", "B"], await Ranking(1));
        // Challenges are stored as text but ranked as numbers, or "9" would come before "100". D's
        // "new" is no number and drops out without an error.
        Assert.Equal(["A", "B"], await Ranking(2));
        // An unknown ranking gives an empty list, neither null nor an exception.
        Assert.Empty(await Ranking(3));

        async Task<IEnumerable<string>> Ranking(int which)
        {
            var listed = (await store.LoadRank(which, 100, 0, null))!;
            Assert.All(listed, account => Assert.Equal("FC " + account.Username, account.ExtraProperties["teamName"]));
            return listed.Select(account => account.Username);
        }
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task Every_winner_of_a_week_is_rewarded_once(string kind)
    {
        using var date = TestDate.Set("2027-03-02 10:00:00");
        string name = Stores.NewName();
        using var store = Stores.OpenSql(kind, name);
        using var other = Stores.OpenSql(kind, name); // of a second server
        // Both stores need the list of bots, since either may be the one that hands out the
        // rewards.
        store.authModule = other.authModule = new AuthModule { botList = new BotList { Bots = [new Bot { Name = "Robot" }] } };
        foreach (var (user, points) in new[] { ("Robot", 90), ("Kim", 80), ("Lee", 70) })
        {
            var account = New(store, user);
            // The id is set to the name so that the inboxes can be loaded by name below.
            account.Id = user;
            await store.InsertAccountAsync(account);
            await store.SaveScoreTime(account, "", "", "", points, 1, date.Now);
            if (user == "Kim")
            {
                account.country = "VN"; // two places in one list
                await store.SaveScoreTime(account, "", "", "", points, 1, date.Now);
                await store.UpdateTopScorerAsync("Kim", "Kim", "p1", "Striker", 3, "{}");
            }
        }

        // Six checks run at once, three on each store, as if two servers noticed the new week
        // together. A reward given per check or per server would show up as extra letters.
        await Task.WhenAll(Enumerable.Range(0, 6).Select(i => (i % 2 == 0 ? store : other).CheckWeeklyRankUpdate(Rewards, Rewards, Rewards)));

        // Robot takes first place but gets no letter, and nobody moves up for it. Kim holds places
        // 2 and 3 and is rewarded for the better one only, which leaves Lee with place 4.
        Assert.Empty((await store.LoadInbox("Robot"))!);
        Assert.Equal(["Reward top 1 Weekly Top Scorer", "Reward top 2 Ranking mode"], (await store.LoadInbox("Kim"))!.Select(letter => letter.content!).Order());
        Assert.Equal(("Reward top 4 Ranking mode", "others"), Assert.Single((await store.LoadInbox("Lee"))!) is var letter ? (letter.content!, letter.value!) : default);

        date.Now = date.Now.AddDays(7); // nobody has scored in the new week yet
        await store.CheckWeeklyRankUpdate(Rewards, Rewards, Rewards);
        // Still one letter: a later check without new scores must not pay the old week again.
        Assert.Single((await store.LoadInbox("Lee"))!);
        // The list of winners names each account once, Kim's two places notwithstanding, and
        // includes the bot.
        Assert.Equal(["Robot", "Kim", "Lee"], (await store.LoadWeeklyTopRank(1, 100))!.Select(winner => winner.accountInfoData!.Username));
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task No_goal_is_lost_when_many_report_at_once(string kind)
    {
        using var store = Stores.Open(kind);
        // Forty tasks each add one goal to the same scorer. Reading the sum and writing it back in
        // separate steps would lose some, and inserting without a check could make several
        // records.
        await Task.WhenAll(Enumerable.Range(0, 40).Select(_ => Task.Run(() => store.UpdateTopScorerAsync("kim", "Kim", "p1", "Striker", 1, "{}"))));
        Assert.Equal(40, Assert.Single((await store.LoadScocerTopAllTimeAsync(10))!).Goals);
        Assert.Equal(40, Assert.Single((await store.LoadTopScoreWeeklyAsync(0, 10))!).Goals);
        // The first argument counts weeks from the present one, so -1 asks for last week, which
        // has no goals.
        Assert.Empty((await store.LoadTopScoreWeeklyAsync(-1, 10))!);
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task A_league_fills_up_from_near_to_far(string kind)
    {
        using var store = Stores.Open(kind);
        for (int i = 0; i < 30; i++)
        {
            // Accounts 0 to 2 are in division 2 at level 10, 3 to 12 in division 2 at level 30,
            // and 13 to 29 in division 1 at levels 25 to 41.
            var account = New(store, $"near{i}");
            (account.Division, account.Lvl) = i < 3 ? (2, 10) : i < 13 ? (2, 30) : (1, 12 + i);
            await store.InsertAccountAsync(account);
        }
        // The asking player must be left out although his name comes in capitals, and the null and
        // empty entries among the excluded names must do no harm.
        var opponents = (await store.FindLeagueOpponents("NEAR0", 2, 10, 18, 5, ["near1", null, ""]))!;
        Assert.Equal(18, opponents.Select(account => account.Id).Distinct().Count());
        Assert.DoesNotContain(opponents, account => account.Username is "near0" or "near1");
        // Division 2 has 13 accounts. Without near0 and near1 that leaves 11, all of them taken,
        // and the other 7 of the 18 come from division 1.
        Assert.Equal(11, opponents.Count(account => account.Division == 2));

        // Nobody else near: whoever has level 10, but never oneself.
        Assert.DoesNotContain("near29", (await store.LoadUsersPvP("near29", 0, 50, 41, 41))!.Select(account => account.Username));
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task A_friend_is_listed_once_and_a_request_ends_with_the_answer(string kind)
    {
        using var store = Stores.Open(kind);
        var lee = New(store, "Lee");
        await store.InsertAccountAsync(lee);
        // State 3 is an open request: it is no friendship yet and is listed by LoadFriend under 2.
        // Sending it twice must not make two entries.
        await store.InsertOrUpdateFriend("kim", "Lee", 3);
        await store.InsertOrUpdateFriend("kim", "Lee", 3);
        Assert.False(await store.CheckFriendExist("kim", "Lee"));
        Assert.Single((await store.LoadFriend("kim", 2, 100))!);

        // State 1 turns the request into a friendship, so it moves from list 2 to list 1 and must
        // not stay in both.
        await store.InsertOrUpdateFriend("kim", "Lee", 1);
        Assert.True(await store.CheckFriendExist("kim", "Lee"));
        Assert.Equal(lee.Id, Assert.Single((await store.LoadFriend("kim", 1, 100))!).Id);
        Assert.Empty((await store.LoadFriend("kim", 2, 100))!);

        lee.Username = "Lee_1"; // a guest who signs up keeps his friends
        await store.UpdateAccountAsync(lee);
        Assert.Equal("Lee_1", Assert.Single((await store.LoadFriend("kim", 1, 100))!).Username);

        // State 2 ends the friendship, found here under the friend's new name.
        await store.InsertOrUpdateFriend("kim", "Lee_1", 2);
        Assert.Empty((await store.LoadFriend("kim", 1, 100))!);
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task A_half_made_database_gets_its_missing_tables(string kind)
    {
        string name = Stores.NewName();
        using (var store = Stores.OpenSql(kind, name))
        {
            await store.InsertAccountAsync(New(store, "Kim"));
            using var db = new Database(name);
            // The table is dropped behind the store's back. Opening the same database again must
            // create it anew and leave the others as they are, so Kim's account is still there.
            db.Execute("DROP TABLE friends");
        }
        using var again = Stores.OpenSql(kind, name);
        // On a missing table this query would throw, so an answer of false shows that the table is
        // back.
        Assert.False(await again.CheckFriendExist("kim", "Lee"));
        Assert.NotNull(await again.GetAccountByUsernameAsync("Kim", false));
    }

    /// <summary>
    /// The user fills both IdUser and username, so a letter can be written to someone who has no
    /// account, as the inbox test does.
    /// </summary>
    static InboxUser Letter(string user, string type) => new() { IdUser = user, username = user, type = type, Time = Clock.UtcNow };
}
