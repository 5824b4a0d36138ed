namespace Touchline;

/// <summary>Whoever leads a side from the bench.</summary>
public interface IManager
{
    void Run();
}

/// <summary>The user leads his side himself.</summary>
public sealed class UserManager : IManager
{
    public void Run() { }
}
