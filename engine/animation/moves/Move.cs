using System.Globalization;

namespace Turf;

/// <summary>One move of the human figure as its file tells it: rows of numbers, each with the time at which they are reached.</summary>
sealed class Move
{
    public readonly string Name;
    public float Seconds, BlendIn = 0.12f, BlendOut = 0.25f;
    public bool Loops;
    public readonly List<string> Twins = [], AlsoCalled = [];
    public readonly List<(float Time, string Text)> Events = []; // a contact has no text

    public readonly Track Root = new(), Body = new(), Ball = new();
    public readonly Track Arms = new(), ArmsAreSet = new(); // 0 where they swing with the steps
    public readonly Side Right = new(), Left = new();
    public readonly List<(float From, float To, string Hand)> Holds = [];

    public readonly Dictionary<string, float> Gait = []; // only of walks and runs
    public readonly Track Steps = new();

    /// <summary>One leg: where its foot is, or its joint angles where it hangs free.</summary>
    public sealed class Side
    {
        public readonly Track Foot = new(), Leg = new(), IsFree = new();
        public readonly List<(float From, float To)> Stands = [];
    }

    /// <exception cref="InvalidDataException">Names the file and the line that can't be read.</exception>
    public Move(string name, string file, string text)
    {
        Name = name;
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            string[] words = line.Split('#')[0].Split([' ', '\t', '\r', '|'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try { Read(words[0], words[1..]); }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{file}({number}): \"{line.Trim()}\" can't be read", e);
            }
        }
        if (Gait.Count > 0)
        {
            Loops = true;
            Steps.Repeat(1, []);
            Ball.Repeat(1, []);
        }
        else if (Loops) CloseLoop();
        AddSteps(Right);
        AddSteps(Left);
    }

    void Read(string kind, string[] words)
    {
        switch (kind)
        {
            case "length": Seconds = Number(words[0]); return;
            case "loop": Loops = true; return;
            case "blend": (BlendIn, BlendOut) = (Number(words[0]), Number(words[1])); return;
            case "twin": Twins.AddRange(words); return;
            case "also": AlsoCalled.AddRange(words); return;
            case "gait": for (int i = 0; i < words.Length; i += 2) Gait[words[i]] = Number(words[i + 1]); return;
            case "contact": Events.Add((Number(words[0]), "")); return;
            case "event": Events.Add((Number(words[0]), words[1])); return;
        }

        string[] times = words[0].Split('-');
        float from = Number(times[0]), to = Number(times[^1]);
        if (kind == "hold") Holds.Add((from, to, words[1]));
        else if (kind == "arms" && words[1] == "free") ArmsAreSet.Add(from, 0);
        else
        {
            float[] values = words[1..].Select(Number).ToArray();
            AddRow(kind, from, values);
            if (to > from) AddRow(kind, to, values);
            if (kind is "footR" or "footL" && values.Length <= 3) SideOf(kind).Stands.Add((from, to));
        }
    }

    void AddRow(string kind, float time, float[] values)
    {
        switch (kind)
        {
            case "root": Root.Add(time, Fill(values, 3)); break;
            case "body": Body.Add(time, Fill(values, 11)); break;
            case "ball": Ball.Add(time, Fill(values, 3)); break;
            case "step": Steps.Add(time, Fill(values, 8)); break;
            case "arms":
                Arms.Add(time, Fill(values, 8));
                ArmsAreSet.Add(time, 1);
                break;
            case "footR" or "footL":
                SideOf(kind).Foot.Add(time, values.Length > 3 ? Fill(values, 5) : [values[0], 0, values[1], 0, values.ElementAtOrDefault(2)]);
                SideOf(kind).IsFree.Add(time, 0);
                break;
            case "legR" or "legL":
                SideOf(kind).Leg.Add(time, Fill(values, 5));
                SideOf(kind).IsFree.Add(time, 1);
                break;
            default: throw new FormatException($"What is \"{kind}\"?");
        }
    }

    Side SideOf(string kind) => kind[^1] == 'R' ? Right : Left;

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    static float[] Fill(float[] values, int length) => values.Concat(new float[length]).Take(length).ToArray();

    void CloseLoop()
    {
        float[] way = Root.Keys.Count > 0 ? [Root.Keys[^1].Values[0], 0, Root.Keys[^1].Values[1]] : [];
        foreach (var track in new[] { Body, Arms, ArmsAreSet }) track.Repeat(Seconds, []);
        Ball.Repeat(Seconds, way);
        foreach (var side in new[] { Right, Left })
        {
            side.Foot.Repeat(Seconds, way);
            side.Leg.Repeat(Seconds, []);
            side.IsFree.Repeat(Seconds, []);
            foreach (var (from, to) in side.Stands.ToArray()) side.Stands.AddRange([(from - Seconds, to - Seconds), (from + Seconds, to + Seconds)]);
        }
    }

    /// <summary>Between two places where it stands, a foot steps: the heel comes up, the foot swings low and lands flat.</summary>
    static void AddSteps(Side side)
    {
        side.Stands.Sort();
        foreach (var (left, landed) in side.Stands.Zip(side.Stands.Skip(1)))
        {
            if (side.Foot.Keys.Any(key => key.Time > left.To && key.Time < landed.From)) continue; // told by hand
            float[] a = side.Foot.At(left.To), b = side.Foot.At(landed.From);
            float time = landed.From - left.To, way = float.Hypot(b[0] - a[0], b[2] - a[2]), pace = way / time;
            if (way < 0.03f) continue;

            float lift = Math.Clamp(0.012f * pace * pace, 0.03f, 0.3f), heel = Math.Clamp(18 * pace, 8, 80);
            void Swing(float when, float part, float up, float pitch) => side.Foot.Add(left.To + time * when,
                float.Lerp(a[0], b[0], part), up, float.Lerp(a[2], b[2], part), pitch, float.Lerp(a[4], b[4], part));
            Swing(0.36f, 0.24f, lift, heel);
            Swing(0.80f, 0.86f, lift * 0.3f, -6);
        }
    }
}
