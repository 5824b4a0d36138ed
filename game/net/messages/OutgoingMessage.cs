/*
 * Collects a message's content, ids and status, and writes them into one frame. Nothing is fixed
 * before ToBytes runs, so ids can be set up to then, as BasePeer and IncomingMessage do.
 * MessageFactory.FromBytes reads the same layout back.
 */
using System.Buffers.Binary;

namespace Touchline;

/// <summary>A message and its frame: flags, code, length, data, then the ids that the flags announce.</summary>
public sealed class OutgoingMessage(ushort opCode, byte[] data) : IOutgoingMessage
{
    /// <summary>
    /// One byte of flags, two of code, four of data length.
    /// </summary>
    internal const int HeaderSize = 7;

    public OutgoingMessage(ushort opCode) : this(opCode, []) { }

    public ushort OpCode => opCode;
    public byte[] Data { get; private set; } = data;
    public bool HasData => Data.Length > 0;
    public int? AckRequestId { get; set; }
    public int? AckResponseId { get; set; }
    public byte Flags { get; set; }
    public ResponseStatus Status { get; set; }

    public IOutgoingMessage SetBinary(byte[] data)
    {
        Data = data;
        return this;
    }

    public byte[] ToBytes()
    {
        // The size must be exact. Three bytes of data with both ids make 7 + 3 + 4 + 5 = 19; the 5
        // is an id and its status byte.
        byte[] frame = new byte[HeaderSize + Data.Length + (AckRequestId.HasValue ? 4 : 0) + (AckResponseId.HasValue ? 5 : 0)];
        // The id bits are added to Flags, so bits that the caller set survive.
        frame[0] = (byte)(Flags | (AckRequestId.HasValue ? (byte)MessageFlag.AckRequest : 0) | (AckResponseId.HasValue ? (byte)MessageFlag.AckResponse : 0));
        BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(1), OpCode);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(3), Data.Length);
        Data.CopyTo(frame, HeaderSize);

        // The request id goes before the response id, because the reader takes them in that order.
        int at = HeaderSize + Data.Length;
        if (AckRequestId is { } request)
        {
            BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(at), request);
            at += 4;
        }
        if (AckResponseId is { } response)
        {
            BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(at), response);
            frame[at + 4] = (byte)Status;
        }
        return frame;
    }
}
