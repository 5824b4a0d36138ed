using System.Diagnostics;
using System.Globalization;
using Turf;

namespace Touchline;

// One forward scan that reads what it can and never rejects a text. Open containers wait on a stack of its
// own, so that no text can nest deeper than the program bears.
public sealed partial class VexJson
{
    static readonly Stopwatch _printWatch = new(); // shared by everything that works in steps
    const double _maxFrameTime = 0.008; // s of work per step

    /// <summary>Parses. The last character is <paramref name="endOffset"/>; containers below <paramref name="maxDepth"/> levels become baked texts or null.</summary>
    public VexJson(string json, int offset = 0, int endOffset = -1, int maxDepth = -1, bool storeExcessLevels = false)
    {
        if (Scan.Begin(json, offset, endOffset, this, maxDepth, storeExcessLevels) is { } scan) scan.Run();
    }

    public static VexJson Create(string json, int offset, int endOffset, int maxDepth, bool storeExcessLevels) => new(json, offset, endOffset, maxDepth, storeExcessLevels);

    /// <summary>The same in steps of about 8 ms: every result but the last is a pause.</summary>
    public static IEnumerable<VexJsonParseResult> CreateAsync(string jsonString, int offset = 0, int endOffset = -1, int maxDepth = -1, bool storeExcessLevels = false)
    {
        var root = new VexJson();
        _printWatch.Restart();
        if (Scan.Begin(jsonString, offset, endOffset, root, maxDepth, storeExcessLevels) is { } scan)
        {
            while (!scan.Run(static () => _printWatch.Elapsed.TotalSeconds > _maxFrameTime))
            {
                _printWatch.Reset();
                yield return new(scan.Container, scan.Offset, pause: true);
                _printWatch.Start();
            }
            offset = scan.Offset;
        }
        yield return new(root, offset, pause: false);
    }

    /// <summary>The container that is being read, and where its pending value and latest quoted text lie.</summary>
    sealed class Level(VexJson container, int start)
    {
        public readonly VexJson Container = container;
        public readonly int First = start;
        public int Start = start, LastValid = start, QuoteStart, QuoteEnd, BakeDepth;
        public bool OpenQuote;
    }

    sealed class Scan(string json, int offset, int endOffset, VexJson root, int maxDepth, bool storeExcessLevels)
    {
        readonly Stack<Level> _above = new();
        Level _level = new(root, offset);

        public int Offset { get; private set; } = offset;
        public VexJson Container => _level.Container;

        bool IsRoot => _above.Count == 0;
        bool IsAtLimit => maxDepth >= 0 && _above.Count >= maxDepth;

        /// <summary>Null when there is nothing to scan.</summary>
        public static Scan? Begin(string json, int offset, int endOffset, VexJson container, int maxDepth, bool storeExcessLevels)
        {
            ArgumentNullException.ThrowIfNull(json);
            if (maxDepth == 0)
            {
                if (storeExcessLevels) (container.Type, container.StringValue) = (ValueType.Baked, json);
                return null;
            }
            if (endOffset == -1) endOffset = json.Length - 1;
            if (json.Length == 0) return null;
            if (endOffset >= json.Length) throw new ArgumentException("Cannot parse if end offset is greater than or equal to string length", nameof(endOffset));
            if (endOffset < offset) throw new ArgumentException("Cannot parse if offset is greater than or equal to end offset", nameof(offset));
            return new(json, offset, endOffset, container, maxDepth, storeExcessLevels);
        }

        /// <summary>False when it was told to pause.</summary>
        public bool Run(Func<bool>? mustPause = null)
        {
            while (Offset <= endOffset)
            {
                if (mustPause?.Invoke() == true) return false;
                char c = json[Offset++];
                if (IsWhitespace(c)) continue;

                if (c == '\\') Offset++; // whatever follows is part of the text
                else if (c == '"') ParseQuote();
                else if (!_level.OpenQuote)
                {
                    if (c == ',') ParseComma();
                    else if (c == ':') ParseColon();
                    else if (c is '[' or '{') BeginContainer(c == '[' ? ValueType.Array : ValueType.Object);
                    else if (IsClosingCharacter(c) && !EndContainer()) return true;
                }
                _level.LastValid = Offset - 1;
            }
            return true;
        }

