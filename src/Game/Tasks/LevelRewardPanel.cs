/*
 * Fills one row for each saved level reward and builds the focus table from the rows' cells. A
 * claim stores the state and the granted rewards, then draws all rows anew through Refresh and
 * updates the mission screen's badges.
 */
namespace Lampshore.Game;

/// <summary>The mission screen's page of the rewards for account levels.</summary>
public sealed class LevelRewardPanel : GPanelBase
{
    public LevelRewardPanel(UiComponent component)
    {
        Init(component);
        control = ControlUITVG.On(gcom);
        gcom.Graph("npcGraph").Host(GameManager.InitNpcSkeletonAnimation().Owner, 100);
        Refresh(column: int.MaxValue, Save.GetLevelRewardCurrent());
    }

    void Refresh(int column, int row)
    {
        gcom.Text("leveltext").Text = $"{Save.account.accountlv}";
        var list = gcom.List("list.list");
        list.ItemCount = Save.levelrewardsaves.Count;
        control.FillRows([.. Save.levelrewardsaves.Select((own, i) => ShowRow(list[i], own))], column, row);
    }

    /// <returns>What may take the focus in it.</returns>
    List<UiObject> ShowRow(UiComponent row, LevelRewardSave own)
    {
        var info = Data.GetLevelRewardInfo(own.ID);
        // Capped at the goal: account level 12 shows 10/10 for a goal of 10, and level 7 shows
        // 7/10 and is "below".
        int reached = Math.Min(Save.account.accountlv, info.level);
        string state = own.State == 1 ? "claimed" : reached < info.level ? "below" : "claimable";
        row.Controller("c1").Page = state;
        row.Title = string.Format(info.title, GameManager.Digits(info.level));
        row.Text("progress").Text = $"{reached}/{info.level}";
        row.Button("Button").SetClick(() => Claim(info));

        // Rewards stored by a claim go before the table's, so a claimed row shows what was really
        // granted.
        List<UiObject> cells = [.. RewardItem.Fill(row.List("list"), own.list?.rewards ?? info.list).Select(item => item.gcom)];
        // The button can take the focus only while there is something to claim, and then comes
        // last.
        return state == "claimable" ? [.. cells, row.Button("Button")] : cells;
    }

    void Claim(LevelRewardInfo info)
    {
        RewardPubPanel.Claim(info.list, grant =>
        {
            Save.SetLevelRewardSaveState(info.id);
            Save.UpdateLevelRewardListSave(info.id, grant.Rewards);
        });
        // Moves the focus on to the row below the claimed one, in the same column.
        Refresh(control.nowX, control.nowY + 1);
        MissionPanel.Current.RefreshBadges();
    }
}
