using System.Security.Cryptography;
using System.Text;

namespace Lampshore.Game;

/// <param name="Timestamp">In Unix seconds.</param>
public sealed record Authorization(string Account, long Timestamp, string Token);

/// <summary>Proves to the login service that a request comes from the game: both know the access key.</summary>
public sealed class ClientCredentials(string account, string accessKey)
{
    public string Account { get; } = account ?? throw new ArgumentNullException(nameof(account));

    public string AccessKey { get; } = accessKey ?? throw new ArgumentNullException(nameof(accessKey));

    /// <summary>In lower-case hexadecimal digits. The servers dictate this hash.</summary>
    public static string Md5(string encryptText) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(encryptText)));

    public Authorization Create() => Create(TimeUtil.UnixNow);

    public Authorization Create(long timestamp)
    {
        char[] signed = [.. $"{Account}{AccessKey}{timestamp}"];
        Array.Sort(signed);
        return new(Account, timestamp, Md5(new(signed)));
    }
}
