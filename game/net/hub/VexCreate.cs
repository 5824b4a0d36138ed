/*
 * Builds the framework's network objects by handing on to the factories in Vex.Settings, to
 * LogManager and to MessageHelper. SuccessCallback adapts a status and response to a yes or no
 * with a text: success gives an empty error, and a failure without a response gives
 * unknownErrorMsg. A null callback is allowed and makes the answer go unheard.
 */
using Turf;

namespace Touchline;

/// <summary>The client request went well, or an error text says why not.</summary>
public delegate void SuccessCallback(bool isSuccessful, string error);

/// <summary>Makes sockets, loggers, messages and callbacks.</summary>
public sealed class VexCreate
{
    /// <summary>
    /// The factory is looked up at each call, so replacing it in the settings affects sockets made
    /// afterwards, not those already handed out.
    /// </summary>
    public IClientSocket ClientSocket() => Vex.Settings.ClientSocketFactory();
    public IServerSocket ServerSocket() => Vex.Settings.ServerSocketFactory();

    public Logger Logger(string name) => LogManager.GetLogger(name);

    public Logger Logger(string name, LogLevel defaulLogLevel)
    {
        var logger = Logger(name);
        // Sets the level on the logger that LogManager returned, overriding whatever level it had.
        logger.LogLevel = defaulLogLevel;
        return logger;
    }

    /// <summary>Turns a plain callback into one for answers.</summary>
    public ResponseCallback SuccessCallback(SuccessCallback? callback, string unknownErrorMsg = "Unknown error") => (status, response) =>
        callback?.Invoke(status == ResponseStatus.Success, status == ResponseStatus.Success ? "" : response?.AsString(unknownErrorMsg) ?? unknownErrorMsg);

    public IOutgoingMessage Message(ushort opCode) => MessageHelper.Create(opCode);
    public IOutgoingMessage Message(ushort opCode, string data) => MessageHelper.Create(opCode, data);
    public IOutgoingMessage Message(ushort opCode, int data) => MessageHelper.Create(opCode, data);
    public IOutgoingMessage Message(ushort opCode, byte[] data) => MessageHelper.Create(opCode, data);
    public IOutgoingMessage Message(ushort opCode, ISerializablePacket packet) => MessageHelper.Create(opCode, packet);
}

/// <summary>The running program.</summary>
public sealed class VexRuntime
{
    public bool IsEditor => false;
    public void Quit() => Loop.Quit();
}
