/*
 * Builds the awakening nodes and the focus table over them, starting at the node that is next.
 * RefreshAwakeItem redraws them from the save.
 */
namespace Lampshore.Game;

// The third page: fifteen nodes on a path that winds down and up through five columns.
public sealed partial class CardDetailPanel
{
    const int NodeColumns = 5;

    /// <summary>
    /// Node numbers row by row. The columns read 0 1 2 down, 3 4 5 up, and so on; node 3 lies in
    /// cell 11, thus column 1, row 2.
    /// </summary>
    static readonly int[] nodesByCell = [0, 5, 6, 11, 12, 1, 4, 7, 10, 13, 2, 3, 8, 9, 14];

    public List<AwakeItem> Awakelist { get; private set; }

    public void RefreshAwakeItem()
    {
        Awakelist.ForEach(node => node.Refresh());
        int count = Awakelist.Count(node => cardsave.awakenLvs[node.index] > 0 && node.heroawake.IsOpen(heroInfo, 0));
        gcom.Text("awaketext").SetVar("text", count == 0 ? "未觉醒" : $"觉醒{count}阶");
        GameManager.SetRedPointState(
            pageButtons[AwakePage], WhyLocked(AwakePage) == null && Awakelist.Exists(node => node.State == AwakeState.Ready));
    }

    void BindAwakening()
    {
        Awakelist = [.. Enumerable.Range(0, HeroSave.AwakenNodes).Select(i => new AwakeItem(gcom.Component($"n{i + 1}"), cardsave, i))];
        int next = Array.IndexOf(nodesByCell, cardsave.GetAwakeIndex());
        TableOf(AwakePage).Fill(NodeColumns, nodesByCell.Select(node => Awakelist[node].gcom), next % NodeColumns, next / NodeColumns);
    }
}
