namespace Lampshore.Game;

public sealed record Annouce(string title, string content);

/// <summary>The notice board over the title screen, for announcements and the privacy policy.</summary>
public sealed class AnnoucePanel() : ScreenPanel<AnnoucePanel>("start", "AnnoucePanel")
{
    /// <summary>A key scrolls so many pixels, or more where the text would take too many presses.</summary>
    const float LeastStep = 180, MostPresses = 14;

    UiList titlelist;
    UiComponent pane, okbtn;
    ControlUITVG reading;
    TitleBtn? currentBtn;

    /// <summary>The close button refuses until the text has been scrolled to its end.</summary>
    bool needtofinish;

    Action? _overAct;

    /// <param name="nf">It must be read to the end.</param>
    /// <param name="overact">Runs when it has closed.</param>
    public void Refresh(List<Annouce> list, bool nf, Action? overact)
    {
        needtofinish = nf;
        _overAct = overact;
        Show(true);
        currentBtn = null;
        titlelist.ReturnItems();
        var titles = list.ConvertAll(annouce => new TitleBtn(titlelist.AddItem(), annouce, OnChoose));
        control.Fill(columns: 1, titles.Select(title => title.gcom));
        OnChoose(titles[0]);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        titlelist = gcom.List("titleList");
        pane = Bind("list", ScrollDown);
        okbtn = Bind("ok", Close);

        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("CloseBtn", CloseIfRead);
        control.downAction = NextTitle;
        reading = ControlUITVG.On(pane).Fill(columns: 1, [pane, okbtn]);
        control.Adjoin(enterKey.Right, reading);
        reading.backAction = CloseIfRead;
        reading.upAction = ScrollUp;
        reading.downAction = ScrollDown;
        mono.OnUpdate = RefreshScrollState;
    }

    protected override void Closed() => _overAct?.Invoke();

    void OnChoose(TitleBtn item)
    {
        if (item == currentBtn) return;
        currentBtn?.Select(false);
        currentBtn = item;
        item.Select(true);
        pane.Text("title").Text = item.annouce.title;
        pane.Text("content").Text = item.annouce.content;
        pane.Scroll.SetShare(0, animated: false);
    }

    void RefreshScrollState()
    {
        gcom.Child("uArrow").Visible = pane.Scroll.Y > 0;
        gcom.Child("dArrow").Visible = !pane.Scroll.IsAtEnd;
        if (pane.Scroll.IsAtEnd) needtofinish = false;
    }

    void NextTitle()
    {
        if (!control.simulationKey(enterKey.Down)) FocusInPane(okbtn);
        ControlUITVG.OnMove();
    }

    void ScrollUp()
    {
        if (reading.nowBtn?.gobj == okbtn) FocusInPane(pane);
        else Scroll(-1);
    }

    void ScrollDown()
    {
        if (pane.Scroll.IsAtEnd) FocusInPane(okbtn);
        else Scroll(1);
    }

    void Scroll(int direction) =>
        pane.Scroll.SetY(pane.Scroll.Y + direction * Math.Max(LeastStep, pane.Scroll.Range.Y / MostPresses), animated: true);

    void FocusInPane(UiObject element)
    {
        if (!reading.IsLive) reading.Focus();
        reading.ChangeChooseBtn(element.Get<TVBtnG>());
    }

    void CloseIfRead()
    {
        if (needtofinish) Ui.Tell("请先继续往下完成阅读");
        else Close();
    }
}

/// <summary>An announcement's title in the list. The focus chooses it, and so does a click.</summary>
public sealed class TitleBtn : GPanelBase
{
    public TitleBtn(UiComponent component, Annouce annouce, Action<TitleBtn> chosen)
    {
        Init(component);
        this.annouce = annouce;
        gcom.Title = annouce.title;
        gcom.SetClick(() => chosen(this));
        UIManager.AddTvBtnG(gcom).tvonchoose = () => chosen(this);
        Select(false);
    }

    public Annouce annouce { get; }

    public void Select(bool selected) => GetController("button").IsOn = selected;
}
