namespace Touchline;

/// <summary>The match as one footballer's behaviours see it this frame. His side keeps it up to date.</summary>
public sealed class StateOfPlay
{
    public PlayerBase Player = null!;
    public bool isInputControlled;
    public float time;
    public float deltaTime;
    public int fieldEndX;
    public int fieldEndY;
    public MatchStatus matchStatus;
    public TeamBehaviour teamBehaviour;
    public float offsideLine; // the one our attackers must respect
    public float ourOffsideLine;
    public Ball ball = null!;
    public GoalNet goalNet = null!;
    public GoalNet targetGoalNet = null!;
    public PlayerBase[] teammates = []; // he himself included
    public PlayerBase[] opponents = [];
}
