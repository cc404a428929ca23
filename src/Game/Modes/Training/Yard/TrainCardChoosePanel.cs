/*
 * Lets the player pick a hero to train and hands the hero's id to the callback given to Open. Tabs
 * and sort buttons both lead to updataList, which filters and orders the candidates, shows their
 * cards and presents the first. Focus on a card calls Present; a click asks first, and Choose then
 * closes the panel and calls back. Cards are kept in made, so a change of tab or order builds only
 * those not yet seen.
 */
namespace Lampshore.Game;

/// <summary>The heroes who may train, by vocation and level. The one in focus stands beside them, with time and yield.</summary>
public sealed class TrainCardChoosePanel() : ScreenPanel<TrainCardChoosePanel>("train", "TrainCardChoosePanel")
{
    const int Columns = 5, AllVocations = 0, Rising = 0, Falling = 1;
    const float FigureScale = 210;

    /// <summary>
    /// The place in this array is compared with the number of the hero's vocation, and 0 stands for
    /// all. The order must therefore follow VocationType.
    /// </summary>
    static readonly string[] tabNames = ["all", "zhan", "ci", "she", "fa", "zhi"];

    /// <summary>A card is made once; tabs and order only hide and move it.</summary>
    readonly Dictionary<int, CardItem> made = [];

    Action<int> chooseCard;
    Tabs tabs, sorts;
    UiList list;
    ControlUITVG listcontrol;

    /// <summary>As they are shown.</summary>
    public List<CardItem> cards { get; private set; } = [];

    /// <summary>It shows in the next frame: to make all the cards and to draw them in one would halt the picture.</summary>
    public void Open(Action<int> choose)
    {
        chooseCard = choose;
        Prepare();
        if (gcom.Exists()) Runtime.Post(Appear);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        list = gcom.List("n732.n2");
        listcontrol = ControlUITVG.On(list);
        listcontrol.IrregularArray = true;

        tabs = new Tabs([.. tabNames.Select(gcom.Button)], lit: "c3", _ => updataList()).Bind(followsFocus: true, again: listcontrol.Focus);
        sorts = new Tabs([gcom.Button("sort1"), gcom.Button("sort2")], lit: "c1", Sort).Bind(followsFocus: false);
        // The order is set before the tab. Sort leaves the list alone while no tab is chosen, so
        // it is filled once, by the tab, in the right order. A stored value other than Falling
        // counts as Rising.
        sorts.Choose(Save.account.trainChoose == Falling ? Falling : Rising);
        tabs.Choose(AllVocations);

        // startX is the number of sort buttons, 2, which is the index of the "all" tab in the
        // joined row.
        control = ControlUITVG.On(gcom).Fill(int.MaxValue, [.. sorts.Buttons, .. tabs.Buttons], startX: sorts.Buttons.Count);
        control.backBtn = Bind("CloseBtn", Close);
        control.Adjoin(enterKey.Down, listcontrol);
        listcontrol.backAction = Close;
    }

    /// <summary>Without asking.</summary>
    public void Choose(int heroId)
    {
        // The panel closes first, because the callback may open another one, as TrainPosUI.Train
        // does.
        CloseAtOnce();
        chooseCard(heroId);
    }

    void Appear()
    {
        Show(true);
        listcontrol.Focus();
        TrainHeroGuide.Resume();
    }

    void Sort(int direction)
    {
        // Only a real change is saved, so restoring the stored order in Init writes nothing.
        if (Save.account.trainChoose != direction) Save.UpdateTrainChooseType(direction);
        if (tabs.Index >= 0) updataList();
    }

    void updataList()
    {
        // Falling order sorts by the negated level: levels 5 and 30 become -5 and -30, and 30
        // comes first. Quality and then id settle equal levels, so the order is the same each
        // time.
        var heroes = Trainings.Candidates()
            .Where(card => tabs.Index == AllVocations || (int)card.GetInfo().vocation == tabs.Index)
            .OrderBy(card => sorts.Index == Rising ? card.Level : -card.Level)
            .ThenByDescending(card => card.GetInfo().quality)
            .ThenBy(card => card.ID);

        // The old cards are hidden before the new ones are shown, since a card may be in both
        // lists.
        cards.ForEach(card => card.gcom.Visible = false);
        cards = [.. heroes.Select(CardOf)];
        foreach (var card in cards)
        {
            card.gcom.Visible = true;
            // Bringing each to the front in turn leaves the shown cards last among the list's
            // children, in the order of cards.
            card.gcom.BringToFront();
        }
        list.Scroll.SetY(0);
        listcontrol.Fill(Columns, cards.Select(card => card.gcom));
        GetController("empty").IsOn = cards.Count == 0;
        if (cards is [var first, ..]) Present(first.id);
    }

    CardItem CardOf(HeroSave hero)
    {
        // A known card comes back as it was made; its level and its mark for canUp are read only
        // at the first making.
        if (made.TryGetValue(hero.ID, out var known)) return known;
        var card = CardItem.On(list.AddChild(UiPackages.Create("Lib", "HeroCard")));
        card.Refush(hero.GetInfo(), level: hero.Level);
        card.GetController("lvType").IsOn = true;
        card.GetController("c12").IsOn = true;
        card.GetController("canUp").IsOn = hero.CanUp();
        card.onchoose = () => Present(hero.ID);
        card.onclick = () => Ui.AddNoticePanel("要训练这个英雄吗?", showno: true, () => Choose(hero.ID));
        return made[hero.ID] = card;
    }

    /// <summary>
    /// The hero must already have a card in made. The callers see to that: updataList makes the
    /// cards first, and onchoose belongs to one.
    /// </summary>
    void Present(int heroId)
    {
        const int SecondsPerMinute = 60;
        gcom.Child("trainee").StandsFor = made[heroId].gcom;
        ErrandLooks.Stand(gcom.Graph("figure"), heroId, FigureScale, facesLeft: true);
        gcom.Text("name").Text = $"{Data.herolist.Known(heroId).name} x{GameManager.TrainCardRewardCount(heroId)}";
        // The cost is in minutes and may have a fraction: 1.5 becomes 90 seconds. What is left
        // below a second is cut off.
        gcom.Text("time").Text = ErrandLooks.Duration((int)(GameManager.TrainCardCostTime(heroId) * SecondsPerMinute));
    }
}
