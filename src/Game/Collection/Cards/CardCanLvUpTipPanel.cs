namespace Lampshore.Game;

/// <summary>Tells that a card has the copies for its next level, and offers the way there.</summary>
public sealed class CardCanLvUpTipPanel() : ScreenPanel<CardCanLvUpTipPanel>("Lib", "CardCanLvUpTipPanel", sortingOrder: 497)
{
    Action? yesAction, noAction;

    /// <summary>Counts the heroes that it has told of: an answer may bring up the next one.</summary>
    int tips;

    public HeroInfo heroInfo { get; private set; }

    /// <param name="id">Of any form of the hero.</param>
    public void Refresh(int id, Action? yesAction = null, Action? noAction = null)
    {
        heroInfo = Save.KnownCard(id).GetInfo();
        this.yesAction = yesAction;
        this.noAction = noAction;
        tips++;
        Show(true);
        var card = CardItem.On(gcom.Component("n28"));
        card.Refush(heroInfo, showlight: true);
        card.gcom.ClearClicks();
        gcom.Text("content").SetVar("heroName", heroInfo.name);
        Audio.PlaySound("ui/mission");
        SummonGuide.Resume();
    }

    /// <summary>Tells of the first card that these granted rewards have brought to its need; without one, says No at once.</summary>
    public void Refresh(List<Reward> rewardList, Action? yesAction, Action? noAction)
    {
        var lifted = rewardList.Where(reward => reward.type == RewardType.Card)
            .GroupBy(reward => Save.GetCardSave(reward.id), reward => reward.count)
            .FirstOrDefault(copies => copies.Key is { HasCopiesForNextLevel: true } card && card.Count - copies.Sum() < card.CopiesNeeded);
        if (lifted?.Key is { } ready) Refresh(ready.ID, yesAction, noAction);
        else Guard.Run(noAction);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("yesBtn", YesEvent), Bind("noBtn", NoEvent)).backBtn = gcom.Child("noBtn");
    }

    public void YesEvent()
    {
        MainMenu.Current?.uplevelheroid = 0;
        MainMenu.Current?.newheroids.Clear();
        CardMenuPanel.OpenOnHero(heroInfo.id, levelUp: true);
        Answer(yesAction);
    }

    public void NoEvent() => Answer(noAction);

    /// <summary>The action comes first, so that the screen below does not get the focus in between.</summary>
    void Answer(Action? action)
    {
        int answered = tips;
        Guard.Run(action);
        if (tips == answered) Close();
    }
}
