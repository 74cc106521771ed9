using System.Security.Cryptography;
using System.Text;

namespace Pell2;

/// <summary>
/// What friends send each other, written so that nobody can read or invent one by hand. "!!", who sends it, for an answer also whom it's
/// for and the level, and "!!" again.
/// </summary>
public static class InviteCodes
{
    const string Mark = "!!", Level = "10";
    const int IdLength = 5, InviteLength = 9, RecruitLength = 16;

    public static string OwnId => Device.Id[..IdLength].ToUpperInvariant();

    /// <summary>For a friend who doesn't play yet.</summary>
    public static string Invite(string from) => Write(Mark + from + Mark);

    /// <summary>The friend's answer.</summary>
    public static string GenerateRecruitCode(string from, string to) => Write(Mark + from + to + Level + Mark);

    /// <summary>Who sent it and, if it's an answer, to whom. None for anything else.</summary>
    public static (string from, string to)? Read(string code) => Decrypt(code) switch
    {
        { Length: InviteLength } plain => (plain.Substring(Mark.Length, IdLength), ""),
        { Length: RecruitLength } plain when plain.StartsWith(Mark, StringComparison.Ordinal)
            => (plain.Substring(Mark.Length, IdLength), plain.Substring(Mark.Length + IdLength, IdLength)),
        _ => null,
    };

    // ---- The cipher ----

    static Aes Cipher()
    {
        byte[] salt = Encoding.UTF8.GetBytes(OnlineSettings.Current.inviteSalt);
        byte[] secret = Rfc2898DeriveBytes.Pbkdf2(OnlineSettings.Current.invitePassPhrase, salt, iterations: 1000, HashAlgorithmName.SHA1, 48);
        var aes = Aes.Create();
        (aes.Key, aes.IV) = (secret[..32], secret[32..]);
        return aes;
    }

    static string Write(string plain)
    {
        using Aes aes = Cipher();
        string inner = Convert.ToBase64String(aes.EncryptCbc(Encoding.Unicode.GetBytes(plain), aes.IV));
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(inner));
    }

    /// <summary>On its way through a chat or a link, a plus may have become a blank.</summary>
    static string Decrypt(string code)
    {
        try
        {
            string inner = Encoding.UTF8.GetString(Convert.FromBase64String(code)).Replace(' ', '+');
            using Aes aes = Cipher();
            return Encoding.Unicode.GetString(aes.DecryptCbc(Convert.FromBase64String(inner), aes.IV));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return "";
        }
    }
}