        void ParseQuote()
        {
            if (_level.OpenQuote) _level.QuoteEnd = Offset - 1;
            else _level.QuoteStart = Offset;
            _level.OpenQuote = !_level.OpenQuote;
        }

        void ParseComma()
        {
            if (_level.BakeDepth > 0) return;
            ParseFinalObjectIfNeeded();
            _level.Start = Offset;
        }

        void ParseColon()
        {
            if (_level.BakeDepth > 0) return;
            (_level.Container.Keys ??= []).Add(json[_level.QuoteStart.._level.QuoteEnd]);
            _level.Start = Offset;
        }

        void BeginContainer(ValueType type)
        {
            if (IsAtLimit)
            {
                _level.BakeDepth++;
                return;
            }
            var child = IsRoot ? _level.Container : new VexJson();
            if (!IsRoot) _level.Container.SafeAddChild(child);
            child.Type = type;
            _above.Push(_level);
            _level = new(child, Offset);
        }

        /// <summary>Either bracket closes whatever is open. False at the end of the whole text.</summary>
        bool EndContainer()
        {
            if (IsAtLimit && --_level.BakeDepth >= 0)
            {
                if (_level.BakeDepth == 0) _level.Container.SafeAddChild(storeExcessLevels ? CreateBakedObject(json[_level.Start..Offset]) : new());
                return true;
            }
            ParseFinalObjectIfNeeded();
            if (IsRoot) return false;
            _level = _above.Pop();
            return true;
        }

        /// <summary>The value before a comma or closing bracket, unless it was a container.</summary>
        void ParseFinalObjectIfNeeded()
        {
            if (IsClosingCharacter(json[Math.Min(_level.LastValid, endOffset)])) return;
            int start = _level.Start;
            while (start <= _level.LastValid && IsWhitespace(json[start])) start++;
            if (start > _level.LastValid && _level.Start == _level.First) return; // nothing but space between the brackets
            _level.Container.SafeAddChild(ParseValue(json[start..Math.Max(start, _level.LastValid + 1)]));
        }

        static VexJson ParseValue(string text) => text switch
        {
            ['"', .. var rest] => new(ValueType.String) { StringValue = UnEscapeString(rest.Length > 0 ? rest[..^1] : "") },
            ['I', ..] => new(double.PositiveInfinity),
            ['N', ..] => new(double.NaN),
            ['-', 'I', ..] => new(double.NegativeInfinity),
            ['f', ..] => new(false),
            ['t', ..] => new(true),
            ['n', ..] => new(),
            _ => ParseNumber(text)
        };

        static VexJson ParseNumber(string text)
        {
            if (text.Contains('.'))
            {
                if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value)) return new(value);
            }
            else if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value)) return new(value);
            else if (text.AsSpan().TrimStart("+-") is { Length: > 0 } digits && !digits.ContainsAnyExceptInRange('0', '9'))
                return new(text[0] == '-' ? double.NegativeInfinity : double.PositiveInfinity);

            Log.Warn($"Improper JSON formatting:{text}");
            return new();
        }

        // The exact counterpart of what the printer escapes: no \\, \/ or \u.
        static string UnEscapeString(string text) => !text.Contains('\\') ? text : text
            .Replace("\\\"", "\"").Replace("\\b", "\b").Replace("\\f", "\f").Replace("\\n", "\n").Replace("\\r", "\r").Replace("\\t", "\t");

        static bool IsClosingCharacter(char c) => c is ']' or '}';

        static bool IsWhitespace(char c) => c is ' ' or '\r' or '\n' or '\t' or '\uFEFF';
    }
}

/// <summary>Where a step-wise parse stands.</summary>
public readonly record struct VexJsonParseResult
{
    public readonly VexJson result;
    public readonly int offset;

    /// <summary>Stopped for time, not at the end.</summary>
    public readonly bool pause;

    public VexJsonParseResult(VexJson result, int offset, bool pause) => (this.result, this.offset, this.pause) = (result, offset, pause);
}
