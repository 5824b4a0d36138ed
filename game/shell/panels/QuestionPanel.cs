/*
 * Holds one pending action at a time: Ask stores it and shows the panel, Ok hides the panel before
 * running it, and Cancel drops it.
 */
using Turf;

namespace Touchline;

/// <summary>Asks before something that can't be taken back.</summary>
public sealed class QuestionPanel : Panel
{
    public Label questionText = null!;

    Action? _ok;

    public void Ask(string text, Action ok)
    {
        _ok = ok;
        questionText.Text = text.Trim();
        Appear();
    }

    public void Ok()
    {
        // Taken out before it runs, so an action that calls Ask again keeps its new question.
        var answer = _ok;
        _ok = null;
        Disappear();
        answer?.Invoke();
    }

    public void Cancel()
    {
        _ok = null;
        Disappear();
    }
}
