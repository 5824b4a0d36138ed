/*
 * Fills the caller's profile with the server's values, then applies the updates the server sends
 * over the same connection.
 */
namespace Touchline;

/// <summary>A client's own profile.</summary>
public partial class VexProfilesClient(IClientSocket connection) : VexBaseClient(connection)
{
    public void FillInProfileValues(ObservableProfile profile, SuccessCallback callback) => FillInProfileValues(profile, callback, Connection);

    /// <summary>Also keeps the profile in step from then on.</summary>
    public void FillInProfileValues(ObservableProfile profile, SuccessCallback callback, IClientSocket connection)
    {
        if (!connection.IsConnected)
        {
            callback(false, "Not connected");
            return;
        }
        connection.SendMessage(VexOpCodes.ClientFillInProfileValues, profile.Count, (status, answer) =>
        {
            if (status != ResponseStatus.Success)
            {
                callback(false, answer?.AsString("Unknown error") ?? "Unknown error");
                return;
            }
            // The full values go in before the handler is registered, so updates build on a filled
            // profile. After a failed request the profile is untouched and no handler is added.
            profile.FromBytes(answer!.AsBytes());
            connection.RegisterMessageHandler(VexOpCodes.UpdateClientProfile, message => profile.ApplyUpdates(message.AsBytes()));
            callback(true, "");
        });
    }
}
