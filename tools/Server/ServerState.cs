using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lampshore.Server;

/// <summary>All that the stand-in remembers. It is stored as one JSON file.</summary>
public sealed class ServerState
{
    public string AccessKey { get; init; } = $"{Guid.NewGuid()}".ToUpperInvariant();
    public string SignKey { get; init; } = RandomNumberGenerator.GetHexString(33);
    public string StatisticsKey { get; init; } = RandomNumberGenerator.GetHexString(32);

    public int MaxCharacterCount { get; set; } = 3;

    /// <summary>See <see cref="NetManager.visitoryType"/>.</summary>
    public int VisitorType { get; set; } = 3;

    /// <summary>A game below the first is told that there is a newer one; below the second it may not log in.</summary>
    [JsonConverter(typeof(ReleaseText))]
    public Release NewestRelease { get; set; }

    [JsonConverter(typeof(ReleaseText))]
    public Release OldestRelease { get; set; }

    public bool ShowsPrivacyPolicy { get; set; } = true;

    public List<Annouce> Announcements { get; init; } =
    [
        new("客栈开张", "这台服务器就在你自己的电脑上。\n存档、邮件和活动都由它保管；支付是模拟的，不会产生任何费用，货物会寄到邮箱。"),
        new("见面礼", "在设置里输入礼包码 WELCOME，可以在邮箱里领到钻石。"),
    ];

    /// <summary>Each character may redeem each code once, for so many diamonds.</summary>
    public Dictionary<string, int> GiftCodes { get; init; } = new() { ["WELCOME"] = 200 };

    public List<Character> Characters { get; init; } = [];

    /// <summary>Characters, entities and mails share one series of ids.</summary>
    public long LastId { get; set; } = 1000;

    public long NextId() => ++LastId;

    public static ServerState Read(string? path) =>
        !File.Exists(path) ? new()
        : JsonSerializer.Deserialize<ServerState>(File.ReadAllText(path)) ?? throw new JsonException("It is empty");

    public void Write(string path) => Files.WriteWhole(path, JsonSerializer.SerializeToUtf8Bytes(this));
}

/// <summary>Written as text, since 1.3.1 is no number. Read as either.</summary>
sealed class ReleaseText : JsonConverter<Release>
{
    public override Release Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Release.Parse(reader.TokenType == JsonTokenType.String ? reader.GetString()! : Encoding.UTF8.GetString(reader.ValueSpan), null);

    public override void Write(Utf8JsonWriter writer, Release release, JsonSerializerOptions options) =>
        writer.WriteStringValue($"{release}");
}

public sealed class Character
{
    public long Id { get; init; }
    public string Account { get; set; } = "";
    public string Name { get; set; } = "";
    public List<GameEntityData> Entities { get; init; } = [];

    /// <summary>Newest first.</summary>
    public List<MailData> Mails { get; init; } = [];

    public List<Payment> Payments { get; init; } = [];
    public List<string> UsedCodes { get; init; } = [];

    public CharacterData Describe() => new() { Id = Id, Name = Name, Totalpay = PaidSince(DateTime.MinValue) };

    public int PaidSince(DateTime start) => Payments.Where(payment => payment.Time >= start).Sum(payment => payment.Fen);
}

/// <param name="Receipt">What it was reported with, if it was.</param>
public sealed record Payment(DateTime Time, int Fen, string? Receipt = null);
