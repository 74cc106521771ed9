using System.Security.Cryptography;
using System.Text;

namespace Pell2;

/// <summary>
/// Encrypted codes that friends send each other. The plain text is "!!", the id of the sender, for answers also the id of the recipient and the
/// level, and "!!" again.
/// </summary>
public static class InviteCodes
{
    const string Delimiter = "!!", Level = "10";
    const int IdLength = 5, InviteLength = 9, RecruitLength = 16;

    public static string OwnId => Device.Id[..IdLength].ToUpperInvariant();

    /// <summary>Code that invites a friend.</summary>
    public static string Invite(string from) => Encrypt(Delimiter + from + Delimiter);

    /// <summary>Code with which the friend answers.</summary>
    public static string GenerateRecruitCode(string from, string to) => Encrypt(Delimiter + from + to + Level + Delimiter);

    /// <summary>The sender and, for an answer, the recipient. Null if the code is invalid.</summary>
    public static (string from, string to)? Read(string code) => Decrypt(code) switch
    {
        { Length: InviteLength } plainText => (plainText.Substring(Delimiter.Length, IdLength), ""),
        { Length: RecruitLength } plainText when plainText.StartsWith(Delimiter, StringComparison.Ordinal)
            => (plainText.Substring(Delimiter.Length, IdLength), plainText.Substring(Delimiter.Length + IdLength, IdLength)),
        _ => null,
    };

    // ---- Encryption ----

    static Aes CreateCipher()
    {
        byte[] salt = Encoding.UTF8.GetBytes(OnlineSettings.Current.inviteSalt);
        byte[] secret = Rfc2898DeriveBytes.Pbkdf2(OnlineSettings.Current.invitePassPhrase, salt, iterations: 1000, HashAlgorithmName.SHA1, 48);
        var aes = Aes.Create();
        (aes.Key, aes.IV) = (secret[..32], secret[32..]);
        return aes;
    }

    static string Encrypt(string plainText)
    {
        using Aes aes = CreateCipher();
        string encrypted = Convert.ToBase64String(aes.EncryptCbc(Encoding.Unicode.GetBytes(plainText), aes.IV));
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(encrypted));
    }

    /// <summary>Chats and links may have replaced plus signs by spaces.</summary>
    static string Decrypt(string code)
    {
        try
        {
            string encrypted = Encoding.UTF8.GetString(Convert.FromBase64String(code)).Replace(' ', '+');
            using Aes aes = CreateCipher();
            return Encoding.Unicode.GetString(aes.DecryptCbc(Convert.FromBase64String(encrypted), aes.IV));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return "";
        }
    }
}
