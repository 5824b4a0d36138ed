namespace Touchline;

/// <summary>The way to every service of the framework. All are made on first use; any may be replaced.</summary>
public static class Vex
{
    public const string Version = "4.16.0", Name = "RELAY MERE";

    // The order matters: later services read earlier ones while they are made.
    public static VexHelper Helper { get; set; } = new();
    public static VexArgs Args { get; set; } = new();
    public static VexLocalization Localization { get; set; } = new();
    public static VexAdvancedSettings Settings { get; set; } = new();
    public static VexRuntime Runtime { get; set; } = new();

    /// <summary>This process's connection to the master server.</summary>
    public static IClientSocket Connection { get; set; } = Settings.ClientSocketFactory();
    public static VexClient Client { get; set; } = new(Connection);
    public static VexServer Server { get; set; } = new(Connection);
    public static VexSecurity Security { get; set; } = new(Connection);
    public static VexCreate Create { get; set; } = new();
    public static VexConcurrency Concurrency { get; set; } = new();
    public static VexEventsChannel Events { get; set; } = new();
    public static VexTrafficStatistics TrafficStatistics { get; set; } = new();

    /// <summary>Values that screens leave for each other, such as "-userName".</summary>
    public static VexProperties Options { get; set; } = new();
}
