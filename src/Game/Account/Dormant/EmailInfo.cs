using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>A mail in the gateway's JSON form. The mailbox shows the game server's mails instead, so nothing makes one.</summary>
public sealed class EmailInfo
{
    const int PlainMail = 1, FirstKnownKind = 2, LastKnownKind = 7;

    public readonly int id;
    public readonly string title, detial;
    public readonly DateTime time;
    public readonly List<Reward> rewardlist = [];

    /// <summary>There is nothing left to take.</summary>
    public readonly bool isopen;

    /// <exception cref="FormatException">A member is missing or no number.</exception>
    public EmailInfo(JsonNode mail)
    {
        id = mail.Number("MailID");
        title = mail.Text("title");
        detial = mail.Text("content");
        time = DateTimeOffset.FromUnixTimeSeconds(mail.Value<long>("SendTime")).LocalDateTime;
        if (mail.Number("type") != PlainMail) ReadAwards(mail.Elements("awards"));
        isopen = rewardlist.Count == 0 || mail.Number("is_use") == 1;
    }

    static RewardType ConvertRewardType(int kind) => kind is >= FirstKnownKind and <= LastKnownKind ? (RewardType)kind : RewardType.Coin;

    /// <summary>An award without an id has that of the one before it.</summary>
    void ReadAwards(JsonArray awards)
    {
        int item = 0;
        foreach (var award in awards)
        {
            if (award.Has("itemid")) item = award.Number("itemid");
            rewardlist.Add(new(ConvertRewardType(award.Number("P_ID")), item, award.Number("num")));
        }
    }
}
