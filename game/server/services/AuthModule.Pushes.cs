using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

// What users are told without asking, and the weekly prizes.
public partial class AuthModule
{
    const float PingPause = 5; // s
    static readonly TimeSpan CloseOutPause = TimeSpan.FromMinutes(10);

    // Rewards of places 1 to 10: goods joined by ":", each a kind and an amount
    public string[] rewardRanking = Rewards("eSkillTranning-3");
    public string[] rewardBoss = Rewards("eSkillTranning-1");
    public string[] rewardScores = Rewards("eSkillTranning-3");

    List<WeeklyTopRank> topPvplastweekly = [], topChallengeastweekly = [];
    float timePing = PingPause;
    Timer? _weeklyCheckTimer;
    int _isClosingOut;

    static string[] Rewards(string more) => [$"eGold-30000:{more}", $"eGold-20000:{more}", $"eGold-10000:{more}", .. Enumerable.Repeat($"eGold-5000:{more}", 7)];

    /// <summary>To everybody who is signed in.</summary>
    public void SendToAll(ushort opCode, string text)
    {
        var message = MessageHelper.Create(opCode, text);
        foreach (var (_, user) in loggedInUsers) user.Peer?.SendMessage(message);
    }

    public void SendUpdateGoldGem(double gold, double gem, IPeer peer) =>
        peer.SendMessage(VexOpCodes.UpdateData, Json.Document(new JsonObject { ["type"] = (int)updateType.updateGold, ["gold"] = gold, ["gem"] = gem }));

    public void SendUpdateInOutEvent(bool isLogin, string username, string id) =>
        SendToAll(VexOpCodes.UpdateData, Json.Document(new JsonObject { ["type"] = (int)updateType.LoginOutEvent, ["isLogin"] = isLogin, ["username"] = username, ["id"] = id }));

    protected override void EachFrame()
    {
        timePing -= Clock.FrameTime;
        if (timePing > 0) return;
        timePing = PingPause;
        SendToAll(VexOpCodes.Notification, "Ping");
    }

    void StartCloseOuts() => _weeklyCheckTimer = new(_ => Log.Watch(CloseOutAsync(), "The close-out"), null, TimeSpan.Zero, CloseOutPause);

    /// <summary>One run at a time. A run that fails says so, and the next one goes on from there.</summary>
    async Task CloseOutAsync()
    {
        if (Interlocked.Exchange(ref _isClosingOut, 1) != 0) return;
        try { await TimeCheckAction(); }
        catch (Exception failure) { logger.Error(failure); }
        finally { Volatile.Write(ref _isClosingOut, 0); }
    }

    public async Task TimeCheckAction()
    {
        logger.Debug("check ranking end");
        if (Server is MasterServerBehaviour master)
        {
            rewardRanking = Configured(master.rewardRankingWeekly, rewardRanking);
            rewardBoss = Configured(master.rewardBossWeekly, rewardBoss);
        }
        rewardScores = rewardRanking;

        await DatabaseAccessor.CheckWeeklyRankUpdate(rewardRanking, rewardBoss, rewardScores);
        topPvplastweekly = Public(await DatabaseAccessor.LoadWeeklyTopRank(Score.Ranking, LongList));
        topChallengeastweekly = Public(await DatabaseAccessor.LoadWeeklyTopRank(Score.Boss, LongList));
        await MoveABot();
    }

    /// <summary>Places joined by ":", the goods of a place by "_". Places that the setting leaves out keep their reward.</summary>
    internal static string[] Configured(string? setting, string[] rewards)
    {
        if (string.IsNullOrEmpty(setting)) return rewards;
        string[] places = [.. setting.Split(':').Take(rewards.Length).Select(place => place.Replace('_', ':'))];
        return [.. places, .. rewards.Skip(places.Length)];
    }

    static List<WeeklyTopRank> Public(List<WeeklyTopRank>? winners)
    {
        foreach (var winner in winners ?? []) winner.accountInfoData = PublicRow(winner.accountInfoData);
        return winners ?? [];
    }
}
