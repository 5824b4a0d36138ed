/*
 * Handles what users do with each other: friendships, letters, room searches, invitations and
 * announcements. The handlers read named fields from the request but take the acting user from
 * request.User. A friendship is held per direction, as a user id, the other's name and a state, so
 * each side has its own. Letters are stored first and then pushed by SendLetter, while invitations
 * are only pushed and announcements go to everybody signed in.
 */
using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

// Friends, letters, rooms and announcements of users.
public partial class AuthModule
{
    const int Suggestions = 10, SuggestionsOnline = 5;

    async Task SendFriends(GameRequest request) =>
        request.Reply(("jsonData", Rows(await DatabaseAccessor.LoadFriend(request.User.UserId, request.Get<int>("tab"), LongList))));

    /// <summary>Anybody, and some who are online.</summary>
    async Task SendSuggestions(GameRequest request)
    {
        var suggested = await DatabaseAccessor.LoadFriend(request.User.UserId, 0, Suggestions) ?? [];
        // A list of its own, because Shuffle reorders it in place.
        var online = loggedInUsers.Values.ToList();
        Helper.Shuffle(online);
        // Up to five are added, and names already suggested are passed over, so at most 15 rows go
        // out when the database gives ten.
        foreach (var user in online.Take(SuggestionsOnline))
            if (!suggested.Exists(account => account.Username == user.Username)) suggested.Add(user.Account);
        request.Reply(("jsonData", Rows(suggested)));
    }

    async Task AddFriend(GameRequest request)
    {
        string name = request.Get<string>("username");
        var user = request.User;
        if (await DatabaseAccessor.GetAccountByUsernameAsync(name, false) is not { } friend)
        {
            request.Reply(ResponseStatus.Invalid, "Not Found");
            return;
        }
        // From here on the stored spelling is used, so that the check and the new entry name the
        // same friend.
        name = friend.Username; // as he writes it
        if (await DatabaseAccessor.CheckFriendExist(user.UserId, name))
        {
            request.Reply(ResponseStatus.Invalid, "This friend is already exist!");
            return;
        }

        await DatabaseAccessor.InsertOrUpdateFriend(user.UserId, name, FriendInfoData.Friend);
        // The sender has the friend at once, the other side only a request. If that side already
        // has an entry, it is left alone, so that an existing friendship does not fall back to a
        // request.
        if (!await DatabaseAccessor.CheckFriendExist(friend.Id, user.Username)) await DatabaseAccessor.InsertOrUpdateFriend(friend.Id, user.Username, FriendInfoData.Request);
        // Replied before the letter is written, so the sender does not wait for it.
        request.Reply(("jsonData", Rows([friend])));
        await SendLetter(new() { type = nameof(eInboxType.FriendAdd), IdUser = friend.Id, username = name, usersend = user.Username, content = user.Username + " send a friend request" });
    }

    /// <summary>Stores a letter, and shows it at once when its reader is here.</summary>
    async Task SendLetter(InboxUser letter)
    {
        // The database gives the Id, and it must be in the letter before the push, because
        // ClaimLetter finds a letter by it.
        letter.Id = await DatabaseAccessor.InsertInboxUserAsync(letter);
        SendToPlayer(VexOpCodes.UpdateData, Json.Document(new JsonObject { ["type"] = (int)updateType.EmailInbox, ["message"] = Json.Mapped(letter) }), letter.IdUser);
    }

    async Task DeleteFriend(GameRequest request)
    {
        string name = request.Get<string>("username");
        if (await DatabaseAccessor.GetAccountByUsernameAsync(name, false) == null)
        {
            request.Reply(ResponseStatus.Invalid, "notfound");
            return;
        }
        // The entry is marked as ended and not removed. Only the user's own direction changes; the
        // friend's entry stays.
        await DatabaseAccessor.InsertOrUpdateFriend(request.User.UserId, name, FriendInfoData.Ended);
        request.Reply();
    }

    Task FindZone(GameRequest request)
    {
        if (roomsModule == null) throw new InvalidOperationException("There is no rooms module");
        if (roomsModule.GetRoomByGameType(request.Get<string>("region"), request.Get<int>("gameType")) is { } room)
            request.Reply(ResponseStatus.Success, Json.Document(new JsonObject { ["id"] = room.RoomId }, indent: true));
        else request.Reply(ResponseStatus.NotFound, "NotFound");
        // Nothing here is awaited, so a finished task satisfies the handler's signature.
        return Task.CompletedTask;
    }

    Task InviteToRoom(GameRequest request)
    {
        string room = request.Get<string>("roomJson"), host = request.User.Username;
        // A guest who is not signed in gets nothing, since an invitation is not stored for later.
        if (GetLoggedInUserByUsername(request.Get<string>("username")) is { } guest)
            guest.Peer?.SendMessage(VexOpCodes.UpdateData, Json.Document(new JsonObject { ["type"] = (int)updateType.InviteRoom, ["username"] = host, ["roomJson"] = room }));
        return Task.CompletedTask;
    }

    async Task SendUser(GameRequest request)
    {
        var account = PublicRow(await DatabaseAccessor.GetAccountByUsernameAsync(request.Get<string>("username"), true));
        // An unknown name is answered with the text "null", so the field is there in either case.
        request.Reply(("jsonData", account == null ? "null" : Json.Mapped(account)));
    }

    Task Announce(GameRequest request)
    {
        // Type, nick and loop count are overwritten below, so what the request says about them has
        // no effect and the line bears the sender's own name.
        var line = Json.Read<ScheduledMessage>(request.Get<string>("message")) ?? throw new InvalidDataException("The request holds no announcement");
        (line.Type, line.Nick, line.LoopCount) = ("user", request.User.Username, -1);
        // Without a chat module the line is still pushed to those who are signed in now.
        chatModule?.AddMsgUser(line);
        SendToAll(VexOpCodes.UpdateData, ScheduledMessage.Push([line]));
        return Task.CompletedTask;
    }

    /// <summary>Only the user's own letters.</summary>
    async Task ClaimLetter(GameRequest request)
    {
        int id = request.Get<int>("Id");
        // The update takes only the letter's id and not its owner, so the user's inbox is loaded
        // to see that the letter is in it. An id that is not there changes nothing.
        if ((await DatabaseAccessor.LoadInbox(request.User.UserId))?.Exists(letter => letter.Id == id) == true) await DatabaseAccessor.UpdateInboxClamed(id);
    }

    /// <summary>
    /// An inbox that comes back as null is sent as an empty list.
    /// </summary>
    async Task SendInbox(GameRequest request) => request.Reply(("jsonData", Json.Mapped(await DatabaseAccessor.LoadInbox(request.User.UserId) ?? [])));

    Task SendMatchResult(GameRequest request)
    {
        string name = request.Get<string>("username");
        if (IsBot(name)) return Task.CompletedTask; // nobody would read it
        // The reader is whoever idUser in the request names, and SendLetter pushes to that same
        // id. The sender's name is that of the signed-in user.
        return SendLetter(new()
        {
            type = nameof(eInboxType.MatchResult), IdUser = request.Get<string>("idUser"), username = name, usersend = request.User.Username,
            content = request.Get<string>("jsonData"), Time = Clock.UtcNow
        });
    }
}
