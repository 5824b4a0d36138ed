/*
 * Makes ids, codes and hashes, and asks an outside service for the public address. The random
 * texts and the padded ids go through Padded, which copies a given start and fills the rest with
 * characters drawn by the Random property. By default that is SecureRandom, which takes its
 * numbers from the system's cryptographic generator. The plain GUID methods bypass it.
 */
using System.Security.Cryptography;
using Turf;

namespace Touchline;

/// <summary>Ids, random texts and the like.</summary>
public sealed class VexHelper
{
    const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    const string PublicAddressService = "https://api.ipify.org";
    const int LongestText = 512;

    /// <summary>Codes and secrets come from here: whatever replaces it must be unpredictable too.</summary>
    public Random Random { get; set; } = new SecureRandom();

    public string CreateRandomAlphanumericString(int length) => RandomText(Alphabet, length);
    public string CreateRandomDigitsString(int length) => RandomText("0123456789", length);

    public Guid CreateGuid() => Guid.NewGuid();
    public string CreateGuidString() => Guid.NewGuid().ToString();
    public string CreateGuidStringN() => Guid.NewGuid().ToString("N");

    /// <summary>Like "1a2b-3c4d-5E6F".</summary>
    public string CreateFriendlyId()
    {
        // The hash gives at most eight lower-case hex digits and Padded fills up to twelve with
        // upper-case ones, so at least the last group is random; a hash of 1a2b3c4 leaves five
        // random characters.
        string id = Padded(Convert.ToBase64String(Guid.NewGuid().ToByteArray()).ToUint32Hash().ToString("x"), 12, "0123456789ABCDEF");
        return $"{id[..4]}-{id[4..8]}-{id[8..]}";
    }

    /// <summary>The seconds since 1970, then random digits: 24 in all.</summary>
    public string CreateID_16() => Padded(UnixSeconds.ToString("X"), 24, "0123456789ABCDEF").ToLowerInvariant();
    /// <summary>
    /// Ten digits of seconds leave 14 random ones; as the time stands first, ids from later seconds
    /// sort higher.
    /// </summary>
    public string CreateID_10() => Padded(UnixSeconds.ToString(), 24, "0123456789");

    public ushort CreateUInt16Hash(string text) => text.ToUint16Hash();
    public uint CreateUInt32Hash(string text) => text.ToUint32Hash();

    /// <summary>Asks an outside service and waits for it: not from the main thread. Empty when it can't tell.</summary>
    public string GetPublicIp()
    {
        try
        {
            using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(5) };
            using var answer = client.Send(new(HttpMethod.Get, PublicAddressService));
            if (answer.IsSuccessStatusCode) return new StreamReader(answer.Content.ReadAsStream()).ReadToEnd();
            Logs.Error($"The following error occurred : {(int)answer.StatusCode}, {answer.ReasonPhrase}");
        }
        catch (HttpRequestException e)
        {
            Logs.Error($"The following error occurred : {e.HttpRequestError}");
        }
        catch (Exception e)
        {
            // A timeout arrives here, as a TaskCanceledException and not as an
            // HttpRequestException.
            Logs.Error($"The following Exception was raised : {e.Message}");
        }
        return "";
    }

    /// <summary>
    /// Each argument gets a space after it, so the result ends with one: "say", " hi ", "you" from
    /// 1 give "hi you ".
    /// </summary>
    public string JoinCommandArgs(string[] args, int from) => string.Concat(args.Skip(from).Select(arg => arg.Trim() + " "));

    static long UnixSeconds => new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds();

    /// <summary>
    /// Lengths out of range are bent, not refused: 0 gives one character, 1000 gives 512.
    /// </summary>
    string RandomText(string characters, int length) => Padded("", Math.Clamp(length, 1, LongestText), characters);

    /// <summary>
    /// The start must not be longer than length, or CopyTo throws.
    /// </summary>
    string Padded(string start, int length, string characters) => string.Create(length, (start, characters, Random), static (text, from) =>
    {
        from.start.CopyTo(text);
        for (int i = from.start.Length; i < text.Length; i++) text[i] = from.characters[from.Random.Next(from.characters.Length)];
    });

    /// <summary>Nobody can guess it, and any thread may ask.</summary>
    sealed class SecureRandom : Random
    {
        public override int Next() => Next(int.MaxValue);
        /// <summary>
        /// GetInt32 throws for an empty range, so a bound of zero or less gives 0 instead.
        /// </summary>
        public override int Next(int maxValue) => maxValue > 0 ? RandomNumberGenerator.GetInt32(maxValue) : 0;
        public override int Next(int minValue, int maxValue) => maxValue > minValue ? RandomNumberGenerator.GetInt32(minValue, maxValue) : minValue;
        public override void NextBytes(byte[] buffer) => RandomNumberGenerator.Fill(buffer);
        public override void NextBytes(Span<byte> buffer) => RandomNumberGenerator.Fill(buffer);
        public override double NextDouble() => Sample();

        protected override double Sample()
        {
            Span<byte> bytes = stackalloc byte[8];
            RandomNumberGenerator.Fill(bytes);
            // Keeps the top 53 of 64 bits, as many as a double holds exactly, and scales them by
            // 2^-53, so the result can be 0 but never reaches 1.
            return (BitConverter.ToUInt64(bytes) >> 11) * (1.0 / (1ul << 53));
        }
    }
}
