namespace Touchline;

/// <summary>What a provider vouches for: an address and the token that proves it to the master server.</summary>
public sealed record SocialAccount(string Email, string Name, string IdentityToken);

/// <summary>Signs in through another service. Without one that is set up the answer is none.</summary>
public interface ISocialSignIn
{
    bool IsConfigured { get; }
    Task<SocialAccount?> SignInAsync();
    void SignOut();
}

/// <summary>A computer on which no such service is set up.</summary>
public sealed class NoSocialSignIn : ISocialSignIn
{
    public bool IsConfigured => false;
    public Task<SocialAccount?> SignInAsync() => Task.FromResult<SocialAccount?>(null);
    public void SignOut() { }
}
