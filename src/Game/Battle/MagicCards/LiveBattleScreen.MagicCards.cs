using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// The magic cards that a match shows, and the report of a round.
public sealed partial class LiveBattleScreen
{
    const float BlockingFlightSeconds = .5f;

    /// <summary>The bar is off until the round's offer opens. An eager OK would open the shop while that is still empty.</summary>
    public override void ShowMagicCard(MagicCard card, MagicCardSelectType type, Action closed) => WhenUnpaused(() =>
    {
        Panel.BlockInput(true);
        ShowSingleCard(card, type, _ => closed());
    });

    public override void DraftMagicCards(Action<MagicCard?> over) =>
        Panel.gcom.Transition("magiccard").Play(() => WhenUnpaused(() => MagicCardFightPanel.GetInstance().Refresh(over)));

    public override void ShowBlockingCard(MagicCard card, ChessPlayer holder, Action done)
    {
        var light = CardLight.Show(Panel.gcom, Camera.Main.WorldToScreen(holder.Owner.Position), card.quality);
        light.TweenX(Panel.gcom.Width / 2, BlockingFlightSeconds).Eased(Ease.Linear).OnComplete(() =>
        {
            light.Destroy();
            WhenUnpaused(() => MagicCardDetailPanel.GetInstance().OpenMagicCardZoom(card, MagicCardSelectType.RankShowUnique, done));
        });
    }

    public override void ShowRescue(EquipInfoVo card, bool spent, ChessPlayer commander, Action done)
    {
        var rescuer = Data.magicCardList.Known(card.id);
        if (spent) WhenUnpaused(() => MagicCardDetailPanel.GetInstance().Open([card], MagicCardSelectType.RankShowUnique, FlyToCommander));
        else WhenUnpaused(() => ShowSingleCard(rescuer, MagicCardSelectType.RankShowUnique, FlyToCommander));

        void FlyToCommander(Vector2 from)
        {
            var goal = commander.status?.gcom.RootCenter ?? Camera.Main.WorldToScreen(commander.Owner.Position);
            Panel.EquipPickUpEffect(from, goal, rescuer.quality, done);
        }
    }

    public override void ShowSpentMagicCards(List<EquipInfoVo> cards, MagicCardSelectType type, Action done)
    {
        if (cards.Count == 0) done();
        else WhenUnpaused(() => MagicCardDetailPanel.GetInstance().Open(cards, type, _ => done()));
    }

    public override void ShowRoundStatistics(Action closed) => WhenUnpaused(() => RoundDpsPanel.GetInstance().Refresh(closed));

    /// <summary>A card's light flies into the button of the bag; that of a card which has paid, into the button for summoning.</summary>
    internal static void FlyToButton(Quality quality, Vector2 from, bool paysCoins, Action arrived)
    {
        var mine = BattleManager.Mine;
        Panel.EquipPickUpEffect(from, quality, LightBag, Landed, defaultButton: paysCoins ? Panel.callbtn : null);

        void LightBag() => Panel.RefreshEquipButtonState(mine, forceNotGrayed: true);

        void Landed()
        {
            arrived();
            mine.RefreshRating(true, true, true);
        }
    }

    static void ShowSingleCard(MagicCard card, MagicCardSelectType type, Action<Vector2> done)
    {
        var panel = MagicCardSelectPanel.GetInstance();
        panel.magicCardList.Add(card);
        panel.Refresh(show: true, type, done);
    }

    /// <summary>
    /// In the next frame at the earliest. These screens end in game time, so one that came over the pause menu would never end.
    /// Two fields may also ask for the same screen at once.
    /// </summary>
    static void WhenUnpaused(Action open)
    {
        Match.mono.StartSequence(Await());

        IEnumerator Await()
        {
            do yield return Wait.NextFrame;
            while (PausePanel.Current != null || MagicCardDetailPanel.Current != null || MagicCardSelectPanel.Current != null);
            open();
        }
    }

    /// <summary>They go without calling back, for the match that waited for them is over.</summary>
    static void DisposeDialogs()
    {
        GPanelBase?[] panels =
        [
            MagicCardSelectPanel.Current, MagicCardDetailPanel.Current, MagicCardFightPanel.Current, RoundDpsPanel.Current,
            RoundReportPanel.Current, BattleTipPanel.Current, BattleRulePanel.Current,
        ];
        foreach (var panel in panels) panel?.Dispose();
    }
}
