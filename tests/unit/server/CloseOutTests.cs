/*
 * Checks how reward settings are read and what the accounts' TimeCheckAction does to a weekly
 * ranking. The first test needs no server; the second sets a test date, runs the action, moves the
 * date on by seven days and runs it again.
 */
namespace Touchline.Tests;

public class CloseOutTests
{
    /// <summary>
    /// Places are split at colons and an underscore stands for a colon within one. A missing place
    /// keeps its default, as the 3 does after "a_b:c_d", and a fourth is dropped.
    /// </summary>
    [Theory]
    [InlineData(null, "1 2 3")]
    [InlineData("a_b:c_d", "a:b c:d 3")]
    [InlineData("a:b:c:d", "a b c")]
    public void Rewards_come_from_the_configuration_place_by_place(string? setting, string expected) =>
        Assert.Equal(expected.Split(' '), AuthModule.Configured(setting, ["1", "2", "3"]));

    [Fact]
    public void A_run_rewards_whoever_leads_and_last_weeks_winners_stay_on_show()
    {
        var master = new TestMaster();
        using var date = TestDate.Set("2027-03-02 10:00:00");
        var kim = master.Join("Kim_1");
        kim.Tell(updateType.BaseUser, ("json", Json.Mapped(new AccountInfoPacket { PvpScore = 30 })));
        master.Scene.Until(() => kim.Request(updateType.RankingPvp, ("isWeekly", 1)).Reply.Text("jsonData").Contains("Kim_1"));
        // The action runs twice on the same date, and Single below fails if the second run sends
        // another reward.
        master.Scene.Await(Task.Run(master.Accounts.TimeCheckAction));
        master.Scene.Await(Task.Run(master.Accounts.TimeCheckAction));
        Assert.Equal("eGold-30000:eSkillTranning-3", Json.Read<List<InboxUser>>(kim.Request(updateType.EmailInbox).Reply.Text("jsonData"))!.Single().value);

        date.Now = date.Now.AddDays(7);
        master.Scene.Await(Task.Run(master.Accounts.TimeCheckAction));
        var ranking = kim.Request(updateType.RankingPvp, ("isWeekly", 1)).Reply;
        Assert.Equal("[]", ranking.Text("jsonData"));
        Assert.Contains("Kim_1", ranking.Text("jsonTopLast"));
        Assert.DoesNotContain("example.org", ranking.Text("jsonTopLast"));
    }
}
