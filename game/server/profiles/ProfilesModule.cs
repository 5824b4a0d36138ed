/*
 * At sign-in LoadAsync lists the user's profile, restores it from the database and then attaches
 * it to the connection, where the client's request for a full copy waits for it. Later changes,
 * including those that room servers send, raise OnModifiedInServerEvent, which starts a save and,
 * for a connected client, a send. When the connection closes, a delayed unload saves the profile
 * and takes it off the list. The lock on profilesList settles races between sign-in and unload,
 * the lock on a profile keeps applying, packing and clearing updates apart, and its semaphore lets
 * one save run at a time.
 */
using System.Collections.Concurrent;
using Turf;

namespace Touchline;

/// <summary>Builds a user's profile with all its properties. Clients and room servers must build the same.</summary>
public delegate ObservableServerProfile ObservableProfileFactoryDelegate(string userId, IPeer? clientPeer);

/// <summary>On a client's connection from the moment its profile is ready.</summary>
public sealed class ProfilePeerExtension(ObservableServerProfile profile, IPeer peer) : IPeerExtension
{
    public string UserId { get; } = profile.UserId;
    public ObservableServerProfile Profile => profile;
    public IPeer Peer => peer;
}

/// <summary>Owns the profiles of users who are here: loads and saves them, and keeps clients and room servers in step.</summary>
public class ProfilesModule : BaseServerModule
{
    /// <summary>
    /// Longest wait in Quitting; a save that takes longer is not waited for.
    /// </summary>
    static readonly TimeSpan LastSavesLimit = TimeSpan.FromSeconds(5);

    public bool useAuthModule = true;
    public float unloadProfileAfter = 20; // s without the user
    public float saveProfileDebounceTime = 1; // s between saves of one profile
    public float clientUpdateDebounceTime = 0.1f; // s without a change before the client is told
    public int editProfilePermissionLevel = 1;
    public bool ignoreProfileMissmatchError;
    public DatabaseAccessorFactory? databaseAccessorFactory;
    public float timeToWaitProfile = 10000; // ms

    AuthModule? authModule;
    IProfilesDatabaseAccessor? profileDatabaseAccessor;
    /// <summary>
    /// By user id. A user who returns before the unload gets the same object again, with changes
    /// that may not be saved yet.
    /// </summary>
    readonly ConcurrentDictionary<string, ObservableServerProfile> profilesList = [];

    public ObservableProfileFactoryDelegate? ProfileFactory { get; set; }
    public IEnumerable<ObservableServerProfile> Profiles => profilesList.Values;

    public bool IgnoreProfileMissmatchError
    {
        get => ignoreProfileMissmatchError;
        set => ignoreProfileMissmatchError = value;
    }

    protected override void Created()
    {
        base.Created();
        AddOptionalDependency<AuthModule>();
    }

    public override void Initialize(IServer server)
    {
        databaseAccessorFactory?.CreateAccessors();
        profileDatabaseAccessor = Vex.Server.DbAccessors.GetAccessor<IProfilesDatabaseAccessor>();
        if (profileDatabaseAccessor == null)
        {
            logger.Fatal("Profiles database implementation was not found in " + GetType().Name);
            // Leaves before the handlers are registered, so without a database the module answers
            // no profile messages.
            return;
        }
        authModule = server.GetModule<AuthModule>();
        // With useAuthModule off nothing here starts loading; a derived class can do it by calling
        // OnUserLoggedInEventHandler.
        if (useAuthModule && authModule != null) authModule.OnUserLoggedInEvent += OnUserLoggedInEventHandler;
        else if (useAuthModule) logger.Error($"{GetType().Name} was set to use AuthModule, but AuthModule was not found");

        server.RegisterMessageHandler(VexOpCodes.ServerFillInProfileValues, GameServerProfileRequestHandler);
        server.RegisterMessageHandler(VexOpCodes.ServerUpdateProfileValues, ServerUpdateProfileValuesHandler);
        server.RegisterMessageHandler(VexOpCodes.ClientFillInProfileValues, ClientFillInProfileValuesHandler);
    }

