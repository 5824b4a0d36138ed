/*
 * Loads users' profiles from the master server and sends back what the room changes in them.
 * FillInProfileValues requests a profile and then listens to it; a change puts it into
 * modifiedProfilesList, and KeepSendingUpdates sends that set in one message per interval. The
 * collections have no locks, hence the main thread.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Profiles as a room server changes them. On the main thread.</summary>
public partial class VexProfilesServer(IClientSocket connection) : VexBaseClient(connection)
{
    readonly Dictionary<string, ObservableServerProfile> profilesList = [];
    /// <summary>
    /// As a set it holds a profile once, however often it changes between two sends.
    /// </summary>
    readonly HashSet<ObservableServerProfile> modifiedProfilesList = [];
    /// <summary>
    /// Null until the first change, and set from then on, since the loop has no end.
    /// </summary>
    Routine? sendUpdatesCoroutine;

    public float ProfileUpdatesInterval = 0.1f; // s

    public void FillProfileValues(ObservableServerProfile profile, SuccessCallback callback) => FillInProfileValues(profile, callback, Connection);

    /// <summary>From then on the master server learns of every change.</summary>
    public void FillInProfileValues(ObservableServerProfile profile, SuccessCallback callback, IClientSocket connection)
    {
        if (!connection.IsConnected)
        {
            callback(false, "Not connected");
            return;
        }
        connection.SendMessage(VexOpCodes.ServerFillInProfileValues, profile.UserId, (status, answer) =>
        {
            if (status != ResponseStatus.Success)
            {
                callback(false, answer?.AsString("Unknown error") ?? "Unknown error");
                return;
            }
            profile.FromBytes(answer!.AsBytes());
            // Clears what the loading itself may have marked as changed, before anyone listens, so
            // that the master server's own values aren't sent back to it.
            profile.ClearUpdates();
            profilesList[profile.UserId] = profile;
            profile.OnModifiedInServerEvent += changed => OnProfileModified(changed, connection);
            profile.OnDisposedEvent += OnProfileDisposed;
            callback(true, "");
        });
    }

    void OnProfileModified(ObservableServerProfile profile, IClientSocket connection)
    {
        modifiedProfilesList.Add(profile);
        // Only the first change starts the loop; later ones just wait in the set.
        sendUpdatesCoroutine ??= SafeCoroutine.PermanentRunner.Run(KeepSendingUpdates(connection));
    }

    void OnProfileDisposed(ObservableServerProfile profile)
    {
        profile.OnDisposedEvent -= OnProfileDisposed;
        profilesList.Remove(profile.UserId);
    }

    IEnumerator KeepSendingUpdates(IClientSocket connection)
    {
        while (true)
        {
            // The interval is read anew each round, so a new value counts from the next wait.
            yield return Wait.Real(ProfileUpdatesInterval);
            if (modifiedProfilesList.Count == 0 || !connection.IsConnected) continue; // changes wait for the master server
            connection.SendMessage(VexOpCodes.ServerUpdateProfileValues, SerializationExtensions.Written(writer =>
            {
                // The layout is the count, then for each profile its user ID, the length of its
                // updates and the updates. The reader depends on this order.
                writer.Write(modifiedProfilesList.Count);
                foreach (var profile in modifiedProfilesList)
                {
                    byte[] updates = profile.GetUpdates();
                    writer.Write(profile.UserId);
                    writer.Write(updates.Length);
                    writer.Write(updates);
                    profile.ClearUpdates();
                }
            }));
            modifiedProfilesList.Clear();
        }
    }
}
