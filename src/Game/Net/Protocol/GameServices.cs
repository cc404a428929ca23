/*
 * Declares the calls between the client and the game server, each with one message or nothing as
 * its argument. The server's three interfaces follow the stages of a connection: log in, create or
 * choose a character, then play. The client's interface takes what comes back. Call gives each
 * method its number, an int like Message.Method, and Reply names the client method that answers.
 */
namespace Lampshore.Game;

/// <summary>All that the client may ask of the game server.</summary>
public interface IGameServerService : IGameServerUnknownService, IGameServerWaitService, IGameServerGameService;

/// <summary>Before the login.</summary>
public interface IGameServerUnknownService
{
    /// <summary>
    /// LoginResponse brings the characters to choose from, which the next stage needs: EnterGame
    /// takes the Id of one of them.
    /// </summary>
    [Call(1021769117, Reply = nameof(IGameClientService.LoginResponse))] void Login(GameLoginRequest request);
}

/// <summary>Between the login and entering the game.</summary>
public interface IGameServerWaitService
{
    /// <summary>
    /// The nameof ties the reply to a method of the client's interface, so renaming that method
    /// without this line does not compile.
    /// </summary>
    [Call(838797144, Reply = nameof(IGameClientService.NewCharacterResponse))] void NewCharacter(NewCharacterRequest request);
    /// <summary>
    /// ChangeLoginAccount and ChangeAccount share the request type and the reply
    /// ChangeAccountResult, though each has its own number, so the reply alone does not tell which
    /// of them was asked.
    /// </summary>
    [Call(856640191, Reply = nameof(IGameClientService.ChangeAccountResult))] void ChangeLoginAccount(ChangeAccountRequest request);
    [Call(2043634256, Reply = nameof(IGameClientService.EnterGameResponse))] void EnterGame(EnterGameRequest request);
}

/// <summary>With a character in the game.</summary>
public interface IGameServerGameService
{
    [Call(148531504)] void CharacterSaveTo(CharacterData character);
    /// <summary>
    /// The answer has the same message type, which lets the client learn the id that the server
    /// gave to a new table.
    /// </summary>
    [Call(849112889, Reply = nameof(IGameClientService.GameEntityCreated))] void GameEntityCreated(GameEntityData entity);
    [Call(-264396353, Reply = nameof(IGameClientService.GameEntityUpdated))] void GameEntityUpdated(GameEntityData entity);
    /// <summary>
    /// Sends several tables in one call, where GameEntityUpdated sends one; the reply holds a list
    /// as well.
    /// </summary>
    [Call(1847768300, Reply = nameof(IGameClientService.GameEntityUpdatedS))] void GameEntityUpdatedS(EntityUpdateRequest request);
    [Call(-2043488888, Reply = nameof(IGameClientService.ChangeAccountResult))] void ChangeAccount(ChangeAccountRequest request);
    [Call(507556429)] void ChangeBirth(Int64Message message);
    [Call(427309976, Reply = nameof(IGameClientService.GetMailsResult))] void GetMails(GetMailsRequest request);
    [Call(966610541, Reply = nameof(IGameClientService.MailUpdated))] void ReadMail(IdMessage message);
    /// <summary>
    /// Names no Reply, and neither does DeleteAllMail; MailDeleted and MailListDeleted are calls of
    /// their own.
    /// </summary>
    [Call(-2111641835)] void DeleteMail(IdMessage message);
    /// <summary>
    /// The reply MailReceived carries the mail in full, while ReceiveAllMail is answered with ids
    /// and states only.
    /// </summary>
    [Call(-1387298682, Reply = nameof(IGameClientService.MailReceived))] void ReceiveMail(IdMessage message);
    [Call(-1274052268)] void DeleteAllMail(DeleteAllMailRequest request);
    [Call(1170930173, Reply = nameof(IGameClientService.MailListReceived))] void ReceiveAllMail();
    [Call(912055845, Reply = nameof(IGameClientService.GetTotalPay))] void GetTotalPay(TotalPayRequest request);
    [Call(-1587201941, Reply = nameof(IGameClientService.RandPlayer))] void RandPlayer(RandPlayerRequest request);
    [Call(-2146926908)] void BehaviorRecord(RecordRequest request);
    [Call(-1426236926, Reply = nameof(IGameClientService.ChangeName))] void ChangeName(ChangeNameRequest request);
    [Call(1355902293, Reply = nameof(IGameClientService.CheckGift))] void CheckGift(CheckGiftRequest request);
    /// <summary>
    /// None of the three matching calls names a Reply; news of a match comes through the
    /// BattleMatch calls of IGameClientService.
    /// </summary>
    [Call(-1069093876)] void StartBattleMatch(StartBattleMatchRequest request);
    [Call(603513143)] void CancelBattleMatch();
    [Call(-1215053162)] void PrepareBattleMatch();
}

/// <summary>The server's calls: replies, and pushes that come unasked.</summary>
public interface IGameClientService
{
    [Call(680425544)] void Disconnect(DisconnectionRequest request);
    [Call(-1079368556)] void ShowError(GameErrorRequest request);
    [Call(-59068346)] void SystemMessage(SystemMessage message);
    [Call(1939264099)] void RollMessage(RollMessage message);
    [Call(84378683)] void AccountUpdated(AccountData totals);
    [Call(-2138330702)] void UserUpdated(UserData totals);
    [Call(1104390582)] void CharacterUpdated(CharacterData character);
    [Call(397383181)] void LoginResponse(GameLoginResponse response);
    [Call(-1785095181)] void NewCharacterResponse(NewCharacterResponse response);
    [Call(-1311999466)] void EnterGameResponse(EnterGameResponse response);
    /// <summary>
    /// The same name stands on both sides with different numbers: 849112889 asks and 734098839
    /// answers. A lookup must go by side or by number, not by name alone.
    /// </summary>
    [Call(734098839)] void GameEntityCreated(GameEntityData entity);
    [Call(50532319)] void GameEntityUpdated(GameEntityData entity);
    [Call(-680575322)] void GameEntityUpdatedS(EntityUpdateResponse response);
    [Call(-1679389580)] void ChangeAccountResult(ChangeAccountResponse response);
    [Call(-304526038)] void ChangeBirthResult(Int64Message message);
    [Call(-1852180846)] void GetMailsResult(GetMailsResponse response);
    [Call(1456374491)] void MailCreated(MailData mail);
    [Call(1458237026)] void MailUpdated(MailData mail);
    [Call(-359887230)] void MailDeleted(IdMessage message);
    [Call(-878933685)] void MailReceived(MailData mail);
    [Call(876653070)] void MailListDeleted(AbstractMailDataListResponse response);
    [Call(-1748423617)] void MailListReceived(AbstractMailDataListResponse response);
    [Call(-140049371)] void GetTotalPay(TotalPayResponse response);
    [Call(1563087308)] void RandPlayer(RandPlayerResponse response);
    [Call(-187804161)] void ChangeName(ChangeNameResponse response);
    [Call(1782209632)] void CheckGift(CheckGiftResponse response);
    [Call(-1895310956)] void BattleMatchStarted();
    [Call(-686520115)] void BattleMatchSucceed(BattleMatchingSuccessResponse response);
    [Call(1008974739)] void BattleMatchFaulted(BattleMatchingFaultResponse response);
    [Call(-979587999)] void BattleMatchPrepared(BattleMatchingPreparationResponse response);
    [Call(-587955521)] void BattleMatchCompleted(BattleMatchingCompletionResponse response);
}
