/*
 * Gathers the small messages for gift codes, payments, player names, records and broadcasts. Some
 * are generic and get their meaning from the call: IdMessage names a mail in ReadMail, DeleteMail,
 * ReceiveMail and MailDeleted, and Int64Message serves ChangeBirth and ChangeBirthResult.
 * RollMessage, SystemMessage and GameErrorRequest go from the server to the client.
 */
namespace Lampshore.Game;

// Gift codes, paid totals, records, broadcasts and plain values.

public enum GiftStatus { SUCCESS, NULLSTR = 500, USED, AUSED, OVERDUE, FAIL, NETERROR, NOTGAME, COFERROR }

public sealed class CheckGiftRequest : ProtoObject
{
    [Field(1)] public string Gift { get; set => field = Mark(value); }
}

public sealed class CheckGiftResponse : ProtoObject
{
    /// <summary>
    /// SUCCESS is zero, which an unset status reads as too, so check HasStatus before taking it for
    /// a success. The other values count on from 500: USED is 501 and COFERROR 507.
    /// </summary>
    [Field(1, WhenSet = true)] public GiftStatus Status { get; set => field = Mark(value); }

    public bool HasStatus => HasFieldFlag(1);
}

public sealed class TotalPayRequest : ProtoObject
{
    /// <summary>
    /// A string, unlike the long timestamps of other messages, so a DateTime such as
    /// NetManager.GetTotalPay takes has to be formatted for it.
    /// </summary>
    [Field(1)] public string StartTime { get; set => field = Mark(value); }
}

public sealed class TotalPayResponse : ProtoObject
{
    [Field(1)] public int TotalPay { get; set => field = Mark(value); }
}

public sealed class RandPlayerRequest : ProtoObject
{
    [Field(1)] public int Num { get; set => field = Mark(value); }
}

public sealed class RandPlayerResponse : ProtoObject
{
    [Field(1)] public List<RandPlayerData> Player { get; } = [];
}

public sealed class RandPlayerData : ProtoObject
{
    [Field(1)] public string Name { get; set => field = Mark(value); }
}

public sealed class RecordRequest : ProtoObject
{
    /// <summary>
    /// The three fields match action, value and endValue of NetManager.BehaviorRecord, in that
    /// order.
    /// </summary>
    [Field(1)] public string ActionType { get; set => field = Mark(value); }
    [Field(2)] public string ActionValue { get; set => field = Mark(value); }
    [Field(3)] public string ActionValue_end { get; set => field = Mark(value); }
}

public sealed class RollMessage : ProtoObject
{
    [Field(1)] public string Message { get; set => field = Mark(value); }
    [Field(2, WhenSet = true)] public int Times { get; set => field = Mark(value); }

    public bool HasTimes => HasFieldFlag(2);
}

public sealed class SystemMessage : ProtoObject
{
    [Field(1)] public string Message { get; set => field = Mark(value); }
}

public sealed class GameErrorRequest : ProtoObject
{
    [Field(1)] public string Message { get; set => field = Mark(value); }
}

public sealed class IdMessage : ProtoObject
{
    [Field(1)] public long Id { get; set => field = Mark(value); }
}

public sealed class Int64Message : ProtoObject
{
    [Field(1)] public long Value { get; set => field = Mark(value); }
}

/// <summary>No call carries it.</summary>
public sealed class StringMessage : ProtoObject
{
    [Field(1)] public string Value { get; set => field = Mark(value); }
}
