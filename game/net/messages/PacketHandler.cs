/*
 * Ties an operation code to the delegates that handle its messages, and adapts handlers that
 * return a Task to the void delegate used here. A failure in such a handler ends in AnswerFailure,
 * which logs it and answers with an error.
 */
namespace Touchline;

public interface IPacketHandler
{
    ushort OpCode { get; }
    void Handle(IIncomingMessage message);
}

/// <summary>What is done with messages of one operation.</summary>
public sealed class PacketHandler(ushort opCode, IncommingMessageHandler handler) : IPacketHandler
{
    /// <summary>
    /// Starts with the constructor's handler; others can be added, or the last one removed, which
    /// leaves null and makes Handle do nothing.
    /// </summary>
    public event IncommingMessageHandler? Handler = handler;

    public ushort OpCode => opCode;

    public void Handle(IIncomingMessage message) => Handler?.Invoke(message);
}

/// <summary>Lets asynchronous operations handle messages: what fails in them is logged and answered.</summary>
public static class AsyncHandler
{
    public static IncommingMessageHandler ToHandler(this Func<IIncomingMessage, Task> handle) => async void (message) =>
    {
        // An exception that left an async void method could end the process, so it is caught here.
        try { await handle(message); }
        catch (Exception e) { message.AnswerFailure(e); }
    };

    internal static void AnswerFailure(this IIncomingMessage message, Exception failure)
    {
        Logs.Error($"An error occurred while handling a message from client. Message OpCode: [{message.OpCode}], Error: {failure}");
        try
        {
            // The answer can fail too, for instance while sending; the inner catch keeps that from
            // escaping ToHandler.
            if (message.IsExpectingResponse) message.Respond(ResponseStatus.Error);
        }
        catch (Exception e)
        {
            Logs.Error(e);
        }
    }
}
