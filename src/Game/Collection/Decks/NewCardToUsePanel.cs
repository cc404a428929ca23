namespace Lampshore.Game;

/// <summary>Lines heroes up and asks about them: whether new ones go into the deck, or whether the player wants to get one.</summary>
public sealed class NewCardToUsePanel() : ScreenPanel<NewCardToUsePanel>("Lib", "NewCardToUsePanel")
{
    /// <summary>Values of the mode.</summary>
    public const int NewHeroes = 0, Offer = 1;

    const int HeroesAtFullSize = 5;
    const float FigureScale = 180;

    public List<int> heroIds = [];

    Action? yesact, noact;

    /// <summary>It waits for an answer. The action of an answer may ask anew, and then it must stay open.</summary>
    bool isAsking;

    /// <param name="text">None asks about the deck.</param>
    public void Open(string? text, List<int> heroIds, int index, Action? Yesact, Action? Noact)
    {
        if (heroIds.Count == 0)
        {
            Guard.Run(Noact);
            return;
        }
        this.heroIds = [.. heroIds];
        yesact = Yesact;
        noact = isAsking ? noact + Noact : Noact; // a question that is replaced must not leave its caller waiting
        isAsking = true;
        Show(true);
        ShowHeroes();
        Ask(index, text);
        Audio.PlaySound("ui/mission");
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        InitBackGroundFx("SparkleYellowFullScreen");
        control = ControlUITVG.On(gcom);
    }

    void ShowHeroes()
    {
        var list = gcom.List("newHeroList");
        list.ItemRenderer = NewHeroItemRenderer;
        list.ItemCount = heroIds.Count;
        list.SetScale(Math.Min(1, (float)HeroesAtFullSize / heroIds.Count));
    }

    void Ask(int mode, string? text)
    {
        SetControllerState("c1", mode);
        gcom.Text("des").Text = text ?? "获得了更强的英雄，是否加入卡组？";
        UiObject[] buttons = mode == Offer
            ? [Bind("confirm", Accept), Bind("cancel", Decline)]
            : [Bind("autochange", AutoChangeCard), Bind("change", () => Edit(queue: null)), Bind("back", () => Answer(noact))];
        SetFocusRow(buttons).backBtn = buttons[^1];
    }

    void NewHeroItemRenderer(int i, UiComponent item)
    {
        var hero = Data.herolist.Known(heroIds[i]);
        item.Graph("heroGraph").Host(GameManager.InitHero(hero.id).Owner, FigureScale);
        item.Text("name").Text = hero.name;
        item.Controller("quality").Index = (int)hero.quality - 1;
        item.Controller("c2").Index = (int)hero.vocation - 1;
    }

    void AutoChangeCard()
    {
        CardMenuPanel.GetInstance().Open();
        Edit(heroIds);
    }

    void Edit(List<int>? queue)
    {
        CardGroupPanel.GetInstance().Open(isPlayer: true, Save.account.DeckId, CardGroupPanel.FromMenu, newHeroIds: queue);
        ShopPanel.Current?.CloseAtOnce();
        Accept();
    }

    void Accept()
    {
        MainMenu.Current?.uplevelheroid = 0;
        MainMenu.Current?.newheroids.Clear();
        Answer(yesact);
    }

    void Decline()
    {
        CloseAtOnce();
        Guard.Run(noact);
    }

    /// <summary>The action comes first, so that the screen below does not get the focus in between.</summary>
    void Answer(Action? action)
    {
        isAsking = false;
        Guard.Run(action);
        if (!isAsking) CloseAtOnce();
    }
}
