using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>What every simulated player does without thinking: listen to lessons, fight on, and back out of everything else.</summary>
class Habits(Hands hands)
{
    protected Hands Hands => hands;

    protected static SaveData Save => GameManager.savedata;
    protected static Account Account => Save.account;
    protected static LocalData Data => GameManager.localdata;
    protected static HubEntries Doors => MainMenu.Entries;

    /// <summary>A stray key has taken a hero out of the deck, and no battle begins without one.</summary>
    static bool HasGap => !Save.CardGroupIsFull(Account.DeckId);

    /// <summary>One key on the screen that waits.</summary>
    public virtual void Move(GPanelBase screen)
    {
        switch (screen)
        {
            case NamePanel: hands.Aim(screen.gcom.Child("SureBtn")); break;
            case TeamChoosePanel team when HasGap: hands.Aim(DeckInUse(team)); break;
            case CardGroupPanel when HasGap: hands.Aim(screen.gcom.Child("quickbtn")); break;
            case QuickGroupPanel when HasGap: hands.Press(Key.Return); break;
            case NoticePanel when HasGap && QuickGroupPanel.Current != null: hands.Aim(screen.gcom.Child("notice.YesBtn")); break;
            case TeamChoosePanel team: hands.Aim(team.confirmBtn); break;
            case RoundDetailPanel road: hands.Aim(road.forwardBtn); break;
            case BattlePanel { recordbtng.gobj: { ActiveInScene: true } settle }: hands.Aim(settle); break;
            case BattlePanel hud: hands.Aim(BattleManager.Mine.myherolist.Count > 0 ? hud.readybtn : hud.callbtn); break;
            case BattleTipPanel when Hands.Focused!.Name is not ("yes" or "no"): hands.Aim(screen.gcom.Child("battle")); break;
            case StartPanel or GuideCom or DialogPanel or MagicCardSelectPanel or NoticeNpcPanel: hands.Press(Key.Return); break;
            case CardLevelUpPanel or SendCardChoosePanel when GuideBase.Running.Count > 0: hands.Press(Key.Return); break;
            default: hands.Press(Key.Escape); break;
        }
    }

    static UiObject DeckInUse(TeamChoosePanel team) =>
        team.gcom.List("cardList") is { ActiveInScene: true } decks ? decks[Account.DeckId - 1] : team.useDeckBtn;
}
