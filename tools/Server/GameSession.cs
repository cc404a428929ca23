/*
 * Serves one client's calls: login, characters, save tables and payment totals. Receive decodes a
 * call and offers it to the test hook; Handle then checks the session's stage and invokes the
 * method, which replies through Client. The stage lies in two fields: Login sets the account,
 * EnterGame the character. Lasting data belongs to the server's shared state, and methods that
 * change it call Store before they confirm.
 */
namespace Lampshore.Server;

/// <summary>One client on the game endpoint. Which calls it may make depends on how far it has come.</summary>
public sealed partial class GameSession(StandInServer server, Peer peer) : IGameServerService
{
    const int LongestName = 24;

    /// <summary>
    /// Null until a login is accepted, and again once another session takes over the account.
    /// </summary>
    string? account;

    public Peer Peer => peer;

    /// <summary>For replies and pushes.</summary>
    public IGameClientService Client { get; } = GameClientServiceProxy.Over(peer);

    /// <summary>None until it has entered the game.</summary>
    public Character? Character { get; private set; }

    ServerState State => server.State;

    /// <summary>
    /// For calls that need a character; Handle declines those until EnterGame has found one.
    /// </summary>
    Character Mine => Character!;

    /// <summary>
    /// Searched anew at each use, so it follows a change of account at once. The list is a copy,
    /// but the characters in it are the stored ones.
    /// </summary>
    List<Character> Owned => State.Characters.FindAll(character => character.Account == account);

    public void Login(GameLoginRequest request)
    {
        if (!server.Admits(request.Authorization))
        {
            Client.LoginResponse(new() { Success = false });
            return;
        }

        account = request.Authorization.Account;
        // Removing first keeps a session that logs in twice from being listed twice.
        server.Sessions.Remove(this);
        DropOthersOfThisAccount();
        server.Sessions.Add(this);
        var response = new GameLoginResponse
        {
            Success = true,
            GameRule = new() { MaxCharacterCount = State.MaxCharacterCount, AddictionCategory = GameAddictionCategory.User },
            Account = Totals<AccountData>(),
            User = Totals<UserData>(),
        };
        response.Characters.AddRange(Owned.Select(character => character.Describe()));
        Client.LoginResponse(response);
    }

    public void NewCharacter(NewCharacterRequest request)
    {
        // With a limit of 3, the third character is still accepted and the fourth refused.
        if (Owned.Count >= State.MaxCharacterCount || !IsName(request.Name))
        {
            Client.NewCharacterResponse(new() { Success = false, ErrMsg = "无法创建角色" });
            return;
        }
        var character = new Character { Id = State.NextId(), Account = account!, Name = request.Name };
        State.Characters.Add(character);
        server.Store();
        Client.NewCharacterResponse(new() { Success = true, Character = character.Describe() });
    }

    public void EnterGame(EnterGameRequest request)
    {
        // Searching only the account's own characters makes a foreign id look like a missing one.
        // A failed attempt leaves no character chosen.
        Character = Owned.Find(character => character.Id == request.Id);
        if (Character == null)
        {
            Client.EnterGameResponse(new() { Success = false, ErrMsg = "角色不存在" });
            return;
        }
        var response = new EnterGameResponse
        {
            Success = true, CharacterId = Mine.Id, UnreadMailCount = Mine.Mails.Count(mail => mail.Status == MailStatus.None),
        };
        response.GameEntities.AddRange(Mine.Entities);
        Client.EnterGameResponse(response);
    }

    public void ChangeLoginAccount(ChangeAccountRequest request) => ChangeAccount(request);

    /// <summary>The characters move to the other account, if that has room for them.</summary>
    public void ChangeAccount(ChangeAccountRequest request)
    {
        // Counts both accounts together: with a limit of 3, two here and one there may merge, two
        // and two may not. Moving to the same name counts each character once.
        int together = State.Characters.Count(character => character.Account == account || character.Account == request.Name);
        if (string.IsNullOrEmpty(request.Name) || together > State.MaxCharacterCount)
        {
            Client.ChangeAccountResult(new() { Success = false, Value = "该帐号的角色已满" });
            return;
        }
        // Must come before the account changes, since Owned looks for the old name.
        Owned.ForEach(character => character.Account = request.Name);
        account = request.Name;
        server.Store();
        // Runs under the new name, so it ends the sessions that were already using that account.
        DropOthersOfThisAccount();
        Client.ChangeAccountResult(new() { Success = true, Value = account });
    }

    public void ChangeName(ChangeNameRequest request)
    {
        if (IsName(request.Name)) Mine.Name = request.Name;
        server.Store();
        Client.ChangeName(new() { Success = IsName(request.Name) });
    }

