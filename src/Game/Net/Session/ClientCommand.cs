/*
 * Takes what the server calls on the client and passes it to NetManager, the open screens or a
 * waiting callback. Command.Invoke reaches these methods through Invoker, which is given the
 * message's method and argument. A method that answers a request first clears it through
 * EndRequest or TakeReply and then acts. The callbacks and gameEntities are static, so they
 * outlive the instance that a login makes, and a callback has to be set before its reply comes.
 */
using System.Runtime.CompilerServices;

namespace Lampshore.Game;

/// <summary>
/// Handles the server's calls, on the main thread. A reply ends the outstanding request; a push leaves it alone. Screens that wait
/// for a reply put their callback into one of the static fields.
/// </summary>
public sealed partial class ClientCommand : Command, IGameClientService
{
    /// <summary>Of the server's marquee lines, repeats included.</summary>
    const int MostWaitingLines = 20;

    public static Action<GameLoginResponse>? LoginAct;
    public static Action? EnterGameAct, BindAct;
    public static Action<GetMailsResponse>? MailsResultAct;
    public static Action<MailData>? MailCreatedAct, MailUpdatedAct, MailReceivedAct;
    public static Action<AbstractMailDataListResponse>? MailListReceivedAct;
    public static Action<TotalPayResponse>? TotalPayRespAct;
    public static Action<ChangeNameResponse>? changeNameAct;

    /// <summary>The character's save on the server, by table.</summary>
    public static readonly Dictionary<string, GameEntityData> gameEntities = [];

    /// <summary>
    /// Hooked up once, when the type is first used. Dropping the callbacks keeps them from holding
    /// on to screens of the stopped run; a new callback field has to be added here.
    /// </summary>
    static ClientCommand() => Runtime.Stopped += () =>
    {
        LoginAct = null;
        EnterGameAct = BindAct = null;
        MailsResultAct = null;
        MailCreatedAct = MailUpdatedAct = MailReceivedAct = null;
        MailListReceivedAct = null;
        TotalPayRespAct = null;
        changeNameAct = null;
    };

    public override IGameServiceMethodInvoker Invoker { get; } = new GameClientServiceMethodInvoker();

    public void Disconnect(DisconnectionRequest request)
    {
        Log.Error("服务器主动断开:" + request.Message);
        NetManager.GiveUp(ServerText.Shown(request.Message, fallback: NetManager.ConnectionLost));
    }

    public void ShowError(GameErrorRequest request)
    {
        Log.Error("服务返回错误信息:" + request.Message);
        Ui.Notice("错误:" + ServerText.Shown(request.Message));
    }

    public void SystemMessage(SystemMessage message) => Log.Warning($"系统消息{message}");

    public void RollMessage(RollMessage message)
    {
        if (string.IsNullOrEmpty(message.Message)) return;
        var lines = NetManager.RollMessageQue;
        // The limit counts what is already waiting and so cuts the repeats short: with 18 lines in
        // the queue, a message with Times 5 adds two.
        for (int i = 0; i < message.Times && lines.Count < MostWaitingLines; i++) lines.Enqueue(ServerText.Shown(message.Message));
    }

    public void AccountUpdated(AccountData totals)
    {
        // Replaced before the menu is refreshed, because the paid sums are read from this record
        // when the rule's category is Account, and from userdata otherwise.
        NetManager.accountdata = totals;
        MainMenu.Current?.RefreshAccount();
        Log.Info($"基于平台今日充值:{totals.PayMoneyOfDay},本月充值:{totals.PayMoneyOfMonth}");
    }

    public void UserUpdated(UserData totals)
    {
        NetManager.userdata = totals;
        MainMenu.Current?.RefreshAccount();
        Log.Info($"基于游戏性今日充值:{totals.PayMoneyOfDay},本月充值:{totals.PayMoneyOfMonth}");
    }

    public void CharacterUpdated(CharacterData character)
    {
        Log.Info($"更新了累计充值{character.Totalpay}");
        // ChosenCharacter throws while no character has been chosen, so a total that comes too
        // early is only logged.
        if (!NetManager.IsEnterMain()) return;
        NetManager.ChosenCharacter.Totalpay = character.Totalpay;
        MainMenu.Current?.RefreshAccount();
        // Clamped before the cast, so a total beyond the range of int is stored as int.MaxValue
        // instead of wrapping round.
        Save.SetPayCount((int)Math.Clamp(character.Totalpay / PayProp.FenPerYuan, 0, int.MaxValue));
    }

    public void GameEntityCreated(GameEntityData entity)
    {
        // Has to be tested before TakeEntity, which stores the name and would make a first
        // creation look known. A further entity of a name already held leaves the outstanding
        // request alone.
        if (entity.Name != null && !gameEntities.ContainsKey(entity.Name)) EndRequest();
        NetManager.TakeEntity(entity);
    }

    public void GameEntityUpdated(GameEntityData entity) => EndRequest();

    public void GameEntityUpdatedS(EntityUpdateResponse response) => EndRequest();

    public void GetTotalPay(TotalPayResponse response)
    {
        EndRequest();
        Log.Info($"累计充值回复{response.TotalPay}:");
        TotalPayRespAct?.Invoke(response);
    }

    public void RandPlayer(RandPlayerResponse response)
    {
        EndRequest();
        Log.Info("获取随机玩家:" + string.Concat(response.Player.Select(player => player.Name + " ")));
    }

    public void ChangeName(ChangeNameResponse response)
    {
        if (TakeReply()) changeNameAct?.Invoke(response);
    }

    public void CheckGift(CheckGiftResponse response)
    {
        if (!TakeReply()) return;
        Log.Info($"{response.Status}");
        GiftCodes.ShowAnswer(response.Status);
    }

    // The game asks for none of these. The pump logs the fault and drops the call.
    public void ChangeBirthResult(Int64Message message) => throw new NotImplementedException();
    public void BattleMatchStarted() => throw new NotImplementedException();
    public void BattleMatchSucceed(BattleMatchingSuccessResponse response) => throw new NotImplementedException();
    public void BattleMatchFaulted(BattleMatchingFaultResponse response) => throw new NotImplementedException();
    public void BattleMatchPrepared(BattleMatchingPreparationResponse response) => throw new NotImplementedException();
    public void BattleMatchCompleted(BattleMatchingCompletionResponse response) => throw new NotImplementedException();

    /// <summary>
    /// The default argument is the calling method's name, so GetTotalPay passes "GetTotalPay". Call
    /// it straight from the method that handles the reply, as a helper in between would pass its
    /// own name.
    /// </summary>
    static void EndRequest([CallerMemberName] string reply = "") => NetManager.ClearCurrentMessage(reply);

    /// <summary>As <see cref="EndRequest"/>, for replies that must not act twice. False when nothing is waiting for this one.</summary>
    static bool TakeReply([CallerMemberName] string reply = "")
    {
        // Asked before EndRequest, which may clear the very request that this looks for. The name
        // is handed on explicitly, or EndRequest would receive "TakeReply".
        bool isAwaited = NetManager.Awaits(reply);
        EndRequest(reply);
        return isAwaited;
    }
}
