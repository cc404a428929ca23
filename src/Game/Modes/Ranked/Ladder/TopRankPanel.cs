/*
 * Shows the podium, filled once in Init, and beside it seven rows whose content depends on the
 * chosen tab. A change of tab runs RefreshOtherRankShow, which works out the first place and has
 * Leaderboard.Show fill the rows from there. The podium and the rows have a focus control each,
 * joined to the right, and Show gives the focus to rightControl.
 */
namespace Lampshore.Game;

/// <summary>The leaderboard: the first three on the podium, and beside them the rest of the top ten or the player's neighbours.</summary>
public sealed class TopRankPanel() : ScreenPanel<TopRankPanel>("top", "TopRankPanel")
{
    const int PodiumPlaces = RankInfoShow.PodiumPlaces, ListRows = 7, OwnPlaceTab = 1;

    List<RankInfoShow> otherRankInfoShow;
    ControlUITVG rightControl;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var podium = Enumerable.Range(0, PodiumPlaces).Select(i => gcom.Button($"topRank{i}")).ToList();
        foreach (var (index, step) in podium.Index()) Leaderboard.Show(new(step, showChess: true), index + 1);
        // The first step is named twice so that it spans both columns above the second and the
        // third.
        SetFocusGrid(columns: 2, podium[0], podium[0], podium[1], podium[2]).backBtn = Bind("CloseBtn", Close);

        var board = gcom.Component("n14");
        otherRankInfoShow = [.. Enumerable.Range(0, ListRows).Select(i => new RankInfoShow(board.Button($"otherRank{i}"), false))];
        // RefreshOtherRankShow walks otherRankInfoShow, so the rows must exist before a tab is
        // chosen.
        var tabs = new Tabs([board.Button("topRankShow"), board.Button("yourRankShow")], lit: "state", RefreshOtherRankShow);
        tabs.Bind(followsFocus: true).Choose(OwnPlaceTab);

        var rows = otherRankInfoShow.Select(row => new UiObject[] { row.curRankBtn });
        rightControl = ControlUITVG.On(board).FillRows([tabs.Buttons, .. rows], startX: OwnPlaceTab);
        control.Adjoin(enterKey.Right, rightControl);
        foreach (var button in control.buttons.Concat(rightControl.buttons)) button.ShowV = false;
        rightControl.backAction = Close;
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show && gcom.Exists()) rightControl.Focus();
    }

    void RefreshOtherRankShow(int tab)
    {
        int mine = Data.GetMyRank();
        bool showsNeighbours = tab == OwnPlaceTab && mine > PodiumPlaces + ListRows;
        // Place 50 shows 47 to 53. At the end the window is pushed back to stay full: of 100,
        // place 100 shows 94 to 100. A player within the first ten gets places 4 to 10 on either
        // tab.
        int first = showsNeighbours ? Math.Min(mine - ListRows / 2, Leaderboard.Length - ListRows + 1) : PodiumPlaces + 1;
        foreach (var (index, row) in otherRankInfoShow.Index()) Leaderboard.Show(row, first + index);
    }
}
