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

    /// <summary>One key on the screen that waits.</summary>
    public virtual void Move(GPanelBase screen)
    {
        switch (screen)
        {
            case NamePanel: hands.Aim(screen.gcom.Child("SureBtn")); break;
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
}
