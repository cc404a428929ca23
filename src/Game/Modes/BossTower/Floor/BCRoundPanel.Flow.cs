using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

// All that is due follows from the states in the save, so a game that was closed at any step goes on at that step.
public sealed partial class BCRoundPanel
{
    /// <summary>The kind of defeat that offers are chosen by.</summary>
    const int TowerDefeat = 3;

    /// <summary>Goes on after a node: up to the next floor if this one is passed, and to whatever is due then.</summary>
    public void Clear()
    {
        if (Climb()) gcom.Transition("climb").Play();
        Refresh();
        CheckLastItem();
    }

    static void CheckLose()
    {
        if (Run.Finish() || !Team.CheckLose()) return;
        Save.UpdatePushState(TowerDefeat, trigger: true);
        BCDeadTipPanel.GetInstance().Open(roundPanel: true);
    }

    void CheckTeam()
    {
        if (Run.chessplayer >= 0) return;
        TeamChoosePanel.GetInstance().Open(normal: true, backAction: Close, onComplete: () =>
        {
            FixTeam();
            BcDegreePanel.Current?.CloseAtOnce();
        });
    }

    void CheckLastItem()
    {
        if (!gcom.Exists()) return;
        switch (new TowerRoute(Run).Last)
        {
            case { status: BCRoundSave.Won } node:
                TowerLooks.ShowGranted(PayFight(node), then: CheckLastItem);
                break;
            case { status: BCRoundSave.Rewarded, type: BCRoundType.BOSS } boss:
                DropChest(boss);
                break;
            case { status: BCRoundSave.Rewarded } node:
                OfferMagicCard(node);
                break;
            default:
                CheckLose();
                break;
        }
    }

    static void OfferMagicCard(BCRoundSave node)
    {
        void Pass() => SetStatus(node, BCRoundSave.Passed);
        bool hasRoom = Run.equipList.Count < MostMagicCards;
        if (!hasRoom)
        {
            Pass();
            Ui.Inform($"魔法卡已满{MostMagicCards}张，不再发新卡");
        }
        MagicCardSelectPanel.GetInstance().Refresh(hasRoom, MagicCardSelectType.BossChallenge, _ => CheckLose(), beforeEffect: Pass);
    }

    void DropChest(BCRoundSave boss)
    {
        if (IsLastFloor) Report("bcover");
        Lock(true);
        gcom.Graph("chest").Host(GameManager.InitChest(BCChestPanel.Kind).Owner, BCChestPanel.ZoomOnMap);
        gcom.Transition("chest").Play(() =>
        {
            Lock(false);
            gcom.Graph("chest").Host(null);
            BCChestPanel.GetInstance().Open(boss, IsLastFloor ? Close : Clear);
        });
    }
}
