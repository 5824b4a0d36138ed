using System.Numerics;
using Turf;

namespace Touchline;

// What ties a match to the user's club and to the recorder.
public sealed partial class MatchManager
{
    static bool IsUsers(TeamEntry team) =>
        !string.IsNullOrEmpty(team.userID) && team.userID == DataManager.Instance?.userData.accountInfoPacket?.Id;

    static bool IsUsers(GameTeam team) => team.Team != null && IsUsers(team.Team.Team);

    /// <summary>The user's side, or team 1 when neither is his. None on a gameplay server.</summary>
    public GameTeam? GetMYTeam() => IsGameplayServer ? null : IsUsers(GameTeam1) || !IsUsers(GameTeam2) ? GameTeam1 : GameTeam2;

    /// <summary>The user's side or none.</summary>
    public GameTeam? GetMYTeamAuto() => IsGameplayServer ? null : IsUsers(GameTeam1) ? GameTeam1 : IsUsers(GameTeam2) ? GameTeam2 : null;

    public bool isMyPlaying() => IsUsers(GameTeam1) || IsUsers(GameTeam2);

    /// <summary>Who is credited with a goal of that side. An own goal goes to the nearest opponent.</summary>
    public PlayerBase? GoalScorer(int scorerTeamId)
    {
        if ((ball.HolderPlayer ?? ball.LastHolder) is { } holder && holder.GameTeam.TeamId == scorerTeamId) return Living(holder);
        if (ball.LastTouchedPlayer is { } toucher && toucher.GameTeam.TeamId == scorerTeamId) return toucher;
        return (scorerTeamId == GameTeam1.TeamId ? GameTeam1 : GameTeam2).NearestTo(ball.Place.Position);
    }

    /// <summary>The ball remembers its last holder as a copy; this is the man himself.</summary>
    static PlayerBase Living(PlayerBase copy)
    {
        foreach (var player in copy.GameTeam.GamePlayers)
            if (player.PlayerController == copy.PlayerController) return player;
        return copy;
    }

    /// <summary>At the start of play each starter's contract loses a match.</summary>
    public void UpdateMatchToData()
    {
        if (DataManager.Instance is not { myClub: { } club } data) return;
        if (UsersTeamForClub() is { } team)
            foreach (var entry in team.Players)
                if (club.Players.Find(player => player.GuidID == entry?.playerData?.GuidID) is { MatchAgain: > 0 } player) player.MatchAgain--;
        data.isDataChange = true;
    }

    /// <summary>After the match the goals go into the club's records.</summary>
    public void UpdateFitnessToData()
    {
        if (DataManager.Instance is not { myClub: { } club } || UsersTeamForClub() is not { } team) return;
        foreach (var entry in team.Players.Concat(team.SubPlayers))
        {
            if (entry?.playerData is not { } record) continue;
            var player = club.Players.Concat(club.SubPlayers).FirstOrDefault(player => player.GuidID == record.GuidID);
            if (player != null) player.Goals = record.Goals;
        }
    }

    TeamEntry? UsersTeamForClub() => IsUsers(GameTeam2) ? GameTeam2.Team.Team : IsUsers(GameTeam1) ? GameTeam1.Team.Team : null;

    /// <summary>A replay has begun or ended.</summary>
    void StartRelayEvent(bool _isReplay)
    {
        isReplay = _isReplay;
        if (_isReplay) Neighbours.Cameras?.SetCameraReplay();
        else Neighbours.Cameras?.ResetToCamSel();
        ball.Object.IsOn = !_isReplay;
        Neighbours.Cameras?.HideGoalCamera();
        foreach (var camera in StadiumManager.Instance?.CameraGoals ?? []) camera.IsOn = false;
        if (!_isReplay && !isPenaltyMode) After(1, () => Neighbours.Recorder?.ResumeRecord());
    }

    /// <summary>Upkeep of the view in play, replays and the intro.</summary>
    public void UpdateLogicReplay()
    {
        foreach (var player in AllPlayers)
        {
            player.PlayerController.UpdateShahow();
            if (isReplay) player.PlayerController.UI?.ShowName(false);
        }
        foreach (var referee in Referees ?? [])
        {
            referee.PlayerController.UpdateShahow();
            referee.PlayerController.ShowShadow(referee.PlayerController.EngineObject.IsOnInTree);
        }
    }
}
