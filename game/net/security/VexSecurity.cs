/*
 * Covers both ends of admission and the encryption of data. A client proves the application key
 * with a salted hash, which the server checks by deriving it again from its own key; either step
 * can be replaced by a provider. GetAesKey sends a public RSA key, decrypts the secret that comes
 * back and keeps it per connection until that closes. The AES methods don't use this store:
 * callers pass them the secret.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Turf;

namespace Touchline;

public delegate void ClientAuthenticatorProviderDelegate(IClientSocket connection, SuccessCallback callback);
public delegate void ClientValidattorProviderDelegate(ProvideServerAccessCheckPacket accessCheckOptions, SuccessCallback callback);
/// <summary>
/// A null level means the request failed and the error says why; on success the error is empty.
/// </summary>
public delegate void PermissionLevelCallback(int? permissionLevel, string error);

/// <summary>Password hashes, admission to servers, permission levels and encryption.</summary>
public sealed class VexSecurity : VexBaseClient
{
    // A hash is "iterations:salt:hash"; other numbers than these are read as well.
    public const int SALT_BYTE_SIZE = 24, HASH_BYTE_SIZE = 24, PBKDF2_ITERATIONS = 1000;
    /// <summary>
    /// Positions after splitting a hash at its colons. Base64 contains no colon, so a well-formed
    /// hash has three parts.
    /// </summary>
    public const int ITERATION_INDEX_IN_HASH = 0, SALT_INDEX_IN_HASH = 1, PBKDF2_INDEX_IN_HASH = 2;

    const int ShortestHash = 16; // bytes; who may send hashes could guess a shorter one, or send none
    const int MostIterationsOfStranger = 50_000, LongestProof = 256; // more would keep the server busy
    const int IvSize = 16, LengthSize = 4;

    /// <summary>
    /// Fixed, because both ends derive the AES key from the secret alone. Data encrypted under
    /// another salt can't be read.
    /// </summary>
    static readonly byte[] Salt = "t0uchl1nePitch"u8.ToArray();

    /// <summary>
    /// GetAesKey adds the entries and DropClosedConnections removes them.
    /// </summary>
    readonly ConcurrentDictionary<IClientSocket, EncryptionData> encryptionData = [];
    ClientAuthenticatorProviderDelegate? clientAuthenticatorProvider;
    ClientValidattorProviderDelegate? clientValidatorProvider;

    public VexSecurity(IClientSocket connection) : base(connection) => RsaKeySize = Vex.Args.AsInt("-vexRsaKeySize", 512);

    public event Action? OnPermissionsLevelChangedEvent;

    public int RsaKeySize { get; set; }
    public int CurrentPermissionLevel { get; private set; }

    public string CreateHash(string password)
    {
        // A new salt each time, so the same password gives different texts. They are 70 characters
        // long: 4 for the iterations, two colons, and 32 for each 24 bytes in Base64.
        byte[] salt = RandomNumberGenerator.GetBytes(SALT_BYTE_SIZE);
        return $"{PBKDF2_ITERATIONS}:{Convert.ToBase64String(salt)}:{Convert.ToBase64String(PBKDF2(password, salt, PBKDF2_ITERATIONS, HASH_BYTE_SIZE))}";
    }

    /// <summary>A text that is no hash fails.</summary>
    public bool ValidatePassword(string password, string correctHash)
    {
        string[] parts = correctHash.Split(':');
        // Malformed text throws here, in the Base64 conversion or in the number parsing; false
        // means a readable hash that doesn't match.
        if (parts.Length != 3) throw new FormatException("This is no password hash");
        byte[] salt = Convert.FromBase64String(parts[SALT_INDEX_IN_HASH]), hash = Convert.FromBase64String(parts[PBKDF2_INDEX_IN_HASH]);
        int iterations = int.Parse(parts[ITERATION_INDEX_IN_HASH]);
        // The length is tested first, so a hash that is too short costs no derivation. Deriving as
        // many bytes as the hash holds lets other sizes be checked.
        return hash.Length >= ShortestHash && SlowEquals(hash, PBKDF2(password, salt, iterations, hash.Length));
    }

    /// <summary>
    /// The hash text doesn't name the algorithm, so changing SHA1 here would make existing hashes
    /// fail.
    /// </summary>
    public byte[] PBKDF2(string password, byte[] salt, int iterations, int outputBytes) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA1, outputBytes);

    /// <summary>Takes the same time wherever they differ.</summary>
    public bool SlowEquals(byte[] a, byte[] b) => CryptographicOperations.FixedTimeEquals(a, b);

    /// <summary>
    /// Null brings back the built-in proof, and likewise the built-in check below.
    /// </summary>
    public void SetClientAuthenticator(ClientAuthenticatorProviderDelegate? provider) => clientAuthenticatorProvider = provider;
    public void SetClientValidator(ClientValidattorProviderDelegate? provider) => clientValidatorProvider = provider;

    /// <summary>A client asks to be admitted.</summary>
    public void AuthenticateConnection(IClientSocket connection, SuccessCallback callback) => (clientAuthenticatorProvider ?? ProveApplicationKey)(connection, callback);

    /// <summary>A server decides on admission.</summary>
    public void ValidateConnection(ProvideServerAccessCheckPacket accessCheckOptions, SuccessCallback callback) => (clientValidatorProvider ?? CheckApplicationKey)(accessCheckOptions, callback);

    public void RequestPermissionLevel(string key, PermissionLevelCallback callback) => RequestPermissionLevel(key, callback, Connection);

    public void RequestPermissionLevel(string key, PermissionLevelCallback callback, IClientSocket connection) => connection.SendMessage(VexOpCodes.PermissionLevelRequest, key, (status, response) =>
    {
        if (status != ResponseStatus.Success)
        {
            // There is no response when the connection was down; an empty one gives the same text.
            callback(null, response?.AsString("Unknown error") ?? "Unknown error");
            return;
        }
        // Stored before the event and the callback, so both see the new level.
        CurrentPermissionLevel = response!.AsInt();
        OnPermissionsLevelChangedEvent?.Invoke();
        callback(CurrentPermissionLevel, "");
    });

    /// <summary>The secret that this connection shares with its server, asked for once; null when there is none.</summary>
    public void GetAesKey(Action<string?> callback, IClientSocket connection)
    {
        // The first call for a connection starts making its key pair; later calls find the same
        // entry.
        var data = encryptionData.GetOrAdd(connection, client =>
        {
            client.OnConnectionCloseEvent += DropClosedConnections;
            return new(RsaKeySize);
        });
        // A known secret is handed over before this method returns, otherwise once the server has
        // answered.
        if (data.ClientAesKey != null) callback(data.ClientAesKey);
        else Log.Watch(AskForAesKeyAsync(data, callback, connection), "The key exchange");
    }

    public byte[] EncryptAES(byte[] rawData, string sharedSecret)
    {
        // The length goes in front of the data and is encrypted with it. Ten bytes become 14,
        // padded to 16, and with the IV and its length the result has 36. The string methods add
        // no such prefix, so the two kinds can't be mixed.
        byte[] data = new byte[LengthSize + rawData.Length];
        BinaryPrimitives.WriteInt32BigEndian(data, rawData.Length);
        rawData.CopyTo(data, LengthSize);
        return Encrypt(data, sharedSecret);
    }

    public byte[] DecryptAES(byte[] encryptedData, string sharedSecret)
    {
        byte[] data = Decrypt(encryptedData, sharedSecret);
        // Cuts out as many bytes as the prefix says; a length that doesn't fit the data throws.
        return data.AsSpan(LengthSize, BinaryPrimitives.ReadInt32BigEndian(data)).ToArray();
    }

    public string EncryptStringAES(string plainText, string sharedSecret) => Convert.ToBase64String(Encrypt(plainText.ToBytes(), sharedSecret));
    public string DecryptStringAES(string cipherText, string sharedSecret) => Encoding.UTF8.GetString(Decrypt(Convert.FromBase64String(cipherText), sharedSecret));

    void ProveApplicationKey(IClientSocket connection, SuccessCallback callback)
    {
        var proof = new ProvideServerAccessCheckPacket { DeviceId = CreateHash(Device.Id), ApplicationKey = CreateHash(Vex.Settings.ApplicationKey) };
        connection.SendMessage(VexOpCodes.ServerAccessRequest, proof, (status, response) =>
        {
            // Without a connection there is no response, and the error stays empty.
            string error = status == ResponseStatus.Success ? "" : response?.AsString() ?? "";
            if (status != ResponseStatus.Success) Logs.Error(error);
            callback(status == ResponseStatus.Success, error);
        });
    }

    void CheckApplicationKey(ProvideServerAccessCheckPacket accessCheckOptions, SuccessCallback callback)
    {
        string proof = accessCheckOptions.ApplicationKey;
        // The sender chooses the iterations, so they are judged before any hashing: 1000 passes,
        // 60000 is refused at once. A first part that is no number passes too, but
        // ValidatePassword then throws before it derives anything.
        bool isCheap = proof.Length <= LongestProof && (!int.TryParse(proof.Split(':')[0], out int iterations) || iterations <= MostIterationsOfStranger);
        if (isCheap && ValidatePassword(Vex.Settings.ApplicationKey, proof)) callback(true, "");
        else callback(false, "Application key is not valid");
    }

    async Task AskForAesKeyAsync(EncryptionData data, Action<string?> callback, IClientSocket connection)
    {
        var csp = await data.ClientsCsp;
        // False leaves the private half out.
        var publicKey = csp.ExportParameters(false);
        connection.SendMessage(VexOpCodes.AesKeyRequest, new RSAParametersPacket { exponent = publicKey.Exponent!, modulus = publicKey.Modulus! }, (status, response) =>
        {
            // Calls made before the first answer each send a request. Once a secret is stored,
            // further answers are ignored and their callbacks get the stored one. The server must
            // encrypt the text as UTF-16. After a failure the callback gets null, and the next
            // GetAesKey asks again.
            if (data.ClientAesKey == null && status == ResponseStatus.Success) data.ClientAesKey = Encoding.Unicode.GetString(csp.Decrypt(response!.AsBytes(), RSAEncryptionPadding.Pkcs1));
            callback(data.ClientAesKey);
        });
    }

    void DropClosedConnections(IClientSocket closed)
    {
        // Goes by IsConnected and not by the argument, so one event clears out all connections
        // found closed. TryRemove lets only one of two parallel runs unsubscribe.
        foreach (var connection in encryptionData.Keys)
        {
            if (connection.IsConnected || !encryptionData.TryRemove(connection, out _)) continue;
            connection.OnConnectionCloseEvent -= DropClosedConnections;
        }
    }

    // The length of the IV (little-endian), the IV, then the cipher text.
    static byte[] Encrypt(byte[] data, string sharedSecret)
    {
        using var aes = AesOf(sharedSecret);
        // The first read of aes.IV makes a random one and later reads return the same, so the IV
        // stored below is the one used here. Each call has its own Aes and so its own IV.
        byte[] cipher = aes.EncryptCbc(data, aes.IV), result = new byte[LengthSize + IvSize + cipher.Length];
        BinaryPrimitives.WriteInt32LittleEndian(result, IvSize);
        aes.IV.CopyTo(result, LengthSize);
        cipher.CopyTo(result, LengthSize + IvSize);
        return result;
    }

    static byte[] Decrypt(byte[] data, string sharedSecret)
    {
        using var aes = AesOf(sharedSecret);
        var stream = new MemoryStream(data);
        byte[] iv = ReadByteArray(stream);
        // The stream now stands behind the IV, at 20 for one of 16 bytes, where the cipher text
        // begins.
        return aes.DecryptCbc(data.AsSpan((int)stream.Position), iv);
    }

    static byte[] ReadByteArray(MemoryStream stream)
    {
        Span<byte> length = stackalloc byte[LengthSize];
        if (stream.ReadAtLeast(length, LengthSize, throwOnEndOfStream: false) < LengthSize) throw new InvalidDataException("Stream did not contain properly formatted byte array");
        int size = BinaryPrimitives.ReadInt32LittleEndian(length);
        // Checked before allocating, so a false length can't claim a huge array.
        if (size < 0 || size > stream.Length - stream.Position) throw new InvalidDataException("Did not read byte array properly");
        byte[] bytes = new byte[size];
        stream.ReadExactly(bytes);
        return bytes;
    }

    static Aes AesOf(string sharedSecret)
    {
        var aes = Aes.Create();
        // 32 bytes select AES-256. The derivation runs for each encryption and decryption; the
        // caller disposes the result.
        aes.Key = Rfc2898DeriveBytes.Pbkdf2(sharedSecret, Salt, PBKDF2_ITERATIONS, HashAlgorithmName.SHA1, 32);
        return aes;
    }

    /// <summary>The keys of one connection. The pair takes a moment to make, so another thread does it.</summary>
    sealed class EncryptionData(int keySize)
    {
        public string? ClientAesKey;
        /// <summary>
        /// Starts as soon as the entry is made; awaiting it again gives the same key pair.
        /// </summary>
        public readonly Task<RSA> ClientsCsp = Task.Run(() => RSA.Create(keySize));
    }
}

/// <summary>The public half of a client's key pair.</summary>
public sealed class RSAParametersPacket : SerializablePacket
{
    public byte[] exponent = [], modulus = [];

    public override void ToBinaryWriter(EndianBinaryWriter writer)
    {
        // Each array follows its own length, which tells the reader where it ends. Two bytes of
        // length allow up to 65535 bytes.
        writer.Write((ushort)exponent.Length);
        writer.Write(exponent);
        writer.Write((ushort)modulus.Length);
        writer.Write(modulus);
    }

    public override void FromBinaryReader(EndianBinaryReader reader)
    {
        // The length is read first, as the argument, and the array after it.
        exponent = reader.ReadBytes(reader.ReadUInt16());
        modulus = reader.ReadBytes(reader.ReadUInt16());
    }
}
