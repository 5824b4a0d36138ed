/*
 * Carries on only when it is already active, and fixes the end of the run on its first frame.
 * Later frames aim anew until the time is up, he becomes a chaser, his side stops attacking or
 * MoveTo reports that he is there; Reset then clears the state.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>After his pass he runs on towards goal for some seconds, ready for the return.</summary>
public sealed class PassAndRunBehaviour : BallChasingBehaviour
{
    const float FirstStep = 5;

    static readonly KeyedCurve timeCurveByBallProgress = new(new(0, 4), new(0.5f, 7), new(1, 10)); // s

    bool isActivated;
    float runUntil; // game time

    public override bool Behave(bool isAlreadyActive)
    {
        if (!isAlreadyActive || !ShouldIAttackWhenNotHoldingTheBall()) return Reset();
        if (this.IsBallAtMyFeet()) return false;

        if (!isActivated)
        {
            isActivated = ForceBehaviour = true;
            runUntil = time + timeCurveByBallProgress.At(Player.GameTeam.BallProgress);
        }
        if (runUntil < time || AmITheChaser().Result != BallChasingResult.None) return Reset();
        // No Reset here: the clock of the run goes on while he is offside.
        if (Player.m_isInOffside) return false;

        Player.CurrentAct = Acts.PassAndRun;
        float join = FieldUtils.Clamp01(EngineSettings.Current.RunningForwardCurves[(int)RunForwardWithBallBehaviour.ForwardCurve.MostlyStraight].At(Player.PlayerFieldProgress));
        var target = Vector3.Lerp(Player.Position + goalNet.Direction * FirstStep, targetGoalNet.Position, join);
        Player.AvoidMarkers(teammates, ref target, 3);
        KeepInField(ref target);
        return !Player.MoveTo(deltaTime, target, true, MovementType.BestHeCanDo) || Reset();
    }

    /// <summary>
    /// Returns the false it assigns, so Behave can clear the state and give way in one step.
    /// </summary>
    public bool Reset() => ForceBehaviour = isActivated = false;
}
