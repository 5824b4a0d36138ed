/*
 * Runs the walk-out before a match. Intro lines both sides up and starts the camera, which calls
 * IntroStartMove; from then on IntroUpdate moves the players frame by frame. Each player's
 * StepIntro goes from 0, on the way to the shared waypoint, through 1, on the way to his own
 * place, to 2, standing. Arrive counts those who stand in movedoneCount, and the full count brings
 * on the photo. StopIntroAndStartGame ends it all at any point.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// The walk-out: from the tunnel to the line-up, the team photo and the warm-up.
public sealed partial class MatchManager
{
    /// <summary>
    /// 22 is two sides of eleven. 44 is a marker and not a count: it shows that the photo has been
    /// ordered.
    /// </summary>
    const int Everybody = 22, PhotoTaken = 44; // values of movedoneCount
    const int SittingMen = 5; // in the photo
    static readonly float[] WarmUpOffsets = [0.1f, 0.2f, 0.4f, 0.6f, 0.8f]; // share of the clip

    public bool IntroStart, isStartGame;
    public float introTime;
    public int movedoneCount, CamIntroIndex;

    /// <summary>Both sides wait in two files at the tunnel. Without an intro camera play starts at once.</summary>
    void Intro()
    {
        SetTimeScale(1);
        Show(StadiumManager.Instance?.SkipIntroBtn, false);
        if (CupType == eCupType.PvpHomeAway) Neighbours.Recorder?.ShowControls(false);
        LineUpInTunnel(GameTeam1, HomeGoToPoints);
        LineUpInTunnel(GameTeam2, AwayGoToPoints);
        // For a recording nothing is started here, because CreateMatchRecord calls
        // StopIntroAndStartGame itself.
        if (Neighbours.Cameras is { } cameras) cameras.PlayIntro();
        else if (DataManager.Instance?.CurrentMatch is not { isRecord: true }) After(0, StopIntroAndStartGame);
    }

    static void LineUpInTunnel(GameTeam team, SceneObject[] route)
    {
        for (int i = 0; i < team.GamePlayers.Length; i++)
        {
            var player = team.GamePlayers[i];
            player.StepIntro = 0;
            player.PlayerController.IsPhysicsEnabled = false;
            // Each player stands one unit behind the one before him along Z, so the fourth is 3
            // units back. Without a route he stays where he is.
            if (route.Length > 0) player.PlayerController.SetInstantPosition(route[0].Place.Position - new Vector3(0, 0, i));
        }
    }

    /// <summary>Called by the intro camera.</summary>
    public void IntroStartMove()
    {
        IntroStart = true;
        Show(StadiumManager.Instance?.SkipIntroBtn, true);
        foreach (var player in AllPlayers) player.PlayerController.Animator.ResetTrigger();
    }

    void IntroUpdate()
    {
        if (!IntroStart) return;
        // Real frame time, so the match's time scale doesn't stretch or stop this count.
        introTime += Clock.RealFrameTime;
        UpdateLogicReplay();
        MatchFlags = MatchStatus.Special;
        if (movedoneCount == Everybody)
        {
            // Changing the value at once keeps the next frame from finding 22 again and ordering a
            // second photo.
            movedoneCount = PhotoTaken;
            After(1, TakePhoto);
        }
        if (CamIntroIndex > 1 || movedoneCount == PhotoTaken) return;

        foreach (var player in GameTeam1.GamePlayers) WalkOut(player, HomeGoToPoints, HomeStandPoints, HomeLookPoints);
        foreach (var player in GameTeam2.GamePlayers) WalkOut(player, AwayGoToPoints, AwayStandPoints, AwayLookPoints);
        isStartGame = true;
    }

    /// <summary>
    /// Needs a route of at least two points, and as many look points as places, since only the
    /// index into places is checked.
    /// </summary>
    void WalkOut(PlayerBase player, SceneObject[] route, SceneObject[] places, SceneObject[] looks)
    {
        int index = player.MatchPlayer.Player.IndexTeam - 1;
        // The cast covers both ends with one test: an IndexTeam of 0 gives -1, which becomes a
        // huge unsigned number and is turned away like 12 with eleven places.
        if ((uint)index >= (uint)places.Length) return; // a substitute has no place in the line
        player.speedMoveBoost = 1;
        if (player.StepIntro == 2) player.LookTo(Clock.FrameTime, looks[index].Place.Position - player.Position, Vector3.Zero);
        if (player.StepIntro >= 2) return;

        var target = (player.StepIntro == 0 ? route[1] : places[index]).Place.Position;
        if (player.MoveTo(Clock.FrameTime, target, true, MovementType.Relax))
        {
            // Only arrival at his own place counts; reaching the waypoint at step 0 just moves him
            // on.
            if (player.StepIntro == 1) Arrive(player);
            player.StepIntro++;
        }
        player.PlayerController.ProcessMovementWalk(0, Clock.FrameTime);
    }

    void Arrive(PlayerBase player)
    {
        player.InstantStop();
        // At 21 the last step waits one second, and IntroUpdate adds another before the photo.
        if (movedoneCount == Everybody - 1) After(1, () => movedoneCount++); // the last one settles first
        else movedoneCount++;
    }

    void TakePhoto()
    {
        // A skip during the second before the photo has set IntroStart to false, and the photo is
        // then dropped.
        if (!IntroStart) return;
        Neighbours.Cameras?.NextCamIntro();
        PoseForPhoto(GameTeam1, HomeCapturePoint);
        PoseForPhoto(GameTeam2, AwayCapturePoint);
        CamIntroIndex++;
    }

    static void PoseForPhoto(GameTeam team, SceneObject[] places)
    {
        // The shorter of the two lists sets the limit, so players without a photo place stay as
        // they are.
        for (int i = 0; i < Math.Min(team.GamePlayers.Length, places.Length); i++)
        {
            var body = team.GamePlayers[i].PlayerController;
            // Indexes 0 to 4 sit and the rest stand, so the first five photo places are the
            // sitting ones.
            body.Animator.SetTrigger(i < SittingMen ? PlayerAnimatorVariable.sitcapture : PlayerAnimatorVariable.standcapture, false, false);
            body.SetInstantPosition(places[i].Place.Position);
        }
    }

    /// <summary>Everybody warms up on the spot.</summary>
    public void KhoiDongPlayers()
    {
        foreach (var player in AllPlayers)
        {
            // Whoever is warming up already goes on undisturbed, so a repeated call doesn't
            // restart his clip.
            if (player.IsAnim("khoidong1") || player.IsAnim("khoidong2") || player.IsAnim("khoidong3") || player.IsAnim("khoidong4")) continue;
            // Clip and starting point are both drawn for each player, so that the side doesn't
            // move in step.
            player.PlayerController.Animator.PlayAnim("khoidong" + Chance.Int(1, 5), Chance.Pick(WarmUpOffsets));
        }
    }

    /// <summary>Called by the intro camera's end or the skip button.</summary>
    public void StopIntroAndStartGame()
    {
        // Also holds back the team screen that CreateMatch has timed for two seconds after
        // creation.
        isStartGame = true;
        Show(cameraIntro, false);
        // Stops IntroUpdate and any photo still waiting, before the players are given their
        // warm-up and play starts.
        IntroStart = false;
        KhoiDongPlayers();
        delayStartMatch = 2000;
        Neighbours.Screens?.HideTeams();
        StartGame();
    }

    static void Show(SceneObject? o, bool show)
    {
        if (o.IsPresent()) o.IsOn = show;
    }
}
