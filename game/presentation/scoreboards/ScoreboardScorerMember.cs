using Turf;

namespace Touchline;

/// <summary>A goal on the big board: who and when.</summary>
public sealed class ScoreboardScorerMember : Component, IStaticPoolMember<PlayerEntry>
{
    public InteractiveUIElement TargetElement = null!;
    public Label scorerNameText = null!, minuteText = null!;
    public Plate highlight = null!; // for the goal scored last

    /// <summary>It stands for a goal of this match, shown or not. The board sets it.</summary>
    public new bool IsActive { get; set; }
    public PlayerEntry? Member { get; private set; }

    public void MarkAsActive() => TargetElement.Appear();
    public void MarkAsDeactive() => TargetElement.Disappear();

    public Task SetMember(PlayerEntry? member)
    {
        Member = member;
        return Task.CompletedTask;
    }

    public void SetMinute(int minute)
    {
        minuteText.Text = $"{minute}'";
        scorerNameText.Literal = Member!.Name;
    }
}
