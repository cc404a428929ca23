namespace Lampshore.Game;

/// <summary>A screen on which a visitor's character becomes that of a phone or WeChat account. The player then logs in anew.</summary>
public abstract class BindingScreen<T>(string package, string item) : ScreenPanel<T>(package, item) where T : BindingScreen<T>, new()
{
    const int TestAge = 10;

    protected UiComponent phoneButton, weChatButton;

    LoginType currenttype;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        phoneButton = Bind("accountlogin", AccountLogin);
        weChatButton = Bind("wxlogin", WXLogin);
        ClientCommand.BindAct = BindOver;
    }

    protected abstract void Send(ChangeAccountRequest request);

    void AccountLogin() => GameManager.AccountLogin((name, age) => Bind(LoginType.Phone, name, age));

    void WXLogin()
    {
        if (StartPanel.UsesTestAccount) Bind(LoginType.WX, StartPanel.TestAccount, TestAge);
        else GameManager.WXLogin((name, age) => Bind(LoginType.WX, name, age), isbinding: true);
    }

    void Bind(LoginType type, string accountName, int age)
    {
        if (Current != this) return; // closed while the platform was asking
        currenttype = type;
        Send(new() { Name = accountName, BirthTimestamp = NetManager.AgeToTimeStamp(age) });
    }

    void BindOver()
    {
        NetManager.logintype = currenttype;
        StartPanel.RememberLogin();
        Save.SetUID(Account.NoUid);
        Ui.AddNoticePanel("绑定成功\n请重新登录游戏", showno: false, NetManager.BacktoStart);
    }
}

/// <summary>After a visitor's login: enter as a visitor, or bind the character first.</summary>
public sealed class VistorChoosePanel() : BindingScreen<VistorChoosePanel>("start", "VistorChoosePanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("enterbtn", EnterGame), weChatButton, phoneButton).backBtn = Bind("CloseBtn", Leave);
        control.isGetOldBut = false;
        gcom.Text("cid").SetVar("cid", $"{NetManager.GetCharacterId()}");
    }

    protected override void Send(ChangeAccountRequest request) => NetManager.Session?.ChangeLoginAccount(request);

    void EnterGame()
    {
        CloseAtOnce();
        NetManager.EnterGame(NetManager.ChosenCharacter);
    }

    void Leave()
    {
        Close();
        NetManager.Disconnect();
    }
}

/// <summary>The binding from inside the game: from the hub, and when a visitor's payment is refused.</summary>
public sealed class BindPanel() : BindingScreen<BindPanel>("setting", "BindPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(weChatButton, phoneButton).backBtn = Bind("CloseBtn", Close);
        control.isGetOldBut = false;
        gcom.Text("cid").Text = $"{NetManager.GetCharacterId()}";
    }

    protected override void Send(ChangeAccountRequest request) => NetManager.Session?.ChangeAccount(request);
}
