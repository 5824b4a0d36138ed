/*
 * Builds the seed users while the server initialises, then stores them one after the other in a
 * background task. A name that the store already knows is skipped, so a later start adds only the
 * missing ones. The writing goes through the DatabaseAccessor of AuthModule.
 */
using System.Globalization;
using Turf;

namespace Touchline;

/// <summary>Gives every bot that has no account yet its account, with a standing in all rankings.</summary>
public sealed class SeedModule : BaseServerModule
{
    protected override void Created()
    {
        base.Created();
        // Initialize takes its database accessor from this module.
        AddDependency<AuthModule>();
    }

    public override void Initialize(IServer server)
    {
        // Built before the task starts, because SeedUser.All needs the main thread. Only the
        // database work runs in the background.
        var users = SeedUser.All();
        var store = server.GetModule<AuthModule>()!.DatabaseAccessor;
        Log.Watch(Task.Run(() => SeedAsync(store, users)), "Seeding accounts");
    }

    async Task SeedAsync(IAccountsDatabaseAccessor store, List<SeedUser> users)
    {
        int made = 0;
        foreach (var user in users)
        {
            // Skipping here also keeps the scores and goals below from being recorded again at
            // each start.
            if (await store.GetAccountByUsernameAsync(user.Name, false) != null) continue;
            // Level 20 gives avatar 20 % 9 = 2 and 20000 gold.
            var account = store.CreateAccountInstance();
            (account.Username, account.IsGuest, account.Avatar, account.country) = (user.Name, false, user.Level % 9, user.Country); // without a password nobody signs in
            (account.Lvl, account.Division, account.PvpScore, account.Gold) = (user.Level, user.Division, user.RankingScore, 1000 * user.Level);
            account.ExtraProperties = new() { ["teamName"] = user.Club.Name ?? user.Name, ["teamIcon"] = Text(user.Club.TeamLogo) };
            if (user.BossPoints > 0) account.ExtraProperties["Challenge"] = Text(user.BossPoints);
            // The records below refer to account.Id, so the account is stored ahead of them.
            await store.InsertAccountAsync(account);

            await store.SaveScoreTime(account, account.Id, user.Name, user.Country, user.Level, Score.Ranking, Clock.UtcNow);
            if (user.BossPoints > 0) await store.SaveScoreTime(account, account.Id, user.Name, user.Country, user.BossPoints, Score.Boss, Clock.UtcNow);
            // The last of the eleven starters that SeedUser.Create copied. His GuidID is the same
            // one that the bot's saved club holds.
            var striker = user.Club.Players[^1];
            await store.UpdateTopScorerAsync(account.Id, user.Name, striker.GuidID, striker.Name ?? "", user.Goals, Json.Record(striker));
            made++;
        }
        if (made > 0) logger.Info($"{made} accounts for bots");

        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }
}