    public void GameEntityCreated(GameEntityData entity)
    {
        if (!SaveData.CloudNames.Contains(entity.Name)) throw new InvalidDataException("The save has no such table");
        // The server's id replaces whatever the client sent. The reply carries it back, and later
        // updates must name it.
        entity.Id = State.NextId();
        Mine.Entities.Add(entity);
        server.Store();
        Client.GameEntityCreated(entity);
    }

    public void GameEntityUpdated(GameEntityData entity)
    {
        Update([entity]);
        Client.GameEntityUpdated(new() { Id = entity.Id, Name = entity.Name });
    }

    public void GameEntityUpdatedS(EntityUpdateRequest request)
    {
        Update(request.GameEntities);
        Client.GameEntityUpdatedS(new());
    }

    /// <summary>
    /// A start time that cannot be parsed gives a total of 0, not an error.
    /// </summary>
    public void GetTotalPay(TotalPayRequest request) =>
        Client.GetTotalPay(new() { TotalPay = TimeUtil.TryParse(request.StartTime, out var start) ? Mine.PaidSince(start) : 0 });

    public void RandPlayer(RandPlayerRequest request)
    {
        var response = new RandPlayerResponse();
        // Shuffling before taking means that no character comes twice. The asker's own may be
        // among them, and there are fewer than requested if too few exist.
        response.Player.AddRange(State.Characters.Shuffle().Take(request.Num).Select(other => new RandPlayerData { Name = other.Name }));
        Client.RandPlayer(response);
    }

    /// <summary>The stand-in keeps no records.</summary>
    public void BehaviorRecord(RecordRequest request) { }

    // The game makes none of these calls.
    public void CharacterSaveTo(CharacterData character) => Decline();
    public void ChangeBirth(Int64Message message) => Decline();
    public void StartBattleMatch(StartBattleMatchRequest request) => Decline();
    public void CancelBattleMatch() => Decline();
    public void PrepareBattleMatch() => Decline();

    /// <summary>Handles a call, also one that was held back.</summary>
    public void Handle(Message call)
    {
        // The interface that declares a method tells the stage it belongs to. The first kind is
        // open only until a character has entered, the second needs an account, and the rest,
        // unknown method numbers included, need a character.
        var stage = Service<IGameServerService>.Find(call.Method)?.DeclaringType;
        bool isAllowed = stage == typeof(IGameServerUnknownService) ? Character == null
            : stage == typeof(IGameServerWaitService) ? account != null
            : Character != null;
        if (isAllowed) new GameServerServiceMethodInvoker(this).Invoke(call.Method, call.Argument);
        else Decline();
    }

    internal void Receive(byte[] body)
    {
        var call = ProtoSerializer.Deserialize<Message>(body);
        string name = Service<IGameServerService>.Find(call.Method)?.Name ?? "";
        // Comparing with true lets the call through both when no hook is set and when the hook
        // says no.
        if (server.Mischief.Swallows?.Invoke(this, name, call) != true) Handle(call);
    }

    /// <summary>
    /// Needs a character in the game. Pay gets its session from SessionOf, which finds it by that
    /// character.
    /// </summary>
    internal void PushTotals()
    {
        Client.AccountUpdated(Totals<AccountData>());
        Client.UserUpdated(Totals<UserData>());
        Client.CharacterUpdated(Mine.Describe());
    }

    static bool IsName(string? name) => name is { Length: > 0 and <= LongestName };

    void Decline() => Client.ShowError(new() { Message = "现在无法处理该请求" });

    /// <summary>Two devices would overwrite each other's tables.</summary>
    void DropOthersOfThisAccount()
    {
        foreach (var other in server.Sessions.Where(other => other != this && other.account == account))
        {
            // The message must go out before the peer closes. Clearing both fields takes the
            // session back to its first stage, so SessionOf no longer finds it and calls still
            // arriving cannot reach the account's data.
            other.Client.Disconnect(new() { Message = "帐号已在别处登录" });
            other.Character = null;
            other.account = null;
            other.Peer.Close();
        }
    }

    /// <summary>All or none: an id that is not this character's ends the session.</summary>
    void Update(List<GameEntityData> entities)
    {
        // All ids are looked up before anything is written, so a failing one leaves every table as
        // it was. Single throws if an id is missing or held twice.
        var stored = entities.ConvertAll(entity => Mine.Entities.Single(known => known.Id == entity.Id));
        // ConvertAll keeps the order, so Zip pairs each table with its own update. Only the
        // content is taken over; the stored name stays.
        foreach (var (known, entity) in stored.Zip(entities)) known.Content = entity.Content;
        server.Store();
    }

    T Totals<T>() where T : PayTotals, new()
    {
        var today = server.Now.Date;
        return new()
        {
            PayMoneyOfDay = Owned.Sum(character => character.PaidSince(today)),
            PayMoneyOfMonth = Owned.Sum(character => character.PaidSince(today.AddDays(1 - today.Day))),
        };
    }
}
