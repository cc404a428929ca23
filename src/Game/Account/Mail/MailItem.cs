using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>One mail, and its envelope in the list.</summary>
public sealed class MailItem : GPanelBase
{
    public MailItem(MailData mail)
    {
        data = mail;
        string awards = string.IsNullOrWhiteSpace(mail.AwardString) ? "[]" : mail.AwardString;
        Rewards = ServerJson.TryRead(awards, "奖励格式错误,无法领取: a mail's rewards", ReadAwards, out var read) ? read : [null];
    }

    public MailData data { get; }

    /// <summary>None stands for one that this version cannot read or does not know.</summary>
    public IReadOnlyList<Reward?> Rewards { get; }

    public bool IsUnread => data.Status == MailStatus.None;
    public bool HasRewardsToTake => Rewards.Count > 0 && data.Status < MailStatus.Received;

    /// <summary>It stays untouched, so that a later version can pay all of it.</summary>
    public bool NeedsNewerVersion => HasRewardsToTake && Rewards.Contains(null);

    /// <summary>Unread first, then those with rewards to take, then the read, then the taken; each the newest first.</summary>
    public static IEnumerable<MailItem> Sorted(IEnumerable<MailItem> mails) => mails
        .OrderBy(mail => mail.data.Status)
        .ThenByDescending(mail => mail.data.Status == MailStatus.Read && mail.HasRewardsToTake)
        .ThenByDescending(mail => mail.data.CreationTimestamp);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var sent = NetManager.ConvertLongToDateTime(data.CreationTimestamp);
        gcom.Title = data.Title ?? "";
        gcom.Text("day").Text = $"{sent.Year}/{sent.Month}/{sent.Day}";
        gcom.Text("time").Text = $"{sent.Hour:00}:{sent.Minute:00}:{sent.Second:00}";
        GetController("c3").Page = Rewards.Count > 0 ? "rewards" : "none";
        Refresh(data.Status);
    }

    /// <summary>A status only ever rises: the late answer to reading a mail must not offer its rewards again.</summary>
    public void Refresh(MailStatus status)
    {
        if (status > data.Status) data.Status = status;
        GetController("c2").Page = IsUnread || HasRewardsToTake ? "new" : "done";
    }

    static List<Reward?> ReadAwards(JsonNode? awards) => [.. awards?.AsArray().Select(ReadAward) ?? []];

    static Reward? ReadAward(JsonNode? award)
    {
        int? id = award.Text("ClassName") switch { "ObjectAward" => 0, "FullAward" => award.Number("TypeID"), _ => null };
        if (id == null) return null;
        var reward = new Reward((RewardType)award.Number("Type"), id.Value, award.Number("Count"));
        return GameManager.CheckRewardIsCorrect(reward) ? reward : null;
    }
}
