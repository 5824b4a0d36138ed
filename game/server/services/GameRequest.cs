using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

/// <summary>One of the game's requests: an object whose "type" says what is wanted, and the user who asks.</summary>
sealed class GameRequest(IIncomingMessage message, JsonObject members, IUserPeerExtension? user)
{
    public updateType Type { get; } = (updateType)Member<int>(members, "type");

    /// <summary>Fails where nobody is signed in.</summary>
    public IUserPeerExtension User => user ?? throw new InvalidOperationException("Nobody is signed in on this connection");

    public bool IsOwn => user != null && Get<string>("id") == user.UserId;

    public bool Has(string member) => members.ContainsKey(member);

    /// <summary>Fails on a missing member and on a value of another type.</summary>
    public T Get<T>(string member) => Member<T>(members, member);

    public void Reply(ResponseStatus status, string text) => message.Respond(text, status);

    /// <summary>The reply's type is the kind's name.</summary>
    public void Reply(params (string Name, JsonNode? Value)[] values)
    {
        var reply = new JsonObject { ["type"] = Type.ToString() };
        foreach (var (name, value) in values) reply[name] = value;
        message.Respond(Json.Document(reply, indent: true), ResponseStatus.Success);
    }

    static T Member<T>(JsonObject members, string name) =>
        members[name] is { } node && Json.Read<T>(node) is { } value ? value : throw new InvalidDataException($"The request has no \"{name}\"");
}
