/*
 * Creates outgoing messages and parses frames that OutgoingMessage.ToBytes has laid out. FromBytes
 * walks a frame from front to back and checks each length before it reads, so a broken frame ends
 * in Broken and null, not in an exception. Both sides depend on the same layout, so a change here
 * needs the same change in ToBytes.
 */
using System.Buffers.Binary;

namespace Touchline;

public interface IMessageFactory
{
    IOutgoingMessage Create(ushort opCode);
    IOutgoingMessage Create(ushort opCode, byte[] data);

    /// <summary>Null for a broken frame, which is logged.</summary>
    IIncomingMessage? FromBytes(byte[] buffer, int start, IPeer peer);
}

/// <summary>Makes messages and reads them out of frames.</summary>
public sealed class MessageFactory : IMessageFactory
{
    public IOutgoingMessage Create(ushort opCode) => new OutgoingMessage(opCode);
    public IOutgoingMessage Create(ushort opCode, byte[] data) => new OutgoingMessage(opCode, data);

    public IIncomingMessage? FromBytes(byte[] buffer, int start, IPeer peer)
    {
        // A start equal to the buffer's length passes and leaves an empty span, which the header
        // check rejects.
        if (buffer == null || start < 0 || start > buffer.Length) return Broken("there is no data");
        var frame = buffer.AsSpan(start);
        if (frame.Length < OutgoingMessage.HeaderSize) return Broken($"{frame.Length} bytes are no header");

        byte flags = frame[0];
        int length = BinaryPrimitives.ReadInt32BigEndian(frame[3..]);
        // Subtracting the header can't overflow, while adding 7 to a huge announced length could.
        // A frame of 20 bytes may announce at most 13.
        if (length < 0 || length > frame.Length - OutgoingMessage.HeaderSize) return Broken($"{length} bytes of data are announced, {frame.Length - OutgoingMessage.HeaderSize} follow");

        var message = new IncomingMessage(BinaryPrimitives.ReadUInt16BigEndian(frame[1..]), flags, frame.Slice(OutgoingMessage.HeaderSize, length).ToArray(), peer);
        var ids = frame[(OutgoingMessage.HeaderSize + length)..];
        // The request id stands first; cutting it off lets the next block read from position 0
        // whether or not it was there.
        if ((flags & (byte)MessageFlag.AckRequest) != 0)
        {
            if (ids.Length < 4) return Broken("its request id is cut off");
            message.AckResponseId = BinaryPrimitives.ReadInt32BigEndian(ids); // the other side's request is this side's to answer
            ids = ids[4..];
        }
        if ((flags & (byte)MessageFlag.AckResponse) != 0)
        {
            // Four bytes of id and one of status.
            if (ids.Length < 5) return Broken("its response id is cut off");
            message.AckRequestId = BinaryPrimitives.ReadInt32BigEndian(ids);
            message.Status = (ResponseStatus)ids[4];
        }
        return message;
    }

    static IIncomingMessage? Broken(string why)
    {
        Logs.Error($"WS Failed parsing an incoming message {why}");
        return null;
    }
}