    public ObservableServerProfile? GetProfileByUserId(string userId) => profilesList.GetValueOrDefault(userId);
    /// <summary>
    /// Null when nobody is signed in on the connection, and also when the user's profile isn't
    /// listed.
    /// </summary>
    public ObservableServerProfile? GetProfileByPeer(IPeer peer) => peer.GetExtension<IUserPeerExtension>() is { } user ? GetProfileByUserId(user.UserId) : null;

    /// <summary>
    /// Without a factory, or when it returns null, the profile has no properties, and updates sent
    /// to it are skipped.
    /// </summary>
    protected virtual ObservableServerProfile CreateProfile(string userId, IPeer? clientPeer) => ProfileFactory?.Invoke(userId, clientPeer) ?? new(userId, clientPeer);

    /// <summary>
    /// A connection without the extension gives null, and comparing null with a number is false, so
    /// it is refused. With the level at 1, a peer of level 1 passes and one of level 0 doesn't.
    /// </summary>
    protected virtual bool HasPermissionToEditProfiles(IPeer peer) => peer.GetExtension<SecurityInfoPeerExtension>()?.PermissionLevel >= editProfilePermissionLevel;

    protected virtual void OnUserLoggedInEventHandler(IUserPeerExtension user) => Log.Watch(LoadAsync(user.UserId, user.Peer!), $"Loading the profile of user {user.UserId}");

    async Task LoadAsync(string userId, IPeer peer)
    {
        peer.OnConnectionCloseEvent += OnPeerPlayerDisconnectedEventHandler;
        ObservableServerProfile profile;
        lock (profilesList)
        {
            // Under the lock two sign-ins of one user can't both create a profile, and
            // UnloadProfile can't drop one that a returning user is just taking over.
            if (!profilesList.TryGetValue(userId, out profile!))
            {
                profile = CreateProfile(userId, peer);
                profile.SaveThrottleDispatcher = new(Milliseconds(saveProfileDebounceTime));
                profile.LastSaveDispatcher = new(Milliseconds(saveProfileDebounceTime));
                profile.SendDebounceDispatcher = new(Milliseconds(clientUpdateDebounceTime));
                profile.UnloadDebounceDispatcher = new(Milliseconds(unloadProfileAfter));
                profile.Restored = RestoreAsync(profile);
                profilesList[userId] = profile;
            }
            profile.ClientPeer = peer;
        }
        // A sign-in that found the profile listed waits for the same task. If restoring failed
        // this throws, and the connection gets no extension.
        await profile.Restored;
        // Restoring can mark properties as changed. The client asks for the whole profile anyway,
        // so these marks needn't be sent.
        lock (profile) profile.ClearUpdates();
        // ClientFillInProfileValuesHandler polls for this extension, so it may be added only once
        // the values are restored.
        peer.AddExtension(new ProfilePeerExtension(profile, peer));
        // If the connection closed during loading, the close handler found no extension and
        // scheduled nothing, so the unload is scheduled here.
        if (!peer.IsConnected) OnPeerPlayerDisconnectedEventHandler(peer);
    }

    async Task RestoreAsync(ObservableServerProfile profile)
    {
        try
        {
            await profileDatabaseAccessor!.RestoreProfileAsync(profile);
            profile.OnModifiedInServerEvent += OnProfileChangedEventHandler; // what was restored needs no saving
        }
        catch
        {
            profilesList.TryRemove(new(profile.UserId, profile)); // the next sign-in tries again
            throw;
        }
    }

    /// <summary>
    /// Cuts off fractions of a millisecond; 0.1 s gives 100.
    /// </summary>
    static int Milliseconds(float seconds) => (int)(seconds * 1000);

