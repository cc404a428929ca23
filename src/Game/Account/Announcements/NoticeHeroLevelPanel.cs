namespace Lampshore.Game;

/// <summary>A scrolling announcement: what an upgrade of the save has paid out, or else the welcome with the game in three steps.</summary>
public sealed class NoticeHeroLevelPanel() : ScreenPanel<NoticeHeroLevelPanel>("Lib", "NoticeHeroLevelPanel")
{
    const float SharePerKey = .25f;

    /// <summary>The label that shows the amount of a line, by the line's first word.</summary>
    static readonly Dictionary<string, string> Labels = new() { ["金币"] = "coin", ["钻石"] = "diamond" };

    readonly List<string> notice = [];
    UiComponent des, ok;
    Action? act;

    /// <param name="notice">Lines such as "金币,500"; without any the plain page shows.</param>
    /// <param name="act">Runs when it has closed.</param>
    public void Open(IEnumerable<string> notice, Action? act)
    {
        this.notice.AddRange(notice);
        this.act += act;
        Show(true);
        ShowLines();
        if (des.Scroll.IsAtEnd) control.ChangeChooseBtn(ok.Get<TVBtnG>());
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        des = Bind("des", Down); // so that OK alone leads through it
        ok = Bind("ok", Close);
        SetFocusGrid(columns: 1, des, ok).backBtn = ok;
        control.upAction = Up;
        control.downAction = Down;
    }

    protected override void Closed() => act?.Invoke();

    void ShowLines()
    {
        string page = notice.Count > 0 ? "paid" : "plain";
        GetController("page").Page = page;
        des.Controller("state").Page = page;
        foreach (string line in notice)
        {
            if (line.Split(',') is [var kind, var amount, ..] && Labels.TryGetValue(kind, out string? label))
                des.Child(label).Title = amount;
        }
    }

    void Up()
    {
        if (control.nowBtn?.gobj == ok) Focus(des);
        else des.Scroll.SetShare(des.Scroll.Share - SharePerKey, animated: true);
    }

    void Down()
    {
        if (control.nowBtn?.gobj == ok) return;
        des.Scroll.SetShare(des.Scroll.Share + SharePerKey, animated: true);
        if (des.Scroll.IsAtEnd) Focus(ok);
    }

    void Focus(UiObject element)
    {
        control.ChangeChooseBtn(element.Get<TVBtnG>());
        ControlUITVG.OnMove();
    }
}
