using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>The habits of one who knows the game: agrees to the questions that his own keys raise, and shops with a plan.</summary>
class Regular(Hands hands) : Habits(hands)
{
    const int CopiesOfThreeStars = 9;

    public override void Move(GPanelBase screen)
    {
        switch (screen)
        {
            case NoticePanel: Hands.Aim(screen.gcom.Child("notice.YesBtn")); break;
            case BattleTipPanel when Hands.Focused!.Name is "yes" or "no": Hands.Aim(screen.gcom.Child("yes")); break;
            case BattleChooseCardPanel when BattleManager.GetInstance().AutoHandle: Hands.Watch(); break;
            case BattleChooseCardPanel stall: Hands.Aim(NextAtStall(stall)); break;
            case BattleMatchPanel when screen.gcom.Controller("state").Page is "ready" or "final": Hands.Watch(); break;
            case BattleMatchPanel: Hands.Aim(screen.gcom.Child("ready")); break;
            case MagicCardFightPanel draft: Hands.Aim(BestCard(draft), otherwise: Key.Return); break;
            default: base.Move(screen); break;
        }
    }

    static UiObject? BestCard(MagicCardFightPanel draft) =>
        draft.magicCardItems.Where(card => !card.selectfinish).MaxBy(card => card.magicCard.quality) is { } best
            ? draft.gcom.List("cardlist")[draft.magicCardItems.IndexOf(best)]
            : null;

    /// <summary>
    /// Summons automatically where the stall offers that. Elsewhere he fills the board with his best heroes and then hunts for their
    /// copies; he never sells, and never moves a hero.
    /// </summary>
    static UiObject? NextAtStall(BattleChooseCardPanel stall)
    {
        var field = BattleManager.Mine;
        if (stall.autobtn.ActiveInScene && BattleManager.GetInstance().canauto && field.coin > 0) return stall.autobtn;

        var cards = stall.uilist.FindAll(card => card.IsAvailable && card.info!.cost <= field.coin && field.HasRoomFor(card.info.id));
        var wanted = field.BoardHasRoom || stall.IsBinding
            ? cards.MaxBy(card => (field.Holdings(card.info!.id) == 0, Save.GetCardSave(card.info.id)?.GetRat()))
            : cards.Where(card => IsCollected(card.info!.id)).MaxBy(card => field.Holdings(card.info!.id));
        if (wanted != null) return wanted.gcom;
        return stall.callbtn.ActiveInScene && field.coin > BattleField.RefreshCost ? stall.callbtn : null;

        bool IsCollected(int id) => field.myherolist.Exists(hero => hero.heroinfo.id == id) && field.Holdings(id) < CopiesOfThreeStars;
    }
}
