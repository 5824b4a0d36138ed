/*
 * Turns a VexJson tree into JSON text without recursion, in one go or in timed steps. A Printer
 * alternates Begin, which writes one node and pushes it if it is a container, with NextValue,
 * which moves on to the following child and closes containers that have run out. Its whole
 * position lies in its stack and the pending node, so Run can return midway and later go on from
 * there. The stepwise methods work only while the caller enumerates them, and they share one
 * static stopwatch.
 */
using System.Globalization;
using System.Text;

namespace Touchline;

// Containers under way wait on a stack of their own, as they do in the parser.
public sealed partial class VexJson
{
    const string _newline = "\r\n";

    /// <summary>Compact, or with a line for every field.</summary>
    public string Print(bool pretty = false)
    {
        var text = new StringBuilder();
        Print(text, pretty);
        return text.ToString();
    }

    public void Print(StringBuilder builder, bool pretty = false) => new Printer(builder, pretty, this).Run();

    public override string ToString() => Print();
    public string ToString(bool pretty) => Print(pretty);

    /// <summary>Prints once; from then on this node is that text.</summary>
    public void Bake()
    {
        // Print finishes before either property is assigned, so it still sees the old type.
        // Afterwards GetField finds nothing here, though Values and Keys keep their contents.
        if (!IsBaked) (StringValue, Type) = (Print(), ValueType.Baked);
    }

    /// <summary>In steps of about 8 ms: null for a pause, at last the text.</summary>
    public IEnumerable<string?> PrintAsync(bool pretty = false)
    {
        var text = new StringBuilder();
        foreach (bool _ in PrintAsync(text, pretty)) yield return null;
        yield return text.ToString();
    }

    public IEnumerable<bool> PrintAsync(StringBuilder builder, bool pretty = false)
    {
        var printer = new Printer(builder, pretty, this);
        _printWatch.Restart();
        while (!printer.Run(static () => _printWatch.Elapsed.TotalSeconds > _maxFrameTime))
        {
            // The watch stands at zero while the caller has control, so time spent elsewhere
            // doesn't shorten the next step.
            _printWatch.Reset();
            yield return true;
            _printWatch.Start();
        }
    }

    public IEnumerable<object?> BakeAsync()
    {
        if (IsBaked) yield break;
        var text = new StringBuilder();
        // The node changes only after the last step; if the caller stops enumerating early, it
        // stays as it was.
        foreach (bool _ in PrintAsync(text)) yield return null;
        (StringValue, Type) = (text.ToString(), ValueType.Baked);
    }

    sealed class Printer(StringBuilder text, bool pretty, VexJson root)
    {
        /// <summary>
        /// The position belongs to one visit, not to the node, so a node that sits in two
        /// containers is printed from its start both times.
        /// </summary>
        sealed class Container(VexJson node)
        {
            public readonly VexJson Node = node;
            public int Next;
            public bool IsEmpty = true;
        }

        readonly Stack<Container> _open = new();
        VexJson? _next = root;

        /// <summary>False when it was told to pause.</summary>
        public bool Run(Func<bool>? mustPause = null)
        {
            while (_next != null)
            {
                // Asked before each node, while _next still holds the unwritten one, so the next
                // Run neither skips nor repeats anything.
                if (mustPause?.Invoke() == true) return false;
                Begin(_next);
                _next = NextValue();
            }
            return true;
        }

        void Begin(VexJson node)
        {
            switch (node.Type)
            {
                case ValueType.String: text.Append('"').Append(EscapeString(node.StringValue!)).Append('"'); break;
                // Integers print from LongValue, because a double can't hold every long beyond
                // 2^53.
                case ValueType.Number: text.Append(node.IsInteger ? node.LongValue.ToString(CultureInfo.InvariantCulture) : Number(node.DoubleValue)); break;
                case ValueType.Bool: text.Append(node.BoolValue ? "true" : "false"); break;
                // Goes in verbatim, so pretty printing doesn't indent the inside of a baked node.
                case ValueType.Baked: text.Append(node.StringValue); break;
                case ValueType.Object or ValueType.Array:
                    text.Append(node.IsObject ? '{' : '[');
                    _open.Push(new(node));
                    break;
                default: text.Append("null"); break;
            }
        }

        /// <summary>Closes what is finished on the way; null at the end.</summary>
        VexJson? NextValue()
        {
            while (_open.TryPeek(out var container))
            {
                var node = container.Node;
                while (container.Next < node.Count && node.Values![container.Next] == null) container.Next++;
                // Null references were skipped just above, so a list of 1, null, 2 prints as
                // [1,2]. A node whose type is Null is a real child and prints as null.
                int at = container.Next++;
                // An object also ends at the first value that has no key at its position.
                if (at < node.Count && (node.IsArray || at < (node.Keys?.Count ?? 0)))
                {
                    if (!container.IsEmpty) text.Append(',');
                    container.IsEmpty = false;
                    NewLine(_open.Count);
                    if (node.IsObject) text.Append('"').Append(node.Keys![at]).Append("\":");
                    return node.Values![at];
                }
                // A container that printed no child closes on the line it was opened on, as {} or
                // [].
                if (!container.IsEmpty) NewLine(_open.Count - 1);
                text.Append(node.IsObject ? '}' : ']');
                _open.Pop();
            }
            return null;
        }

        void NewLine(int tabs)
        {
            if (pretty) text.Append(_newline).Append('\t', tabs);
        }

        static string Number(double value)
        {
            if (double.IsInfinity(value)) return value > 0 ? "Infinity" : "-Infinity";
            // Fifteen digits keep 0.1 short. The float 0.1 widened to double gives
            // 0.100000001490116, which reads back as another number, so it is printed with 17
            // digits as 0.10000000149011612.
            string rounded = value.ToString("G15", CultureInfo.InvariantCulture);
            return double.Parse(rounded, CultureInfo.InvariantCulture) == value ? rounded : value.ToString("G17", CultureInfo.InvariantCulture);
        }

        // Backslashes stay as they are: peers read texts back with the same few escapes.
        static string EscapeString(string text) => text
            .Replace("\b", "\\b").Replace("\f", "\\f").Replace("\n", "\\n").Replace("\r", "\\r").Replace("\t", "\\t").Replace("\"", "\\\"");
    }
}
