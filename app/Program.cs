namespace Touchline;

/// <summary>Reads the command line, picks the role and starts it.</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        Console.WriteLine($"Touchline, started with {arguments.Length} arguments.");
        return 0;
    }
}
