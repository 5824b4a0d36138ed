/*
 * Adds to a profile its user, the user's connection and the state by which ProfilesModule times
 * saving, sending and unloading. A change runs the base handler first, so listeners of
 * OnModifiedInServerEvent find the property already filed for sending.
 */
namespace Touchline;

/// <summary>A user's profile on a server: the master's own, or a room server's copy.</summary>
public class ObservableServerProfile(string userId, IPeer? clientPeer) : ObservableProfile
{
    public ObservableServerProfile(string userId) : this(userId, null) { }

    public string UserId { get; } = userId;
    public IPeer? ClientPeer { get; set; } = clientPeer;

    // Only on the master server
    public ThrottleDispatcher? SaveThrottleDispatcher { get; set; }
    public DebounceDispatcher? SendDebounceDispatcher { get; set; }
    public DebounceDispatcher? UnloadDebounceDispatcher { get; set; }
    internal DebounceDispatcher? LastSaveDispatcher { get; set; }
    /// <summary>
    /// Shared by all sign-ins that find this profile listed, so that none goes on before loading
    /// ends.
    /// </summary>
    internal Task Restored = Task.CompletedTask;
    /// <summary>
    /// SavedChanges takes the value that Changes had when the last successful save began; equal
    /// numbers mean nothing is left to save.
    /// </summary>
    internal int Changes, SavedChanges; // counted
    internal readonly SemaphoreSlim Saving = new(1);

    public event Action<ObservableServerProfile>? OnModifiedInServerEvent;
    public event Action<ObservableServerProfile>? OnDisposedEvent;

    protected override void OnDirtyPropertyEventHandler(IObservableProperty property)
    {
        base.OnDirtyPropertyEventHandler(property);
        OnModifiedInServerEvent?.Invoke(this);
    }

    protected override void Dispose(bool disposing)
    {
        if (!isDisposed && disposing)
        {
            // Listeners are told while the profile still holds its updates; a second Dispose tells
            // nobody.
            OnDisposedEvent?.Invoke(this);
            OnModifiedInServerEvent = null;
            OnDisposedEvent = null;
            ClearUpdates();
        }
        isDisposed = true;
    }
}
