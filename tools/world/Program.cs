using System.Globalization;
using FootballWorld;

// Run from the top of the repository:
//   dotnet run --project tools/world            writes the tables that follow from tools/world/rules, checks all of them, shows the leagues
//   dotnet run --project tools/world -- check   only checks and shows
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
const string content = "content";
Turf.Content.Root = content;

var rules = new Rules("tools/world/rules");
var ratings = new Ratings(content);
var footballers = new Squads(rules, ratings).SignAll();
if (!args.Contains("check")) new Tables(content, rules, ratings, footballers).WriteAll();

int faults = new Checks(content).Run();
new Season(rules, ratings, footballers).Print();
Console.WriteLine(faults == 0 ? "\nAll tables are right." : $"\n{faults} faults, listed above.");
return faults == 0 ? 0 : 1;
