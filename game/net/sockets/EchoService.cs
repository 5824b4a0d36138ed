/*
 * Serves one WebSocket connection from the first message to the close. RunAsync takes messages one
 * at a time from FrameReceiver until that returns null, and Answer counts, logs and queues a
 * report for each through FrameSender. The count of clients is shared by all connections.
 */
using System.Net.WebSockets;
using System.Text;
using Turf;

namespace Touchline;

/// <summary>Answers every text with a short report, for tests by hand.</summary>
sealed class EchoService(System.Net.WebSockets.WebSocket socket)
{
    const int LargestMessage = 1 << 20;
    /// <summary>
    /// Connections run in parallel, hence the Interlocked calls.
    /// </summary>
    static int _clients;

    readonly FrameSender _sender = new(socket);

    public async Task RunAsync()
    {
        Log.Debug($"New client connected. The number of concurrent clients is: {Interlocked.Increment(ref _clients)}");
        try
        {
            while (await FrameReceiver.ReceiveAsync(socket, LargestMessage) is { } message) Answer(message.Data);
            // The close queues behind the remaining reports, and awaiting Closed keeps this method
            // from returning before they are sent or the connection has failed.
            _sender.Close(1000, "");
            await _sender.Closed;
            Logs.Info($"Connection closed. Reason: [{socket.CloseStatusDescription}], WasClean: [{socket.CloseStatus != null}]".ToRed());
        }
        catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException)
        {
            Logs.Error(e.Message);
        }
        finally
        {
            // In finally, so that failed connections are counted down too.
            Interlocked.Decrement(ref _clients);
        }
    }

    void Answer(byte[] data)
    {
        Vex.TrafficStatistics.RegisterGenericTrafic(data.Length, TrafficType.Incoming);
        float kilobytes = data.Length / 1024f;
        Logs.Info($"Message size: {kilobytes}kb.");
        Vex.TrafficStatistics.RegisterGenericTrafic(data.Length, TrafficType.Outgoing);
        // The symbols are UTF-16 units, so an emoji outside the basic plane counts as two.
        _sender.Send($"VEX Received echo message from you:\nSize: {kilobytes}kb.\nSymbols count: {Encoding.UTF8.GetCharCount(data)}\nReceive time: {Clock.UtcNow}\nThank you and please feel free to send more! :)".ToBytes(), WebSocketMessageType.Text);
    }
}
