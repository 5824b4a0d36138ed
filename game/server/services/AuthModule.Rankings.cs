/*
 * Answers requests for rankings, opponents and top scorers. Each handler queries the database with
 * the signed-in user's account or a fixed limit, turns the rows into JSON and replies in named
 * fields. The rewards sent along are the arrays that TimeCheckAction refreshes, so a reply shows
 * the settings as of its last run.
 */
using System.Text.Json.Nodes;

namespace Touchline;

// Rankings, opponents and top scorers.
public partial class AuthModule
{
    const int LongList = 100, LeagueOpponents = 18, LeagueLevels = 5;

    static readonly List<string?> NeverInLeagues = ["newnew2", "newnew3", "newnew4", "newnew5", "newnew6", "newnew7", "newnew8", "newnew9"];

    async Task SendRanking(GameRequest request, int which, string lastWeek)
    {
        // A request without the field counts as 0.
        int isWeekly = request.Has("isWeekly") ? request.Get<int>("isWeekly") : 0;
        var accounts = await DatabaseAccessor.LoadRank(which, LongList, isWeekly, request.User.Account);
        request.Reply(("jsonData", Rows(accounts)), ("jsonTopLast", lastWeek), ("rewardRanking", Texts(rewardRanking)), ("rewardBoss", Texts(rewardBoss)));
    }

    /// <summary>
    /// The limits are relative to the user's level: level 20 with below 3 and above 5 searches 17
    /// to 25. They are not clamped, so level 2 with below 5 starts at -3.
    /// </summary>
    async Task SendOpponents(GameRequest request, int count, int below, int above)
    {
        var account = request.User.Account;
        request.Reply(("jsonData", Rows(await DatabaseAccessor.LoadUsersPvP(account.Username, account.Lvl, count, account.Lvl - below, account.Lvl + above))));
    }

    async Task SendLeague(GameRequest request)
    {
        var account = request.User.Account;
        // Division and level come from the stored account and not from the request.
        request.Reply(("jsonData", Rows(await DatabaseAccessor.FindLeagueOpponents(account.Username, account.Division, account.Lvl, LeagueOpponents, LeagueLevels, NeverInLeagues))));
    }

    /// <summary>Of all time (0) or of this week with last week's best (1).</summary>
    async Task SendScorers(GameRequest request)
    {
        switch (request.Get<int>("tab"))
        {
            case 0:
                // The field for last week is sent empty, so both tabs answer with the same fields.
                // A null result becomes an empty list.
                request.Reply(("jsonData", Turf.Json.Mapped(await DatabaseAccessor.LoadScocerTopAllTimeAsync(LongList) ?? [])), ("jsonTopLast", ""), ("reward", Texts(rewardScores)));
                break;
            case 1:
                // The first argument is the week counted from now: 0 for the current one, -1 for
                // the one before, of which ten rows are enough.
                var thisWeek = await DatabaseAccessor.LoadTopScoreWeeklyAsync(0, LongList) ?? [];
                var lastWeek = await DatabaseAccessor.LoadTopScoreWeeklyAsync(-1, 10) ?? [];
                request.Reply(("jsonData", Turf.Json.Mapped(thisWeek)), ("jsonTopLast", Turf.Json.Mapped(lastWeek)), ("reward", Texts(rewardScores)));
                break;
        }
    }

    /// <summary>
    /// Builds a new array at each call, because a JSON node can have only one parent and the
    /// rewards go into many replies.
    /// </summary>
    static JsonArray Texts(string[] texts) => new([.. texts.Select(text => JsonValue.Create(text))]);
}
