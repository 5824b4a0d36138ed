/*
 * Loads the list of bots and lets one of them gain goals and points from time to time. LoadBot
 * fills botList; until it has, IsBot answers false and MoveABot does nothing. TimeCheckAction
 * calls MoveABot at the end of its run. The goals need the bot's saved club, which
 * AddRandomScorerForUser fetches from the web server.
 */
using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

// Bots are accounts that nobody plays. Now and then one of them wins something, so that rankings move.
public partial class AuthModule
{
    /// <summary>
    /// One client serves all calls. A server that does not answer ends in an exception after the
    /// timeout, which AddRandomScorerForUser logs.
    /// </summary>
    static readonly HttpClient Web = new() { Timeout = TimeSpan.FromSeconds(30) };

    public string URLSaveLoadData = "http://127.0.0.1:8080/kickvault"; // the game web server
    public BotList? botList;

    /// <summary>
    /// Without a list the comparison with true turns null into false. Names must match in case.
    /// </summary>
    bool IsBot(string username) => botList?.Bots.Exists(bot => bot.Name == username) == true;

    void LoadBot()
    {
        URLSaveLoadData = Vex.Args.AsString("-vexSaveAddress", URLSaveLoadData);
        try
        {
            // Only a list that was really read is assigned. After a failure botList stays as it
            // was and loading goes on without an exception.
            if (DataFolder.Text("Bots.xml") is not { } text) Log.Warn("Bot file not found.");
            else if (Xml.Read<BotList>(text) is { Bots: not null } list) botList = list;
            else Log.Warn("No bots found in the XML file.");
        }
        catch (Exception failure)
        {
            Log.Error("Failed to load bot list: " + failure.Message);
        }
    }

    async Task MoveABot()
    {
        // Numbers 0 to 4 of 0 to 9 go on, so about half of the runs move a bot.
        if (Random.Shared.Next(10) > 4 || botList is not { Bots.Count: > 0 }) return;
        string name = botList.Bots[Random.Shared.Next(botList.Bots.Count)].Name;
        if (await DatabaseAccessor.GetAccountByUsernameAsync(name, true) is not { } bot) return;

        // Each kind has a chance of one in three: 0 adds ranking points, 2 adds one or two
        // challenge points, and 1 adds nothing beyond the goal that comes with every kind.
        int kind = Random.Shared.Next(3);
        await AddRandomScorerForUser(bot.Username, bot.Id, 1);
        if (kind == 0) await ChangeAccountAsync(bot.Id, async account =>
        {
            // The account's total grows by 10, while SaveScoreTime is given just the gain of 10.
            account.PvpScore += 10;
            await DatabaseAccessor.SaveScoreTime(account, account.Id, account.Username, account.country ?? "", 10, Score.Ranking, Clock.UtcNow);
            return await DatabaseAccessor.InsertOrUpdateAccountData(account);
        });
        else if (kind == 2) await AddChallengePoints(bot.Id, Random.Shared.Next(1, 3));
    }

    /// <summary>Goals for one of the last three of a saved club's eleven.</summary>
    public async Task AddRandomScorerForUser(string username, string userId, int goals)
    {
        try
        {
            // Escaping keeps a name with a slash or a space within one piece of the path. A
            // missing profile throws and ends in the catch below.
            string save = Helper.DecompressString(await Web.GetStringAsync($"{URLSaveLoadData}/data/{Uri.EscapeDataString(username)}_profile.txt"));
            var players = Json.Parse(save)?["Club"]?["Players"] as JsonArray ?? [];
            // Positions 9 to 11 counted from one. A club with nine players leaves one candidate,
            // and one with eight leaves none.
            var forwards = players.Skip(8).Take(3).ToList();
            if (forwards.Count == 0)
            {
                logger.Info(players.Count == 0 ? $"User {username} no player!" : $"User {username} no player index 9-11!");
                return;
            }
            var scorer = forwards[Random.Shared.Next(forwards.Count)]!;
            await DatabaseAccessor.UpdateTopScorerAsync(userId, username, scorer.Text("GuidID"), scorer.Text("Name"), goals, scorer.ToJsonString());
        }
        catch (Exception failure)
        {
            // Not thrown on, so MoveABot still gives its points when the save cannot be read.
            Log.Error($"Lỗi AddRandomScorerForUser: {failure.Message}");
        }
    }
}
