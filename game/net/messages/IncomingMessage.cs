/*
 * Holds one parsed frame, decodes its bytes on demand and sends answers to it. The ids and the
 * status are filled in after construction by MessageFactory. The Respond overloads that take
 * content build a message with this OpCode through MessageHelper and end in the IOutgoingMessage
 * overload, which adds the request id and sends. The content's type isn't kept, so a reader must
 * call the As method that matches what the sender wrote.
 */
using System.Text;

namespace Touchline;

/// <summary>A received message. Answers go back through the peer that received it.</summary>
public sealed class IncomingMessage(ushort opCode, byte flags, byte[] data, IPeer peer) : IIncomingMessage
{
    public byte Flags => flags;
    public ushort OpCode => opCode;
    public IPeer Peer => peer;
    public int? AckResponseId { get; internal set; }
    public int? AckRequestId { get; internal set; }
    public bool IsExpectingResponse => AckResponseId.HasValue;
    public int SequenceChannel { get; set; }
    public ResponseStatus Status { get; internal set; }
    /// <summary>
    /// Hands out the array itself, as AsBytes does, so a change to it shows in later reads.
    /// </summary>
    public byte[] Data => data;
    public bool HasData => data.Length > 0;

    public void Respond(IOutgoingMessage message, ResponseStatus statusCode = ResponseStatus.Default)
    {
        // The status reaches the frame only together with a response id, because
        // OutgoingMessage.ToBytes writes the two as one block.
        message.Status = statusCode;
        if (AckResponseId.HasValue) message.AckResponseId = AckResponseId;
        Peer.SendMessage(message, DeliveryMethod.Reliable);
    }

    public void Respond(byte[] data, ResponseStatus statusCode = ResponseStatus.Default) => Respond(MessageHelper.Create(OpCode, data), statusCode);
    public void Respond(ISerializablePacket packet, ResponseStatus statusCode = ResponseStatus.Default) => Respond(MessageHelper.Create(OpCode, packet), statusCode);
    public void Respond(ResponseStatus statusCode = ResponseStatus.Default) => Respond(MessageHelper.Create(OpCode), statusCode);
    public void Respond(string message, ResponseStatus statusCode = ResponseStatus.Default) => Respond(MessageHelper.Create(OpCode, message), statusCode);
    public void Respond(int message, ResponseStatus statusCode = ResponseStatus.Default) => Respond(MessageHelper.Create(OpCode, message), statusCode);
    public void Respond(bool message, ResponseStatus statusCode = ResponseStatus.Default) => Respond(MessageHelper.Create(OpCode, message), statusCode);

    public byte[] AsBytes() => data;
    public string AsString() => Encoding.UTF8.GetString(data);
    /// <summary>
    /// Only empty data gives the default.
    /// </summary>
    public string AsString(string defaultValue) => HasData ? AsString() : defaultValue;
    /// <summary>
    /// Reads the first four bytes, highest first: 00 00 01 02 gives 258.
    /// </summary>
    public int AsInt() => EndianBitConverter.Big.ToInt32(data, 0);
    public bool AsBool() => EndianBitConverter.Big.ToBoolean(data, 0);
    public T AsPacket<T>() where T : ISerializablePacket, new() => SerializablePacket.FromBytes<T>(data);
    public List<T> AsPacketsList<T>() where T : ISerializablePacket, new() => MessageHelper.DeserializeList<T>(data);

    public override string ToString() => Convert.ToBase64String(data);
}