    /// <summary>Saves at once, but not more than once in a while; the last change is saved in any case. The client is told when changes pause.</summary>
    protected virtual void OnProfileChangedEventHandler(ObservableServerProfile profile)
    {
        // Counted before any save is asked for, because SaveAsync returns at once when the count
        // hasn't moved since the last save. So of the two requests below, the later one costs
        // nothing if the earlier has covered the change.
        Interlocked.Increment(ref profile.Changes);
        Log.Watch(profile.SaveThrottleDispatcher!.ThrottleAsync(() => SaveAsync(profile)), $"Saving the profile of user {profile.UserId}");
        Log.Watch(SaveWhenQuietAsync(profile), $"Saving the profile of user {profile.UserId}");

        // With no client to take them, updates would pile up in the properties, so they are
        // dropped. A thread may take a lock it already holds, so this also works when called from
        // within ServerUpdateProfileValuesHandler.
        if (profile.ClientPeer is { IsConnected: true }) Log.Watch(SendWhenQuietAsync(profile), $"Sending the profile of user {profile.UserId}");
        else lock (profile) profile.ClearUpdates();
    }

    // A debouncer overlooks calls while it works, so both ask again for what has changed meanwhile.

    async Task SaveWhenQuietAsync(ObservableServerProfile profile)
    {
        // If a save began at 3 changes and a fourth came meanwhile, SavedChanges is 3 and Changes
        // 4, so another round follows.
        do await profile.LastSaveDispatcher!.DebounceAsync(() => SaveAsync(profile));
        while (Volatile.Read(ref profile.SavedChanges) != Volatile.Read(ref profile.Changes));
    }

    static async Task SendWhenQuietAsync(ObservableServerProfile profile)
    {
        // SendUpdates clears the marks even when no connection is left, so the loop ends once
        // changes stop.
        do await profile.SendDebounceDispatcher!.DebounceAsync(() => Task.Run(() => SendUpdates(profile)));
        while (profile.HasDirtyProperties);
    }

    async Task SaveAsync(ObservableServerProfile profile)
    {
        await profile.Saving.WaitAsync(); // a slow save must not undo the next one
        try
        {
            // Read before the profile is, so that a change coming in between is at worst saved
            // twice. Read afterwards, the count could cover a change that the save had missed.
            int changes = Volatile.Read(ref profile.Changes);
            if (changes == profile.SavedChanges) return;
            Task save;
            // The lock spans only the part of the accessor up to its first await, so an accessor
            // must gather the profile's values there.
            lock (profile) save = profileDatabaseAccessor!.UpdateProfileAsync(profile);
            await save;
            // Reached only if the save succeeded; after a failure the old number stays and the
            // next call saves again.
            Volatile.Write(ref profile.SavedChanges, changes);
        }
        finally
        {
            profile.Saving.Release();
        }
    }

    static void SendUpdates(ObservableServerProfile profile)
    {
        byte[] updates;
        lock (profile)
        {
            // Packing and clearing share one lock, so no update applied by a room server is
            // cleared unsent. The message itself goes out after the lock is released, and changes
            // don't wait for the network.
            updates = profile.GetUpdates();
            profile.ClearUpdates();
        }
        profile.ClientPeer?.SendMessage(MessageHelper.Create(VexOpCodes.UpdateClientProfile, updates), DeliveryMethod.ReliableSequenced);
    }

    /// <summary>The profile stays for a while: the user may come back, and room servers may still send his changes.</summary>
    protected virtual void OnPeerPlayerDisconnectedEventHandler(IPeer peer)
    {
        peer.OnConnectionCloseEvent -= OnPeerPlayerDisconnectedEventHandler;
        // If the user has meanwhile signed in over another connection, ClientPeer is that one, and
        // the closing of the old one must not start an unload.
        if (peer.GetExtension<ProfilePeerExtension>() is not { Profile: var profile } || profile.ClientPeer != peer) return;
        Log.Watch(profile.UnloadDebounceDispatcher!.DebounceAsync(() => UnloadProfile(profile)), $"Unloading the profile of user {profile.UserId}");
    }

