/*
 * Answers each Ping message with a configurable text and shows the same text in the module's
 * descriptions. The handler reads the field when a message comes, so a new text counts from the
 * next ping without registering again.
 */
namespace Touchline;

/// <summary>Answers whoever asks whether somebody is there.</summary>
public sealed class PingModule : BaseServerModule
{
    public string pongMessage = "Hello, Pong!";

    public string PongMessage
    {
        get => pongMessage;
        set => pongMessage = value;
    }

    public override void Initialize(IServer server) => server.RegisterMessageHandler(VexOpCodes.Ping, message => message.Respond(pongMessage, ResponseStatus.Success));

    public override VexProperties Info()
    {
        var info = base.Info();
        // Only this form carries bold tags; JsonInfo passes the text without them.
        info.Set("Description", Description($"<b>{pongMessage}</b>"));
        return info;
    }

    public override VexJson JsonInfo()
    {
        var json = base.JsonInfo();
        json.SetField("description", Description(pongMessage));
        return json;
    }

    static string Description(string message) => $"This is just a ping testing module that sends a response message \"{message}\" to any client who has made a request.";
}
