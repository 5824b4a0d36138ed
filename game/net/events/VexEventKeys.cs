/*
 * Holds the event names for a channel such as Vex.Events as strings built from the field names.
 * Senders and listeners that use these fields can't disagree on spelling, and renaming a field
 * changes its text for both.
 */
using System.Runtime.CompilerServices;

namespace Touchline;

/// <summary>Names of what screens tell each other.</summary>
public static class VexEventKeys
{
    public static readonly string goToZone = Key(), leaveRoom = Key();
    public static readonly string showLoadingInfo = Key(), hideLoadingInfo = Key();
    /// <summary>
    /// Here the text differs from the field: showOkDialogBox becomes "vex.showOkDialog". Code that
    /// writes such a name as a literal has to use the short form.
    /// </summary>
    public static readonly string showOkDialogBox = Key(), hideOkDialogBox = Key();
    public static readonly string showPickUsernameView = Key(), hidePickUsernameView = Key();
    public static readonly string showYesNoDialogBox = Key(), hideYesNoDialogBox = Key();
    public static readonly string showPasswordDialogBox = Key(), hidePasswordDialogBox = Key();
    public static readonly string showSignUpView = Key(), hideSignUpView = Key(), showSignInView = Key(), hideSignInView = Key();
    public static readonly string showGamesListView = Key(), hideGamesListView = Key(), showPlayersListView = Key(), hidePlayersListView = Key();
    public static readonly string showCreateLobbyView = Key(), hideCreateLobbyView = Key(), showJoinLobbyView = Key(), hideJoinLobbyView = Key();
    public static readonly string showLobbyListView = Key(), hideLobbyListView = Key();
    public static readonly string showEmailConfirmationView = Key(), hideEmailConfirmationView = Key();
    public static readonly string showPasswordResetCodeView = Key(), hidePasswordResetCodeView = Key(), showPasswordResetView = Key(), hidePasswordResetView = Key();
    public static readonly string showCreateNewRoomView = Key(), hideCreateNewRoomView = Key();
    /// <summary>
    /// These have no show and hide pair, but their texts are built the same way: gameOver is
    /// "vex.gameOver".
    /// </summary>
    public static readonly string playerStartedGame = Key(), playerFinishedGame = Key(), gameStarted = Key(), gameOver = Key(), startMatch = Key(), createMatch = Key();
    public static readonly string setSignInDefaultCredentials = Key(), setSignUpDefaultCredentials = Key();
    public static readonly string showCreateTeamView = Key(), hideCreateTeamnView = Key();
    public static readonly string autologin = Key(), disconnect = Key();

    /// <summary>
    /// The compiler supplies the field's name, so calls leave the argument out. Replace is
    /// case-sensitive and leaves names without "DialogBox" as they are, apart from the prefix.
    /// </summary>
    static string Key([CallerMemberName] string name = "") => "vex." + name.Replace("DialogBox", "Dialog");
}
