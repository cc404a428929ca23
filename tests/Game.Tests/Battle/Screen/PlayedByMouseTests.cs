/*
 * Walks through one ranked round with the mouse, from the card offer to the next one. Visit enters
 * a side screen from the battle panel and must land on that panel again, so the visits can follow
 * one another in any order. ClickOn looks its button up by name in whatever panel is in front, so
 * each click depends on the one before having opened or closed its screen.
 */
namespace Lampshore.Tests.Battle;

public sealed class PlayedByMouseTests : LiveBattleTest
{
    [Fact]
    public void Every_screen_of_a_ranked_round_is_entered_and_left_by_clicks_alone()
    {
        StartBattle(BattleType.BattleRank);
        AwaitOffer();
        StopTheClock();
        var offer = BattleChooseCardPanel.Current;
        foreach (var card in offer.uilist.Take(2)) Click(card.gcom);
        ClickOn("LockBtn");
        Assert.True(offer.cardlock);
        ClickOn("CardCloseBtn");

        Visit<FormationPanel>("AutoTeamBtn");
        Visit<TeamPanel>("TeamBtn");
        Visit<EquipListPanel>("EquipBtn");
        Visit<BattleRulePanel>("RuleBtn");
        Visit<CardGroupPanel>("CardGroupBtn");
        Visit<LookOtherPanel>("LookBtn");
        // The pause screen is left through a button nested in its own layout, so its path is given
        // in place of the common back button.
        Visit<PausePanel>("CloseBtn", "pauseScaler.backBtn");

        Click(Panel.statuslist[2].gcom);
        Settle();
        Assert.Same(Panel.statuslist[2].field, BattleField.current);
        ClickOn("LeaveBtn");
        ClickOn("ReadyBtn");
        // The tip does not come in every state of the field, so its button is clicked only if it
        // is there.
        if (Front is BattleTipPanel) ClickOn("battle");

        Until(() => RoundDpsPanel.Current?.control.backBtn.Visible == true);
        ClickOn("CloseBtn");
        Assert.IsType<RoundReportPanel>(Front);
        ClickOn("CloseBtn");
        Until(() => MagicCardFightPanel.Current is { } draft && draft.round >= draft.myturn);
        // The last card that no one has taken yet. It is kept in a variable because the draft
        // closes before its id is looked for among the player's cards.
        var free = MagicCardFightPanel.Current.magicCardItems.FindLast(card => !card.selectfinish)!;
        Click(free.button);
        Until(() => BattleCoinRewardPanel.Current != null);
        Pass(.6f);
        Picture("income");
        AwaitOffer();
        Assert.Contains(free.magicCard.id, Mine.player.GetEquipList());
    }

    void ClickOn(string button) => Click(Front.gcom.Child(button));

    /// <param name="exit">None for the screen's back button.</param>
    void Visit<T>(string entrance, string? exit = null) where T : GPanelBase
    {
        ClickOn(entrance);
        var screen = Assert.IsType<T>(Front);
        Pass(1);
        Picture($"clicked-{typeof(T).Name}");
        Click(exit == null ? screen.control.backBtn : screen.gcom.Child(exit));
        Assert.Same(Panel, Front);
    }
}
