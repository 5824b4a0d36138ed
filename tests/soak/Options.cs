/*
 * Holds the settings of a run and translates them both ways. Read turns the command line into an
 * Options object, or prints the help and returns null when it meets a word it doesn't know. For
 * turns the settings back into words, so that another process can play a share of the matches
 * under the same conditions. An option that changes play therefore has to be added in Read, in the
 * help and in For.
 */
using System.Globalization;

namespace Touchline.Soak;

/// <summary>What the command line asks for.</summary>
sealed class Options
{
    /// <summary>
    /// Match number i, counted from zero, is played with Seed + i. A FrameRate of 50 makes each
    /// frame 0.02 s of play.
    /// </summary>
    public int Matches = 1, Seed = 1, Processes = 1, FrameRate = 50;
    /// <summary>
    /// Null means not asked for: no file, no pictures, and For passes no such option on.
    /// </summary>
    public string? Json, Pictures, Home, Away, HomeFormation, AwayFormation, HomePreset, AwayPreset;
    /// <summary>
    /// Seconds between pictures; it has no effect without Pictures.
    /// </summary>
    public float Every = 5;
    public bool ExtraTime, ShootOut, Verbose, Events, Moves, Skills, User;

    const string Help = """
        soak --matches N --seed S [--json FILE] [--processes P]
             [--home CLUB] [--away CLUB]                       names in content/Database
             [--home-formation F] [--away-formation F]         such as _4_4_2
             [--home-preset T] [--away-preset T]               such as Offensive
             [--extra-time]                                    played to a winner
             [--shoot-out]                                     straight to the penalties
             [--frame-rate 50] [--verbose] [--events]
             [--skills]                                        both sides have three team skills, as users' clubs do
             [--moves]                                         clips played, sliding feet, balls met in the air
             [--user]                                          a scripted user plays the home side; what comes of his orders
             [--pictures FOLDER] [--every 5]                   the pitch from above, every so many seconds
        """;

    public static Options? Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            // Moves the loop's own i on, so that the value isn't taken for an option afterwards.
            // When "--seed" is the last word, i reaches args.Length and args[i - 1] still names
            // the option in the message.
            string Next() => ++i < args.Length ? args[i] : throw new ArgumentException($"{args[i - 1]} needs a value");
            // Parsed the same on every machine, whatever its language; text that isn't a number
            // throws.
            int Number() => int.Parse(Next(), CultureInfo.InvariantCulture);
            switch (args[i])
            {
                case "--matches": options.Matches = Number(); break;
                case "--seed": options.Seed = Number(); break;
                case "--processes": options.Processes = Number(); break;
                case "--frame-rate": options.FrameRate = Number(); break;
                case "--pictures": options.Pictures = Next(); break;
                case "--every": options.Every = float.Parse(Next(), CultureInfo.InvariantCulture); break;
                case "--json": options.Json = Next(); break;
                case "--home": options.Home = Next(); break;
                case "--away": options.Away = Next(); break;
                case "--home-formation": options.HomeFormation = Next(); break;
                case "--away-formation": options.AwayFormation = Next(); break;
                case "--home-preset": options.HomePreset = Next(); break;
                case "--away-preset": options.AwayPreset = Next(); break;
                case "--extra-time": options.ExtraTime = true; break;
                // A shoot-out follows extra time, so it switches that on too, and For needs to
                // send only one of the two words.
                case "--shoot-out": options.ShootOut = options.ExtraTime = true; break;
                case "--events": options.Events = true; break;
                case "--skills": options.Skills = true; break;
                case "--moves": options.Moves = true; break;
                case "--user": options.User = true; break;
                case "--verbose": options.Verbose = true; break;
                // Any unknown word ends the reading, even after valid ones.
                default:
                    Console.WriteLine(Help);
                    return null;
            }
        }
        return options;
    }

    /// <summary>The same options for another process.</summary>
    public IEnumerable<string> For(int matches, int seed, string json)
    {
        // The caller picks the share of matches, the first seed and the file. --processes is left
        // out, so the child keeps the default of one and plays its matches itself. Pictures,
        // events, moves and verbose output aren't passed on either.
        foreach (string word in (string[])["--matches", $"{matches}", "--seed", $"{seed}", "--json", json, "--frame-rate", $"{FrameRate}"]) yield return word;
        foreach (var (name, value) in ((string, string?)[])[("--home", Home), ("--away", Away), ("--home-formation", HomeFormation), ("--away-formation", AwayFormation), ("--home-preset", HomePreset), ("--away-preset", AwayPreset)])
            if (value != null)
            {
                // Name and value go out as separate words, as Next expects them.
                yield return name;
                yield return value;
            }
        if (User) yield return "--user";
        if (Skills) yield return "--skills";
        if (ShootOut) yield return "--shoot-out";
        else if (ExtraTime) yield return "--extra-time";
    }
}
