namespace Touchline;

/// <summary>How a request ended. Only the low byte travels.</summary>
public enum ResponseStatus : ushort
{
    Default, Success, Timeout, Error, Unauthorized, Invalid, TokenExpired, Failed, NotConnected, NotHandled, NotFound, AlreadyExists, DuplicateLogin, Banned
}

/// <summary>Which ids stand behind a frame's data.</summary>
[Flags]
public enum MessageFlag : byte { AckRequest = 1, AckResponse = 2 }

/// <summary>A wish that WebSockets don't need: they deliver everything in order.</summary>
public enum DeliveryMethod : byte
{
    Unreliable, UnreliableFragmented, UnreliableSequenced, Reliable, ReliableFragmented, ReliableSequenced, StateUpdate, ReliableStateUpdate, AllCostDelivery,
    UnreliableFragmentedSequenced, ReliableFragmentedSequenced
}

public delegate void IncommingMessageHandler(IIncomingMessage message);

/// <summary>The answer to a request. There is no message when the connection was down.</summary>
public delegate void ResponseCallback(ResponseStatus status, IIncomingMessage? response);

/// <summary>A message on its way out.</summary>
public interface IOutgoingMessage
{
    ushort OpCode { get; }
    byte[] Data { get; }
    bool HasData { get; }

    /// <summary>The sender waits for an answer under this id.</summary>
    int? AckRequestId { get; set; }

    /// <summary>The id of the request that this message answers.</summary>
    int? AckResponseId { get; set; }

    byte Flags { get; set; }
    ResponseStatus Status { get; set; }

    IOutgoingMessage SetBinary(byte[] data);
    byte[] ToBytes();
}

/// <summary>A received message, and the ways to answer it.</summary>
public interface IIncomingMessage
{
    byte Flags { get; }
    ushort OpCode { get; }
    IPeer Peer { get; }

    /// <summary>The sender waits for an answer under this id.</summary>
    int? AckResponseId { get; }

    /// <summary>The id of this side's own request that the message answers.</summary>
    int? AckRequestId { get; }

    bool IsExpectingResponse { get; }
    int SequenceChannel { get; set; }
    ResponseStatus Status { get; }
    byte[] Data { get; }
    bool HasData { get; }

    /// <summary>Sends even when nobody waits: the other side then gets an ordinary message without a status.</summary>
    void Respond(IOutgoingMessage message, ResponseStatus statusCode = ResponseStatus.Default);
    void Respond(byte[] data, ResponseStatus statusCode = ResponseStatus.Default);
    void Respond(ISerializablePacket packet, ResponseStatus statusCode = ResponseStatus.Default);
    void Respond(ResponseStatus statusCode = ResponseStatus.Default);
    void Respond(string message, ResponseStatus statusCode = ResponseStatus.Default);
    void Respond(int message, ResponseStatus statusCode = ResponseStatus.Default);
    void Respond(bool message, ResponseStatus statusCode = ResponseStatus.Default);

    byte[] AsBytes();
    string AsString();
    string AsString(string defaultValue);
    int AsInt();
    bool AsBool();
    T AsPacket<T>() where T : ISerializablePacket, new();
    List<T> AsPacketsList<T>() where T : ISerializablePacket, new();
}
