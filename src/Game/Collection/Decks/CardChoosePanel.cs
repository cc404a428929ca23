namespace Lampshore.Game;

/// <summary>Offers the player's heroes of one cost for a slot of the deck editor.</summary>
public sealed class CardChoosePanel() : ScreenPanel<CardChoosePanel>("Card", "CardChoosePanel")
{
    const int Columns = 3;

    /// <summary>The cards in their order; the slot's own hero, if it has one, is the first.</summary>
    public readonly List<CardItem> itemlist = [];

    int cost;
    HeroIcon currentchoose;

    static CardGroupPanel Editor => CardGroupPanel.Existing;

    public void Open(HeroIcon choosehero, int cost)
    {
        currentchoose = choosehero;
        this.cost = cost;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.SetClick(ClickBeside);
        openAct = SummonGuide.Resume;
        var held = currentchoose.cardInfoVo.heroInfo;
        GetController("c1").IsOn = held != null;
        gcom.Text("cost").Text = $"{cost}";
        if (held != null) AddHeldCard(held);
        foreach (var card in Candidates(held)) AddCandidate(card);
        gcom.Child("none").Visible = itemlist.Count == 0;

        // After a lesson or a flight of new heroes OK is pressed once too often, and the first card would take one out again.
        var close = Bind("CloseBtn", Close);
        bool startsOnWayOut = held != null && (Editor.hasQueue || Editor.isguide) && UIControlG.FocusCameByItself;
        SetFocusGrid(Columns, Enumerable.Repeat(close, startsOnWayOut ? Columns : 0).Concat(itemlist.Select(item => item.gcom)));
        control.IrregularArray = true;
        control.ActsAtOnce = held != null;
        control.backBtn = close;
        control.leftAction = StepLeft;
    }

    public override void Dispose()
    {
        base.Dispose();
        CardGroupPanel.Current?.QuitCardChoose();
    }

    public void OnClickItem(CardItem item)
    {
        Audio.PlaySound("ui/SetSc");
        currentchoose.cardInfoVo.heroInfo = Data.herolist.Known(item.id);
        Save.Atomically(() =>
        {
            Editor.RefushCard(currentchoose, checkrat: true);
            Save.UpdateCardGroupChangeState(true);
        });
        Close();
    }

    static bool IsUpOnCardGroup(int id) => !Editor.clearallcard && Editor.CurrentPage().Exists(slot => slot.ID == id);

    IEnumerable<HeroSave> Candidates(HeroInfo? held) => Save.GetCardByCost(cost, held == null ? null : [held.id])
        .OrderBy(card => IsUpOnCardGroup(card.ID)).ThenByDescending(card => card.GetInfo().quality).ThenByDescending(card => card.Level);

    /// <summary>Not from the pool: the cards of other screens leave pages on that this one knows nothing of.</summary>
    CardItem AddCard(HeroInfo hero)
    {
        var item = CardItem.On(gcom.List("n117.n2").AddChild(UiPackages.Create("Lib", "HeroCard")));
        item.Index = itemlist.Count;
        item.Refush(hero, noshow: true, showHavent: false, level: Save.KnownCard(hero.id).Level);
        itemlist.Add(item);
        return item;
    }

    void AddHeldCard(HeroInfo hero)
    {
        var item = AddCard(hero);
        item.gcom.Title = "当前";
        item.GetController("c4").IsOn = true;
        item.GetController("unload").IsOn = true;
        item.gcom.Transition("t6").Play();
        item.onclick = () =>
        {
            Close();
            currentchoose.Unload();
            Audio.PlaySound("ui/ui_target1");
        };
    }

    void AddCandidate(HeroSave card)
    {
        var item = AddCard(card.GetInfo());
        bool taken = IsUpOnCardGroup(card.ID);
        item.GetController("lvType").IsOn = true;
        item.GetController("c6").Page = taken ? "taken" : "owned";
        item.onclick = taken ? () => Ui.Notice("该英雄已在卡组中") : () => OnClickItem(item);
    }

    /// <summary>Whoever clicks on another slot of the deck wants to fill that one.</summary>
    void ClickBeside()
    {
        var at = Input.LetGoAt.GetValueOrDefault();
        bool isOnDeck = at.X < gcom.Child("n117").RootBounds.Left;
        var other = isOnDeck ? Editor.gridlist.Find(slot => slot != currentchoose && slot.gcom.RootBounds.Contains(at.X, at.Y)) : null;
        if (other == null) Close();
        else CloseAtOnce();
        other?.OnClick();
    }

    /// <summary>The deck lies to the left of the first column.</summary>
    void StepLeft()
    {
        if (control.nowX == 0) Close();
        else if (control.JudgeLeft()) ControlUITVG.OnMove();
    }
}
