using System.Runtime.CompilerServices;

namespace Lampshore.Game;

// From the game login to the character in the game. A success without its records counts as a refusal.
public sealed partial class ClientCommand
{
    /// <summary>The character list makes a slot for each.</summary>
    const int MostCharacters = 20;

    public void LoginResponse(GameLoginResponse response)
    {
        if (!NetManager.Awaits(nameof(LoginResponse))) return;
        if (response is not { Success: true, GameRule: { } rules, Account: not null, User: not null })
        {
            OfferAgain("login失败,是否重试?");
            return;
        }

        rules.MaxCharacterCount = Math.Clamp(rules.MaxCharacterCount, 0, MostCharacters);
        response.Characters.ReplaceWith(response.Characters.Take(MostCharacters));
        NetManager.gameruledata = rules;
        NetManager.accountdata = response.Account;
        NetManager.userdata = response.User;
        EndRequest();
        if (LoginAct != null) LoginAct(response);
        else NetManager.EnterGame(NetManager.ChosenCharacter);
    }

    public void NewCharacterResponse(NewCharacterResponse response)
    {
        if (!NetManager.Awaits(nameof(NewCharacterResponse))) return;
        if (response is not { Success: true, Character: { } character })
        {
            OfferAgain("角色创建失败,是否重试?");
            return;
        }
        EndRequest();
        NetManager.EnterGame(character);
    }

    public void EnterGameResponse(EnterGameResponse response)
    {
        if (!TakeReply()) return;
        if (!response.Success)
        {
            GameManager.Ask(new(ServerText.Shown(response.ErrMsg, fallback: "网络连接失败")));
            return;
        }

        Log.Info($"进入游戏{response.CharacterId},存储数据{response.GameEntities.Count}条，未读邮件{response.UnreadMailCount}");
        gameEntities.Clear();
        foreach (var entity in response.GameEntities.OrderByDescending(entity => entity.Id)) NetManager.TakeEntity(entity);
        RedPointState.mailRedPoint = response.UnreadMailCount > 0;
        App.notReadMailCount = Math.Max(response.UnreadMailCount, 0);
        NetManager.Login();
        EnterGameAct?.Invoke();
    }

    /// <summary>The name is not logged: a visitor's is the only key to the character.</summary>
    public void ChangeAccountResult(ChangeAccountResponse response)
    {
        if (!TakeReply()) return;
        Log.Info($"绑定帐号返回结果{response.Success}");
        if (response is not { Success: true, Value.Length: > 0 })
        {
            GameManager.Ask(new("绑定失败:" + ServerText.Shown(response.Value)));
            return;
        }
        NetManager.Account = response.Value;
        BindAct?.Invoke();
    }

    /// <summary>The request stays outstanding while the player decides. Declined, it must not hold back the next.</summary>
    static void OfferAgain(string question, [CallerMemberName] string reply = "")
    {
        NetManager.StopWaiting();
        GameManager.Ask(new(question, Yes: NetManager.ResendMessage, No: () => EndRequest(reply)));
    }
}
