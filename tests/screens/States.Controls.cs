using System.Numerics;

namespace Touchline.Screens;

// What a user sees while he plays: views, choices, set pieces, his drawings on the pitch.
static partial class States
{
    static readonly (string Name, Action BringAbout)[] UserStates =
    [
        ("play-tele", () => UserPlays.See("Tele")),
        ("play-broadcast", () => UserPlays.See("Broadcast")),
        ("play-stadium", () => UserPlays.See("Stadium")),
        ("play-high", () => UserPlays.See("StadiumHigh")),
        ("play-speed", () => { UserPlays.See("Tele", 3); Speed(); }),
        ("play-choice", () => { UserPlays.Start(); UserPlays.Until(() => Clock.Scale == 0); UserPlays.Play(1); }),
        ("walk-out", () => { UserPlays.Start(skipIntro: false); UserPlays.Play(16); }),
        ("team-photo", () => { UserPlays.Start(skipIntro: false); UserPlays.Until(() => UserPlays.Match.CamIntroIndex > 0, 40); UserPlays.Play(1); }),
    ];
}
