/*
 * Gives the process one place to build and parse messages. It turns the content into bytes and
 * leaves the rest to the current factory, so SetFactory changes what later calls produce
 * everywhere.
 */
namespace Touchline;

/// <summary>Builds messages with all kinds of content.</summary>
public static class MessageHelper
{
    static IMessageFactory _factory = new MessageFactory();

    public static void SetFactory(IMessageFactory factory) => _factory = factory;

    public static IOutgoingMessage Create(ushort opCode) => _factory.Create(opCode);
    public static IOutgoingMessage Create(ushort opCode, byte[] data) => _factory.Create(opCode, data);
    public static IOutgoingMessage Create(ushort opCode, string message) => _factory.Create(opCode, message.ToBytes());
    /// <summary>
    /// One byte, 1 or 0, for IncomingMessage.AsBool to read.
    /// </summary>
    public static IOutgoingMessage Create(ushort opCode, bool value) => _factory.Create(opCode, [value ? (byte)1 : (byte)0]);
    public static IOutgoingMessage Create(ushort opCode, ISerializablePacket packet) => _factory.Create(opCode, packet.ToBytes());

    public static IOutgoingMessage Create(ushort opCode, int value)
    {
        byte[] data = new byte[4];
        // Big-endian, as IncomingMessage.AsInt expects: 258 becomes 00 00 01 02.
        EndianBitConverter.Big.CopyBytes(value, data, 0);
        return _factory.Create(opCode, data);
    }

    public static IIncomingMessage? FromBytes(byte[] buffer, int start, IPeer peer) => _factory.FromBytes(buffer, start, peer);

    public static List<T> DeserializeList<T>(byte[] data) where T : ISerializablePacket, new()
    {
        // The reader is disposed on return, after ReadPackets has handed back the list.
        using var reader = SerializationExtensions.ReaderOf(data);
        return reader.ReadPackets<T>();
    }
}
