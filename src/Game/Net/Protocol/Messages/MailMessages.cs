/*
 * Holds the messages of the mailbox, which the client fetches in portions and whose mails it
 * reads, collects or deletes by id. MailData is a whole mail; AbstractMailData has only id and
 * state, enough to update many known mails at once. GetMailsResponse returns Index and Total with
 * its items, so that a portion can be placed in the full list.
 */
namespace Lampshore.Game;

// The mailbox.

public enum MailStatus : byte { None, Read, Received }

/// <summary>Its rewards are a JSON array of objects with "ClassName", "Type", "Count" and, in a "FullAward", "TypeID".</summary>
public sealed class MailData : ProtoObject
{
    [Field(1)] public long Id { get; set => field = Mark(value); }
    [Field(2)] public string Title { get; set => field = Mark(value); }
    [Field(3)] public string Content { get; set => field = Mark(value); }
    /// <summary>
    /// May be null, as for a mail without rewards, so test it before parsing the JSON.
    /// </summary>
    [Field(4)] public string? AwardString { get; set => field = Mark(value); }
    /// <summary>
    /// None and an unset status both read as zero; HasStatus tells them apart, a test that
    /// AbstractMailData does not offer.
    /// </summary>
    [Field(5, WhenSet = true)] public MailStatus Status { get; set => field = Mark(value); }
    [Field(6, WhenSet = true)] public long CreationTimestamp { get; set => field = Mark(value); }

    public bool HasStatus => HasFieldFlag(5);
    public bool HasCreationTimestamp => HasFieldFlag(6);
}

public sealed class AbstractMailData : ProtoObject
{
    [Field(1)] public long Id { get; set => field = Mark(value); }
    [Field(2)] public MailStatus Status { get; set => field = Mark(value); }
}

public sealed class AbstractMailDataListResponse : ProtoObject
{
    [Field(1)] public List<AbstractMailData> Items { get; } = [];
}

public sealed class GetMailsRequest : ProtoObject
{
    [Field(1)] public int Index { get; set => field = Mark(value); }
    [Field(2)] public int Count { get; set => field = Mark(value); }
}

public sealed class GetMailsResponse : ProtoObject
{
    [Field(1)] public int Total { get; set => field = Mark(value); }
    [Field(2)] public int Index { get; set => field = Mark(value); }
    [Field(3)] public List<MailData> Items { get; } = [];
}

public sealed class DeleteAllMailRequest : ProtoObject
{
    [Field(1)] public bool Forcible { get; set => field = Mark(value); }
}
