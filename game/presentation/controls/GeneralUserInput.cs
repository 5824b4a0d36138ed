using Turf;

namespace Touchline;

/// <summary>What a user can always do in a match: pause it.</summary>
public sealed class GeneralUserInput : InputListener
{
    public GeneralUserInput(string actionMap, int playerIndex) : base(actionMap, playerIndex) => RegisterAction("Pause", PauseInput);

    static bool PauseInput(ActionEvent context)
    {
        MatchPause.Pause();
        return true;
    }
}