    async Task UnloadProfile(ObservableServerProfile profile)
    {
        // Asked when the delay is over, not when the connection closed, since the user may have
        // come back in between.
        if (profile.ClientPeer is { IsConnected: true } || authModule?.IsUserLoggedInById(profile.UserId) == true) return;
        await SaveAsync(profile);
        lock (profilesList)
        {
            // Saving takes time, so the user may have returned during it. LoadAsync sets
            // ClientPeer under this same lock, so the answer holds until the profile is off the
            // list.
            if (profile.ClientPeer is { IsConnected: true }) return;
            // Removes the entry only if it still holds this very object, not a newer profile of
            // the same user.
            profilesList.TryRemove(new(profile.UserId, profile));
        }
        profile.OnModifiedInServerEvent -= OnProfileChangedEventHandler;
    }

    /// <summary>Nothing else runs any more, so the last changes are waited for.</summary>
    protected override void Quitting() => Task.Run(() => Task.WhenAll(profilesList.Values.Select(SaveAsync))).Wait(LastSavesLimit);

    protected virtual async Task ClientFillInProfileValuesHandler(IIncomingMessage message)
    {
        const int step = 100; // ms
        // A client may ask before its profile is loaded. With 10000 ms and steps of 100 it is
        // looked for 100 times, and after about 10 s the answer is NotFound.
        for (int waited = 0; waited < timeToWaitProfile; waited += step)
        {
            if (message.Peer.GetExtension<ProfilePeerExtension>() is { Profile: var profile })
            {
                int count = message.AsInt();
                profile.ClientPeer = message.Peer;
                // A differing count is only logged; the profile is sent all the same, and the
                // reader skips keys it doesn't have.
                if (!ignoreProfileMissmatchError && count != profile.Count)
                    logger.Error($"Client requested a profile with {count} properties, but server constructed a profile with {profile.Count}. Make sure that you've changed the profile factory on the ProfilesModule");
                message.Respond(BytesOf(profile), ResponseStatus.Success);
                return;
            }
            await Task.Delay(step);
        }
        message.Respond(ResponseStatus.NotFound);
    }

    /// <summary>
    /// Answers only for profiles that are listed now; it loads nothing from the database, so an
    /// absent user gives Failed.
    /// </summary>
    protected virtual void GameServerProfileRequestHandler(IIncomingMessage message)
    {
        if (!HasPermissionToEditProfiles(message.Peer))
        {
            logger.Error("Master server received a request to get a profile, but peer who tried to update it did not have sufficient permissions");
            message.Respond(ResponseStatus.Unauthorized);
        }
        else if (GetProfileByUserId(message.AsString()) is { } profile) message.Respond(BytesOf(profile), ResponseStatus.Success);
        else message.Respond(ResponseStatus.Failed);
    }

    static byte[] BytesOf(ObservableServerProfile profile)
    {
        // The lock keeps a room server's updates from being applied halfway through the copy.
        lock (profile) return profile.ToBytes();
    }

    protected virtual void ServerUpdateProfileValuesHandler(IIncomingMessage message)
    {
        if (!HasPermissionToEditProfiles(message.Peer))
        {
            logger.Error("Master server received an update for a profile, but peer who tried to update it did not have sufficient permissions");
            return;
        }
        using var reader = SerializationExtensions.ReaderOf(message.AsBytes());
        for (int left = reader.ReadSize(); left > 0; left--)
        {
            string userId = reader.ReadString();
            // Read before the user is looked up, so that the reader stands at the next entry even
            // when this user is skipped.
            byte[] updates = reader.ReadBytes(reader.ReadSize());
            if (GetProfileByUserId(userId) is not { } profile) continue;
            // A failure costs only this user's updates; the loop goes on with the next, whose
            // bytes are separate.
            try
            {
                // Applying raises the profile's change event, so saving and telling the client
                // follow without a call here.
                lock (profile) profile.ApplyUpdates(updates);
            }
            catch (Exception failure)
            {
                logger.Error("Error while trying to handle profile updates from master server");
                logger.Error(failure);
            }
        }
    }

    public override VexProperties Info()
    {
        var info = base.Info();
        info.Set("Database Accessor", profileDatabaseAccessor != null ? "Connected" : "Not Connected");
        info.Set("Profiles", profilesList.Count);
        return info;
    }
}
