/*
 * Checks the password hashes, the AES encryption and the random texts of the framework against
 * fixed lengths and forms. Hashes and ciphertexts carry what is needed to read them back, such as
 * the iteration count and the salt, so a change of layout would make texts that are already stored
 * unreadable.
 */
namespace Touchline.Tests;

/// <summary>Hashes and encryption, whose texts are stored and travel.</summary>
public class SecurityTests
{
    static readonly VexSecurity Security = Vex.Security;

    [Theory]
    [InlineData("secret", 1000, 24, true)]
    [InlineData("", 1000, 24, true)]
    [InlineData("secret", 5000, 32, true)]
    [InlineData("secret", 1000, 1, false)] // one of 256 passwords would do
    public void Hashes_are_accepted_when_they_are_long_enough(string password, int iterations, int length, bool accepted)
    {
        byte[] salt = [1, 2, 3, 4, 5, 6, 7, 8];
        // The text is put together by hand, so validation must take iterations and salt from it
        // and not from its own settings. The one-byte hash does match its password and is refused
        // for its length alone.
        string hash = $"{iterations}:{Convert.ToBase64String(salt)}:{Convert.ToBase64String(Security.PBKDF2(password, salt, iterations, length))}";
        Assert.Equal(accepted, Security.ValidatePassword(password, hash));
        Assert.False(Security.ValidatePassword(password + "x", hash));
    }

    [Fact]
    public void Passwords_get_a_new_hash_each_time()
    {
        string one = Security.CreateHash("secret"), other = Security.CreateHash("secret");
        Assert.NotEqual(one, other);
        Assert.Equal(70, one.Length);
        Assert.True(Security.ValidatePassword("secret", one) && Security.ValidatePassword("secret", other));
        // A malformed text throws and doesn't count as a wrong password, so callers must expect
        // both outcomes.
        Assert.Throws<FormatException>(() => Security.ValidatePassword("secret", "no hash"));
    }

    [Fact]
    public void Only_the_secret_decrypts()
    {
        // Four bytes hold the length of the initialization vector, 16 bytes are the vector, and 16
        // are the one block that padding makes of empty data.
        Assert.Equal(4 + 16 + 16, Security.EncryptAES([], "secret").Length);
        Assert.Equal([1, 2, 3], Security.DecryptAES(Security.EncryptAES([1, 2, 3], "secret"), "secret"));
        string text = Security.EncryptStringAES("Đội bóng", "secret");
        Assert.Equal("Đội bóng", Security.DecryptStringAES(text, "secret"));
        Assert.ThrowsAny<Exception>(() => Security.DecryptAES(Security.EncryptAES([1, 2, 3], "secret"), "other"));
        // The header announces 16 bytes and only one follows, which must be noticed before any
        // decryption.
        Assert.Throws<InvalidDataException>(() => Security.DecryptAES([16, 0, 0, 0, 1], "secret"));
    }

    [Fact]
    public void Random_texts_have_their_form()
    {
        var helper = Vex.Helper;
        // Lengths are clamped and not refused: 0 becomes 1 and 1000 becomes 512.
        Assert.Equal((1, 512, 8), (helper.CreateRandomAlphanumericString(0).Length, helper.CreateRandomDigitsString(1000).Length, helper.CreateRandomAlphanumericString(8).Length));
        Assert.Matches("^[0-9a-fA-F]{4}(-[0-9a-fA-F]{4}){2}$", helper.CreateFriendlyId());
        Assert.Matches("^[0-9a-f]{24}$", helper.CreateID_16());
        Assert.Matches("^[0-9]{24}$", helper.CreateID_10());
    }
}
