/*
 * Describes what passes between the client, the login service and the game server until the
 * characters are known. The client sends LoginRequest, and LoginResponse gives it the game
 * server's Endpoint and a GameLoginRequest. The client hands that request to
 * IGameServerUnknownService.Login and gets a GameLoginResponse with rules, characters and paid
 * totals. Optional fields have WhenSet and a Has property, which must use the same field number.
 */
namespace Lampshore.Game;

// The two steps of a login: bare messages on the login endpoint, then calls on the game endpoint.

public enum LoginStatusCode
{
    /// <summary>
    /// The names without a number count on from 100: Unauthorization is 101 and LowVersion 107.
    /// Zero has no name, so an ErrCode that was not set is not OK. A name put in the middle would
    /// shift the later ones away from the values the server sends.
    /// </summary>
    OK = 1, InvalidParam = 100, Unauthorization, NotAvailableService, NotOpen, Forbidden, Refused, NoAccess, LowVersion,
}

/// <summary>Which of the two records of payments the spending limits count.</summary>
public enum GameAddictionCategory : byte { None, Account, User }

public sealed class LoginRequest : ProtoObject
{
    [Field(1)] public string Name { get; set => field = Mark(value); }
    /// <summary>
    /// Belongs to Token: ClientCredentials.Create hashes the timestamp into the token, so both must
    /// come from the same Authorization.
    /// </summary>
    [Field(2)] public long Timestamp { get; set => field = Mark(value); }
    [Field(3)] public string Token { get; set => field = Mark(value); }
    [Field(4)] public long GameId { get; set => field = Mark(value); }
    [Field(5, WhenSet = true)] public bool IsVisitor { get; set => field = Mark(value); }
    [Field(6, WhenSet = true)] public long BirthTimestamp { get; set => field = Mark(value); }
    [Field(7, WhenSet = true)] public int Version { get; set => field = Mark(value); }

    public bool HasIsVisitor => HasFieldFlag(5);
    public bool HasBirthTimestamp => HasFieldFlag(6);
    public bool HasVersion => HasFieldFlag(7);
}

public sealed class LoginResponse : ProtoObject
{
    [Field(1)] public LoginStatusCode ErrCode { get; set => field = Mark(value); }
    [Field(2)] public string ErrMsg { get; set => field = Mark(value); }
    [Field(3)] public EndpointData Endpoint { get; set => field = Mark(value); }
    [Field(4)] public GameLoginRequest GameLoginRequest { get; set => field = Mark(value); }
}

/// <summary>The address is numeric; no name is ever looked up.</summary>
public sealed class EndpointData : ProtoObject
{
    [Field(1)] public string Address { get; set => field = Mark(value); }
    /// <summary>
    /// A ushort holds 0 to 65535, the whole range of ports.
    /// </summary>
    [Field(2)] public ushort Port { get; set => field = Mark(value); }
}

/// <summary>The login service makes it, and the client passes it on as it is.</summary>
public sealed class GameLoginRequest : ProtoObject
{
    [Field(1)] public AuthorizationData Authorization { get; set => field = Mark(value); }
    [Field(2, WhenSet = true)] public long BirthTimestamp { get; set => field = Mark(value); }
    [Field(3, WhenSet = true)] public long GameId { get; set => field = Mark(value); }

    public bool HasBirthTimestamp => HasFieldFlag(2);
    public bool HasGameId => HasFieldFlag(3);
}

public sealed class AuthorizationData : ProtoObject
{
    [Field(1)] public string Account { get; set => field = Mark(value); }
    [Field(2)] public long Timestamp { get; set => field = Mark(value); }
    [Field(3)] public string Token { get; set => field = Mark(value); }
}

public sealed class GameLoginResponse : ProtoObject
{
    [Field(1)] public bool Success { get; set => field = Mark(value); }
    [Field(2)] public GameRuleData GameRule { get; set => field = Mark(value); }
    [Field(3)] public List<CharacterData> Characters { get; } = [];
    [Field(4)] public AccountData Account { get; set => field = Mark(value); }
    [Field(5)] public UserData User { get; set => field = Mark(value); }
}

public sealed class GameRuleData : ProtoObject
{
    [Field(1)] public int MaxCharacterCount { get; set => field = Mark(value); }
    /// <summary>
    /// Account points to the totals in AccountData and User to those in UserData; both come with
    /// the same GameLoginResponse.
    /// </summary>
    [Field(2, WhenSet = true)] public GameAddictionCategory AddictionCategory { get; set => field = Mark(value); }

    public bool HasAddictionCategory => HasFieldFlag(2);
}
