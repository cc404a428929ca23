/*
 * Holds the messages of matchmaking and of the battle server as numbered fields. Setters store
 * what Mark returns, and a field with WhenSet has a Has property that reads the flag of the same
 * number, so that zero or false can be told from a value that was not given. Lists have no setter:
 * they start empty and are filled in place, without Mark. Matching leads to
 * BattleMatchingCompletionResponse, which holds the endpoint and the login request for the battle
 * server.
 */
namespace Lampshore.Game;

// Matching and the battle server. The protocol has them; the game neither sends nor handles any.

public enum BattleMatchStatus : byte { None, Faulted, Canceled }

public sealed class StartBattleMatchRequest : ProtoObject
{
    [Field(1)] public string Avatar { get; set => field = Mark(value); }
    [Field(2)] public string Data { get; set => field = Mark(value); }
}

public sealed class BattleMatchingCharacterData : ProtoObject
{
    [Field(1)] public long ID { get; set => field = Mark(value); }
    [Field(2)] public string Name { get; set => field = Mark(value); }
    [Field(3)] public string Avatar { get; set => field = Mark(value); }
}

public sealed class BattleMatchingSuccessResponse : ProtoObject
{
    [Field(1)] public List<BattleMatchingCharacterData> Characters { get; } = [];
}

public sealed class BattleMatchingFaultResponse : ProtoObject
{
    /// <summary>
    /// Without WhenSet there is no Has property, so None, which is zero, is also what a status that
    /// was not set reads as.
    /// </summary>
    [Field(1)] public BattleMatchStatus Status { get; set => field = Mark(value); }
    [Field(2)] public string Error { get; set => field = Mark(value); }
}

public sealed class BattleMatchingPreparationResponse : ProtoObject
{
    [Field(1)] public long CharacterID { get; set => field = Mark(value); }
}

public sealed class BattleMatchingCompletionResponse : ProtoObject
{
    [Field(1)] public EndpointData Endpoint { get; set => field = Mark(value); }
    /// <summary>
    /// Has the type that IUnauthorizedBattleServerCommand.Login takes, so the client gets its
    /// authorization for the battle server here, together with the endpoint.
    /// </summary>
    [Field(2)] public BattleLoginRequest LoginRequest { get; set => field = Mark(value); }
}

public sealed class BattleLoginRequest : ProtoObject
{
    [Field(1)] public AuthorizationData Authorization { get; set => field = Mark(value); }
    [Field(2, WhenSet = true)] public long CharacterID { get; set => field = Mark(value); }

    /// <summary>
    /// The 2 must equal the number in the Field of CharacterID; if one is changed alone, this asks
    /// about another field's flag.
    /// </summary>
    public bool HasCharacterID => HasFieldFlag(2);
}

public sealed class BattleCharacterData : ProtoObject
{
    [Field(1)] public long ID { get; set => field = Mark(value); }
    [Field(2)] public string Name { get; set => field = Mark(value); }
    [Field(3, WhenSet = true)] public int Integral { get; set => field = Mark(value); }
    [Field(4)] public string Data { get; set => field = Mark(value); }

    public bool HasIntegral => HasFieldFlag(3);
}

public sealed class BattlePositionData : ProtoObject
{
    [Field(1)] public int Index { get; set => field = Mark(value); }
    [Field(2, WhenSet = true)] public int Lv { get; set => field = Mark(value); }
    [Field(3)] public BattleCharacterData Character { get; set => field = Mark(value); }

    public bool HasLv => HasFieldFlag(2);
}

public sealed class BattleLoginResponse : ProtoObject
{
    [Field(1)] public bool Success { get; set => field = Mark(value); }
    [Field(2)] public List<BattlePositionData> Positions { get; } = [];
}

public sealed class BattleAttackRequest : ProtoObject
{
    [Field(1)] public int Index { get; set => field = Mark(value); }
    /// <summary>
    /// False is a real result and also what an unset bool reads as; HasResult tells them apart.
    /// </summary>
    [Field(2, WhenSet = true)] public bool Result { get; set => field = Mark(value); }

    public bool HasResult => HasFieldFlag(2);
}

public sealed class BattleRecordData : ProtoObject
{
    [Field(1, WhenSet = true)] public long Timestamp { get; set => field = Mark(value); }
    [Field(2)] public BattleCharacterData Attacker { get; set => field = Mark(value); }
    [Field(3)] public BattleCharacterData Defender { get; set => field = Mark(value); }
    [Field(4, WhenSet = true)] public bool Result { get; set => field = Mark(value); }
    [Field(5, WhenSet = true)] public int Integral { get; set => field = Mark(value); }

    /// <summary>
    /// The flags are 1, 4 and 5, because Attacker and Defender, fields 2 and 3, are objects without
    /// WhenSet.
    /// </summary>
    public bool HasTimestamp => HasFieldFlag(1);
    public bool HasResult => HasFieldFlag(4);
    public bool HasIntegral => HasFieldFlag(5);
}

public sealed class BattleRecordDataListResponse : ProtoObject
{
    [Field(1)] public List<BattleRecordData> Items { get; } = [];
}
