using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Three ways to more copies of a hero. The guide runs beside the one that has the focus.</summary>
public sealed class CardGainWayPanel() : ScreenPanel<CardGainWayPanel>("Card", "CardGainWayPanel")
{
    const float NpcBaseY = 420, NpcIntervalY = 180, NpcMoveYDuration = .25f, NpcZoom = 125;

    /// <param name="Lock">None for a way that is always open.</param>
    sealed record Way(HubEntry? Lock, Action Open);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var guide = GameManager.InitNpcSkeletonAnimation("lv1", "run");
        guide.Clock = FigureClock.Real;
        gcom.Graph("npcGraph").Host(guide.Owner, NpcZoom);

        Way[] ways =
        [
            new(Lock: null, () => CallHeroPanel.GetInstance().Open(CallHeroSelType.NORMALDIA)),
            new(MainMenu.Entries.Ranked, () => BattleReadyPanel.GetInstance().Show(true)),
            new(MainMenu.Entries.Activities, () => ActivityPanel.GetInstance().Show(true)),
        ];
        SetFocusGrid(columns: 1, ways.Select(BindWay)).backBtn = Bind("CloseBtn", Close);
    }

    UiComponent BindWay(Way way, int index)
    {
        var button = Bind($"gainWay{index}", () => GainWayBtnEvent(way));
        button.Controller("state").IsOn = way.Lock?.IsUnlocked ?? true;
        UIManager.AddTvBtnG(button).Preview(() =>
            gcom.Child("npcGraph").TweenY(NpcBaseY + index * NpcIntervalY, NpcMoveYDuration).Eased(Ease.Linear));
        return button;
    }

    void GainWayBtnEvent(Way way)
    {
        void Leave() => TaskWay.LeaveFor(way.Open, closing: IsOfTheHero);
        if (way.Lock is { } feature) feature.Enter(Leave);
        else Leave();
    }

    /// <summary>Back then leads to where the player came from, such as the map. The summon's lesson needs the hero's screens.</summary>
    bool IsOfTheHero(GPanelBase panel) => panel == this || panel is CardDetailPanel or CardMenuPanel && !SummonGuide.IsRunning;
}
