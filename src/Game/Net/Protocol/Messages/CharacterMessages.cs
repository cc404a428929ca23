/*
 * Carries the choice of a character, changes of name and account, and the sums paid.
 * NewCharacterRequest or EnterGameRequest goes out after the login, and Success in its response
 * says whether to read the result or ErrMsg. Sums have WhenSet and a Has property, so that a total
 * of zero is not taken for no news.
 */
namespace Lampshore.Game;

// Characters, their accounts and what they have paid. Money is in fen.

public sealed class EnterGameRequest : ProtoObject
{
    [Field(1)] public long Id { get; set => field = Mark(value); }
}

public sealed class EnterGameResponse : ProtoObject
{
    [Field(1)] public bool Success { get; set => field = Mark(value); }
    [Field(2)] public string ErrMsg { get; set => field = Mark(value); }
    [Field(3)] public long CharacterId { get; set => field = Mark(value); }
    /// <summary>
    /// The tables of the save. The list starts empty, so a character without tables gives no
    /// entries, and not null.
    /// </summary>
    [Field(4)] public List<GameEntityData> GameEntities { get; } = [];
    [Field(5, WhenSet = true)] public int UnreadMailCount { get; set => field = Mark(value); }

    public bool HasUnreadMailCount => HasFieldFlag(5);
}

public sealed class CharacterData : ProtoObject
{
    [Field(1)] public long Id { get; set => field = Mark(value); }
    [Field(2)] public string Name { get; set => field = Mark(value); }
    [Field(3, WhenSet = true)] public long Totalpay { get; set => field = Mark(value); }

    public bool HasTotalpay => HasFieldFlag(3);
}

public sealed class NewCharacterRequest : ProtoObject
{
    [Field(1)] public string Name { get; set => field = Mark(value); }
}

public sealed class NewCharacterResponse : ProtoObject
{
    [Field(1)] public bool Success { get; set => field = Mark(value); }
    [Field(2)] public CharacterData Character { get; set => field = Mark(value); }
    [Field(3)] public string ErrMsg { get; set => field = Mark(value); }
}

/// <summary>
/// AccountData and UserData share fields 1 and 2, so a field added to either must start at 3. With
/// two flags a message can bring one total alone: 600 with only HasPayMoneyOfDay true means 6 yuan
/// for the day and says nothing of the month.
/// </summary>
public abstract class PayTotals : ProtoObject
{
    [Field(1, WhenSet = true)] public int PayMoneyOfDay { get; set => field = Mark(value); }
    [Field(2, WhenSet = true)] public int PayMoneyOfMonth { get; set => field = Mark(value); }

    public bool HasPayMoneyOfDay => HasFieldFlag(1);
    public bool HasPayMoneyOfMonth => HasFieldFlag(2);
}

/// <summary>Paid with the login account, in any game.</summary>
public sealed class AccountData : PayTotals;

/// <summary>Paid in this game.</summary>
public sealed class UserData : PayTotals;

public sealed class ChangeAccountRequest : ProtoObject
{
    [Field(1)] public string Name { get; set => field = Mark(value); }
    /// <summary>
    /// Zero is a valid moment, at the start of 1970, and earlier birthdays are negative, so
    /// HasBirthTimestamp and not a test for zero shows whether one was given.
    /// </summary>
    [Field(2, WhenSet = true)] public long BirthTimestamp { get; set => field = Mark(value); }

    public bool HasBirthTimestamp => HasFieldFlag(2);
}

/// <summary>The value is the account's new name, or the reason for a refusal.</summary>
public sealed class ChangeAccountResponse : ProtoObject
{
    [Field(1)] public bool Success { get; set => field = Mark(value); }
    [Field(2)] public string Value { get; set => field = Mark(value); }
}

public sealed class ChangeNameRequest : ProtoObject
{
    [Field(1)] public string Name { get; set => field = Mark(value); }
}

public sealed class ChangeNameResponse : ProtoObject
{
    [Field(1)] public bool Success { get; set => field = Mark(value); }
}

public sealed class DisconnectionRequest : ProtoObject
{
    [Field(1)] public string Message { get; set => field = Mark(value); }
}
