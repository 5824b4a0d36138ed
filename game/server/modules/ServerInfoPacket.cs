/*
 * Holds two reports that servers send to the dashboard: the state of a server and the data of one
 * of its modules. The server packet can be filled from JSON and written as JSON with its secrets
 * masked, and both packets have a binary form. The binary form carries no field names, so each
 * writer and its reader must keep the same fields, order and types.
 */
namespace Touchline;

/// <summary>How a server is doing.</summary>
public sealed class ServerInfoPacket : SerializablePacket
{
    /// <summary>
    /// DashboardModule files the packet under this id, so it must equal the one the source joined
    /// with. FromJson doesn't set it; the caller has to.
    /// </summary>
    public string Id { get; set; } = "";
    public byte InitializedModules { get; set; }
    public byte UnitializedModules { get; set; }
    public ushort ActiveClients { get; set; }
    public ushort InactiveClients { get; set; }
    public int TotalClients { get; set; }
    public ushort HighestClients { get; set; }
    /// <summary>
    /// It still takes its two bytes in the binary form, so it can't be dropped from one side alone.
    /// </summary>
    public short Updatebles { get; set; } // nobody counts them
    /// <summary>
    /// Travels only in the binary form: neither FromJson nor ToJson touches it.
    /// </summary>
    public bool UseAuth { get; set; }
    public int PeersAccepted { get; set; }
    public int PeersRejected { get; set; }
    public bool UseSecure { get; set; }
    public string CertificatePath { get; set; } = "";
    public string CertificatePassword { get; set; } = "";
    public string ApplicationKey { get; set; } = "";
    public string LocalIp { get; set; } = "";
    public string PublicIp { get; set; } = "";
    public string Port { get; set; } = "";
    public long IncomingTraffic { get; set; }
    public long OutgoingTraffic { get; set; }
    public string Error { get; set; } = "";

    /// <summary>From a server's own report.</summary>
    public override void FromJson(VexJson report)
    {
        // Numbers arrive as long and are cut to the property's width without an exception. Only
        // the low bits stay: 300 becomes 44 in a byte, and 70000 becomes 4464 in a ushort.
        InitializedModules = unchecked((byte)Number("initializedModules"));
        UnitializedModules = unchecked((byte)Number("unitializedModules"));
        ActiveClients = unchecked((ushort)Number("activeClients"));
        InactiveClients = unchecked((ushort)Number("inactiveClients"));
        TotalClients = unchecked((int)Number("totalClients"));
        HighestClients = unchecked((ushort)Number("highestClients"));
        PeersAccepted = unchecked((int)Number("peersAccepted"));
        PeersRejected = unchecked((int)Number("peersRejected"));
        UseSecure = report["useSecure"]?.BoolValue ?? false;
        CertificatePath = Text("certificatePath");
        CertificatePassword = Text("certificatePassword");
        ApplicationKey = Text("applicationKey");
        LocalIp = Text("localIp");
        PublicIp = Text("publicIp");
        // Read as a number but kept as text: 5000 becomes "5000", and a missing port becomes "0",
        // not "".
        Port = Number("port").ToString();
        IncomingTraffic = Number("incomingTraffic");
        OutgoingTraffic = Number("outgoingTraffic");
        Error = Text("error");

        // A missing field counts as 0, so a report that lacks some numbers can still be read.
        long Number(string name) => report[name]?.LongValue ?? 0;
        // A missing field or a null value becomes "", so FromJson leaves no null in the text
        // properties.
        string Text(string name) => report[name]?.StringValue ?? "";
    }

    /// <summary>For the dashboard; secrets stay masked whatever a server sent.</summary>
    public override VexJson ToJson()
    {
        var json = VexJson.EmptyObject;
        // The names must match those that FromJson reads. Id, Updatebles and UseAuth are left out.
        json.AddField("initializedModules", InitializedModules);
        json.AddField("unitializedModules", UnitializedModules);
        json.AddField("activeClients", ActiveClients);
        json.AddField("inactiveClients", InactiveClients);
        json.AddField("totalClients", TotalClients);
        json.AddField("highestClients", HighestClients);
        json.AddField("peersAccepted", PeersAccepted);
        json.AddField("peersRejected", PeersRejected);
        json.AddField("useSecure", UseSecure);
        json.AddField("certificatePath", CertificatePath);
        // The mask replaces the value whether or not one was set. A packet filled from this JSON
        // would therefore hold the mask, not the secret.
        json.AddField("certificatePassword", ServerBehaviour.Masked);
        json.AddField("applicationKey", ServerBehaviour.Masked);
        json.AddField("localIp", LocalIp);
        json.AddField("publicIp", PublicIp);
        json.AddField("port", Port);
        json.AddField("incomingTraffic", IncomingTraffic);
        json.AddField("outgoingTraffic", OutgoingTraffic);
        json.AddField("error", Error);
        return json;
    }

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        // The property's type picks the overload and so the number of bytes. If InitializedModules
        // became an int, four bytes would be written where the reader takes one, and all later
        // fields would be read from the wrong place.
        writer.Write(Id);
        writer.Write(InitializedModules);
        writer.Write(UnitializedModules);
        writer.Write(ActiveClients);
        writer.Write(InactiveClients);
        writer.Write(TotalClients);
        writer.Write(HighestClients);
        writer.Write(Updatebles);
        writer.Write(UseAuth);
        writer.Write(PeersAccepted);
        writer.Write(PeersRejected);
        writer.Write(UseSecure);
        writer.Write(CertificatePath);
        writer.Write(CertificatePassword);
        writer.Write(ApplicationKey);
        writer.Write(LocalIp);
        writer.Write(PublicIp);
        writer.Write(Port);
        writer.Write(IncomingTraffic);
        writer.Write(OutgoingTraffic);
        writer.Write(Error);
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        // Mirrors ToBinaryWriter call by call; a new field must go to the same place in both
        // methods.
        Id = reader.ReadString();
        InitializedModules = reader.ReadByte();
        UnitializedModules = reader.ReadByte();
        ActiveClients = reader.ReadUInt16();
        InactiveClients = reader.ReadUInt16();
        TotalClients = reader.ReadInt32();
        HighestClients = reader.ReadUInt16();
        Updatebles = reader.ReadInt16();
        UseAuth = reader.ReadBoolean();
        PeersAccepted = reader.ReadInt32();
        PeersRejected = reader.ReadInt32();
        UseSecure = reader.ReadBoolean();
        CertificatePath = reader.ReadString();
        CertificatePassword = reader.ReadString();
        ApplicationKey = reader.ReadString();
        LocalIp = reader.ReadString();
        PublicIp = reader.ReadString();
        Port = reader.ReadString();
        IncomingTraffic = reader.ReadInt64();
        OutgoingTraffic = reader.ReadInt64();
        Error = reader.ReadString();
    }
}

/// <summary>What one module of a server reports.</summary>
public sealed class ModuleInfoPacket : SerializablePacket
{
    public string Id { get; set; } = "";
    /// <summary>
    /// Names the entry within the server's list: DashboardModule replaces the report with the same
    /// Module and appends one it doesn't know yet.
    /// </summary>
    public string Module { get; set; } = "";
    public VexJson Data { get; set; } = new();

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        writer.Write(Id);
        writer.Write(Module);
        // The JSON travels as a string, and FromBinaryReader parses it again into a new object.
        writer.Write(Data.ToString());
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        Id = reader.ReadString();
        Module = reader.ReadString();
        Data = new(reader.ReadString());
    }
}
