namespace Touchline;

/// <summary>What a client puts into its sign-in, sign-up and password requests.</summary>
public static class AccountKeys
{
    public const string IsGuest = "-userIsGuest", DeviceName = "-userDeviceName", DeviceId = "-userDeviceId", Token = "token",
        Username = "-userName", Password = "-userPassword", Email = "-userEmail", Ip = "-IP", Country = "-Country",
        ResetCode = "-resetPasswordCode", ResetEmail = "-resetPasswordEmail", NewPassword = "-resetPassword";

    /// <summary>Who confirms an e-mail sign-in ("google", "facebook"), and what that provider gave the client.</summary>
    public const string IdentityProvider = "-userIdentityProvider", IdentityToken = "-userIdentityToken";
}
