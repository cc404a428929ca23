/*
 * Lists a row for each saved level reward and compares the account level with the level it asks
 * for. A claim marks the reward, stores what was granted and refills the list one row further
 * down. Progress of tasks is ignored; the mission screen calls Refresh when the level rises.
 */
namespace Lampshore.Game;

/// <summary>The mission screen's page of the rewards for account levels.</summary>
public sealed class LevelRewardPanel : MissionPage
{
    public LevelRewardPanel(MissionPanel screen, UiComponent component) : base(screen, component)
    {
        gcom.Graph("npcGraph").Host(GameManager.InitNpcSkeletonAnimation().Owner, 100);
        // Puts the focus in the row the save calls current; Selected later scrolls to that row.
        Refresh(Save.GetLevelRewardCurrent());
    }

    public override void Selected() => list.ScrollTo(control.nowY, asFirst: true);

    public override void Refresh() => Refresh(control.nowY);

    /// <summary>Tasks change nothing here, only levels do.</summary>
    public override void Follow() { }

    void Refresh(int row)
    {
        gcom.Text("leveltext").Text = $"{Save.account.accountlv}";
        control.FillRows(ShowRows(Save.levelrewardsaves, ShowRow), ButtonColumn, row);
    }

    /// <returns>What may take the focus in it.</returns>
    List<UiObject> ShowRow(UiComponent row, LevelRewardSave own)
    {
        var info = Data.levelrewardinfos.Known(own.ID);
        int level = Save.account.accountlv;
        var state = StateOf(own.State == 1, level >= info.level);
        row.Controller("c1").Index = (int)state;
        row.Title = TaskGoal.OnPaper(string.Format(info.title, GameManager.Digits(info.level)));
        row.Text("progress").Text = TaskGoal.Fraction(level, info.level);
        row.Progress("bar").Value = TaskGoal.Percent(level, info.level);
        row.Button("Button").SetClick(() => Claim(own, info));

        // A stored grant takes precedence over the table's list, which is shown while nothing is
        // stored.
        List<UiObject> cells = [.. RewardItem.Fill(row.List("list"), own.list?.rewards ?? info.list).Select(item => item.gcom)];
        // The button takes the focus only while it can be claimed, and comes last so that
        // ButtonColumn finds it.
        return state == ClaimState.Claimable ? [.. cells, row.Button("Button")] : cells;
    }

    void Claim(LevelRewardSave own, LevelRewardInfo info)
    {
        // Keeps a claimed reward, or one above the account level, from being granted.
        if (own.State == 1 || Save.account.accountlv < info.level) return;
        Claim(info.list, grant =>
        {
            Save.SetLevelRewardSaveState(info.id);
            Save.UpdateLevelRewardListSave(info.id, grant.Rewards);
        });
        // The base Claim has already refilled the list at the old row; this moves the focus on,
        // from index 3 to row 4 for example.
        Refresh(Save.levelrewardsaves.IndexOf(own) + 1);
    }
}
