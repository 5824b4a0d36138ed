namespace Touchline;

/// <summary>What a provider vouches for: its id of the user, his address unless he keeps it back, and the token that proves both.</summary>
public sealed record SocialAccount(string UserId, string? Email, string IdentityToken)
{
    /// <summary>Fit for the log.</summary>
    public override string ToString() => UserId;
}

public enum SocialOutcome { SignedIn, Canceled, Failed, NotConfigured }

/// <summary>An account when the user is signed in, an error text when it failed.</summary>
public sealed record SocialAnswer(SocialOutcome Outcome, SocialAccount? Account = null, string Error = "");

/// <summary>Signs in through another service; each provider has one.</summary>
public interface ISocialSignIn
{
    bool IsConfigured { get; }

    Task<SocialAnswer> SignInAsync();

    void SignOut();
}

/// <summary>A computer on which no such service is set up.</summary>
public sealed class NoSocialSignIn : ISocialSignIn
{
    public bool IsConfigured => false;

    public Task<SocialAnswer> SignInAsync() => Task.FromResult(new SocialAnswer(SocialOutcome.NotConfigured));

    public void SignOut() { }
}
