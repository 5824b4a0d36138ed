/*
 * Describes the hardware and system of the machine a server runs on. OfThisMachine takes the
 * snapshot, and the binary methods carry it to another process, where DashboardModule keeps it by
 * Id. ToProperties gives the values readable labels, and ToJson is built from those same labels.
 * The binary form has no field names, so writer and reader must keep the same order.
 */
using Turf;

namespace Touchline;

/// <summary>The machine that a server runs on.</summary>
public sealed class SystemInfoPacket : SerializablePacket
{
    public string Id { get; set; } = "";
    public string DeviceId { get; set; } = "";
    public string DeviceModel { get; set; } = "";
    public string DeviceName { get; set; } = "";
    public string DeviceType { get; set; } = "";
    public string GraphicsDeviceId { get; set; } = "";
    public string GraphicsDeviceName { get; set; } = "";
    public string GraphicsDeviceVersion { get; set; } = "";
    public string GraphicsDeviceType { get; set; } = "";
    public string GraphicsDeviceVendorId { get; set; } = "";
    public string GraphicsDeviceVendor { get; set; } = "";
    /// <summary>
    /// OfThisMachine sets neither this nor CpuFrequency, so a 0 in its packets means that there was
    /// no reading.
    /// </summary>
    public int GraphicsDeviceMemory { get; set; }
    public string Os { get; set; } = "";
    public string OsFamily { get; set; } = "";
    public string CpuType { get; set; } = "";
    public int CpuFrequency { get; set; }
    public int CpuCount { get; set; }
    public int Ram { get; set; }
    /// <summary>
    /// Empty after a successful snapshot; otherwise the message of the exception that ended it.
    /// </summary>
    public string Error { get; set; } = "";

    public static SystemInfoPacket OfThisMachine(string id)
    {
        try
        {
            // The graphics type depends on the window: "OpenGL" with one, "Null" without. Both
            // graphics ids are the fixed text "0", not readings.
            return new()
            {
                Id = id, DeviceId = Device.Id, DeviceModel = Device.Model, DeviceName = Device.Name, DeviceType = Device.Type,
                GraphicsDeviceId = "0", GraphicsDeviceName = Device.Graphics, GraphicsDeviceVersion = Device.GraphicsVersion,
                GraphicsDeviceType = Screen.HasWindow ? "OpenGL" : "Null", GraphicsDeviceVendorId = "0", GraphicsDeviceVendor = Device.GraphicsVendor,
                Os = Device.System, OsFamily = Device.SystemFamily, CpuType = Device.Processor, CpuCount = Device.ProcessorCount, Ram = Device.MemoryMb
            };
        }
        catch (Exception e)
        {
            // One failing read gives up the whole snapshot: the packet carries the message, and
            // the other properties keep their defaults, Id included.
            return new() { Error = e.Message };
        }
    }

    /// <summary>
    /// The labels are also the field names in ToJson, so rewording one changes the JSON for whoever
    /// reads it. Id and Error are not listed and so are missing from both.
    /// </summary>
    public VexProperties ToProperties() => new()
    {
        { "Device Id", DeviceId }, { "Device Model", DeviceModel }, { "Device Name", DeviceName }, { "Device Type", DeviceType },
        { "Graphics Device Id", GraphicsDeviceId }, { "Graphics Device Name", GraphicsDeviceName }, { "Graphics Device Version", GraphicsDeviceVersion },
        { "Graphics Device Type", GraphicsDeviceType }, { "Graphics Device Vendor Id", GraphicsDeviceVendorId }, { "Graphics Device Vendor", GraphicsDeviceVendor },
        { "Graphics Device Memory", GraphicsDeviceMemory }, { "OS", Os }, { "OS Family", OsFamily }, { "CPU Type", CpuType }, { "CPU Frequency", CpuFrequency },
        { "CPU Count", CpuCount }, { "RAM", Ram }
    };

    /// <summary>
    /// The fields are therefore called "Device Id" or "CPU Count", unlike the camel-case names in
    /// ServerInfoPacket.
    /// </summary>
    public override VexJson ToJson() => new(ToProperties().ToDictionary());

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        // These eleven strings stand before the first number; FromBinaryReader reads eleven
        // strings in the same order before its first ReadInt32. A string added here needs its read
        // at the same place there.
        foreach (string text in (string[])[Id, DeviceId, DeviceModel, DeviceName, DeviceType, GraphicsDeviceId, GraphicsDeviceName, GraphicsDeviceVersion, GraphicsDeviceType, GraphicsDeviceVendorId, GraphicsDeviceVendor])
            writer.Write(text);
        writer.Write(GraphicsDeviceMemory);
        writer.Write(Os);
        writer.Write(OsFamily);
        writer.Write(CpuType);
        writer.Write(CpuFrequency);
        writer.Write(CpuCount);
        writer.Write(Ram);
        writer.Write(Error);
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        // Assigns in the order of ToBinaryWriter. Two swapped strings would raise no error and
        // just land in each other's property.
        Id = reader.ReadString();
        DeviceId = reader.ReadString();
        DeviceModel = reader.ReadString();
        DeviceName = reader.ReadString();
        DeviceType = reader.ReadString();
        GraphicsDeviceId = reader.ReadString();
        GraphicsDeviceName = reader.ReadString();
        GraphicsDeviceVersion = reader.ReadString();
        GraphicsDeviceType = reader.ReadString();
        GraphicsDeviceVendorId = reader.ReadString();
        GraphicsDeviceVendor = reader.ReadString();
        GraphicsDeviceMemory = reader.ReadInt32();
        Os = reader.ReadString();
        OsFamily = reader.ReadString();
        CpuType = reader.ReadString();
        CpuFrequency = reader.ReadInt32();
        CpuCount = reader.ReadInt32();
        Ram = reader.ReadInt32();
        Error = reader.ReadString();
    }
}
