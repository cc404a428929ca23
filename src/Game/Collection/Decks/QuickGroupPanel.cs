namespace Lampshore.Game;

/// <summary>The quick builds of the deck editor. It stays open, so that the player can try one after the other.</summary>
public sealed class QuickGroupPanel() : ScreenPanel<QuickGroupPanel>("quickgroup", "QuickGroupPanel")
{
    public readonly List<QuickItem> listQuick = [];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        for (int type = 0; type < DeckRules.QuickBuilds; type++) listQuick.Add(new(gcom.List("list").AddItem(), type));
        SetFocusGrid(columns: 1, listQuick.Select(item => item.gcom)).backBtn = Bind("CloseBtn", Close);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show) QuickGroupGuide.Resume();
    }
}

/// <summary>One quick build. It is locked while the player has too few heroes for it to differ from the first.</summary>
public sealed class QuickItem : GPanelBase
{
    public readonly int type;

    public QuickItem(UiComponent component, int type)
    {
        this.type = type;
        Init(component);
        gcom.SetClick(OnClick);
        SetControllerState("c2", type);
        GetController("c1").IsOn = MissingHeroes > 0;
        gcom.Text("locktitle").SetVar("count", Math.Max(MissingHeroes, 0));
    }

    int MissingHeroes => type switch
    {
        DeckRules.ByRating => 0,
        DeckRules.ByQuality => DeckRules.Slots + 1 - Save.GetCardNum(),
        _ => MissingForSecondLevel(DeckRules.VocationOf(type)),
    };

    public void OnClick()
    {
        if (MissingHeroes > 0) Ui.Notice("当前搭配未解锁");
        else if (CardGroupPanel.Existing.IsHandMade)
            Ui.AddNoticePanel("现在的卡组会被换掉\n是否继续?", showno: true, Build, UIControlG.FocusCameByItself);
        else Build();
    }

    void Build() => CardGroupPanel.Current?.AutoChangeCard(type);

    static int MissingForSecondLevel(VocationType vocation) =>
        Data.GetVocationSkillConditionByTargetID((int)vocation).ElementAtOrDefault(1) - Save.GetCardNumByVocationAndCost(vocation);
}
