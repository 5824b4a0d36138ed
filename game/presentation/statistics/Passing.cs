/*
 * Counts passes and crosses for each side and player. A pass is counted at once and its sender
 * remembered; the next control of the ball decides whether it succeeded and clears the memory, so
 * each pass is judged at most once. Call Dispose when done, or EventManager keeps calling this
 * object.
 */
using Turf;

namespace Touchline;

/// <summary>Passes and crosses, and those that reached a team-mate.</summary>
public sealed class Passing : AbstractPlayerStatistics, IDisposable
{
    int passerTeamId = -1, passerId = -1; // of the pass that is on its way

    public readonly int[] Passes = new int[2], SuccesfulPasses = new int[2], PassingPercentage = new int[2];
    public readonly Dictionary<int, int> PlayerPassing, PlayerSuccesfulPasses;

    public Passing(int[] players)
    {
        PlayerPassing = InitList<int>(players);
        PlayerSuccesfulPasses = InitList<int>(players);
        EventManager.Subscribe<PlayerPassEvent>(PassEvent);
        EventManager.Subscribe<PlayerCrossEvent>(CrossEvent);
        EventManager.Subscribe<PlayerControlBallEvent>(BallHoldEvent);
    }

    public void Dispose()
    {
        EventManager.UnSubscribe<PlayerPassEvent>(PassEvent);
        EventManager.UnSubscribe<PlayerCrossEvent>(CrossEvent);
        EventManager.UnSubscribe<PlayerControlBallEvent>(BallHoldEvent);
    }

    void PassEvent(PlayerPassEvent pass) => ProcessPass(pass.Player);
    void CrossEvent(PlayerCrossEvent cross) => ProcessPass(cross.Player);

    void ProcessPass(PlayerBase passer)
    {
        (passerTeamId, passerId) = (passer.GameTeam.TeamId, IdOf(passer));
        Passes[passerTeamId]++;
        if (!CountOne(PlayerPassing, passerId)) Log.Error($"Pass failed. Passer id : {passerId}");
    }

    void BallHoldEvent(PlayerControlBallEvent control)
    {
        // With no pass on its way the team is -1, which matches no side, so a plain touch of the
        // ball adds nothing.
        if (passerTeamId == control.Player.GameTeam.TeamId)
        {
            SuccesfulPasses[passerTeamId]++;
            CountOne(PlayerSuccesfulPasses, passerId);
        }
        // Worked out only here, so Passes can be ahead of it while a ball is on its way; 7 of 9
        // gives 77.8, stored as 78.
        for (int i = 0; i < Passes.Length; i++)
            PassingPercentage[i] = Passes[i] == 0 ? 0 : (int)MathF.Round(SuccesfulPasses[i] * 100f / Passes[i]);
        passerTeamId = passerId = -1;
    }
}
