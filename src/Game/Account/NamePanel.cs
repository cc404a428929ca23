/*
 * Takes the player's name and stores it. The box starts with a random name; Ok checks the text and
 * either accepts it at once or, online, asks the server first. Accept saves the name and closes
 * the panel, and Closed passes on to App.CheckGuide.
 */
namespace Lampshore.Game;

/// <summary>A new player signs the inn's guest book. It can only be left with a name, and the first lesson follows.</summary>
public sealed class NamePanel() : ScreenPanel<NamePanel>("nickname", "NamePanel")
{
    UiComponent input;
    UiTextInput InputText;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        input = Bind("input", () => ScreenKeyboard.Open(InputText));
        InputText = input.Input("title");
        var random = Bind("RandomBtn", RandName);
        var sure = Bind("SureBtn", Ok);
        // The confirm button fills both cells of the second row, so it lies below the box and the
        // random button alike.
        SetFocusGrid(columns: 2, input, random, sure, sure);
        control.ChangeChooseBtn(random.Get<TVBtnG>());
        control.backAction = () => gcom.Transition("insist").Play();

        UIManager.AddTvBtnG(input).btntype = btnType.INPUT;
        InputText.FocusGained += RefreshColor;
        InputText.FocusLost += RefreshColor;
        InputText.Submitted += () => control.ChangeChooseBtn(sure.Get<TVBtnG>());
        RandName();
    }

    public void RandName()
    {
        InputText.Text = Data.RandomName();
        RefreshColor();
    }

    public void Ok()
    {
        // A name of spaces only is trimmed to "" and refused. The configured skip name is compared
        // before IsNameOK and the server's check, so neither applies to it.
        string name = InputText.Text.Trim();
        if (name == "") Ui.Tell("昵称不能为空!");
        else if (name == PlatformConfig.GetInstance().skipguideName) Accept(name, skipsLessons: true);
        else if (!Data.IsNameOK(name)) Ui.Tell("包含非法字符!");
        else if (GameManager.IsInternetVersion()) AskServer(name);
        else Accept(name, skipsLessons: false);
    }

    void AskServer(string name)
    {
        ClientCommand.changeNameAct = response =>
        {
            // The answer may arrive after the panel has gone.
            if (Current != this) return;
            if (response.Success) Accept(name, skipsLessons: false);
            else Ui.Tell("修改昵称失败");
        };
        NetManager.Session?.ChangeName(new() { Name = name });
    }

    void Accept(string name, bool skipsLessons)
    {
        // Name and lesson step belong together, so both are set within one atomic change of the
        // save.
        Save.Atomically(() =>
        {
            Save.SetNickName(name);
            Lessons.Chain.SetStep(Guide01.NamedStep);
        });
        // Must precede Close, which leads to App.CheckGuide.
        if (skipsLessons) GameConfig.GetInstance().skipguide = true;
        Close();
    }

    protected override void Closed() => App.CheckGuide();

    void RefreshColor() => input.Controller("c1").Page = InputText is { Text: "", HasFocus: false } ? "empty" : "named";
}
