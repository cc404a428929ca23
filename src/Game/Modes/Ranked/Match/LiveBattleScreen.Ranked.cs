namespace Lampshore.Game;

// The end of a match of several participants.
public sealed partial class LiveBattleScreen
{
    public override void ShowVictory(Action over)
    {
        ShowMatchOver();
        VictoryPanel.GetInstance().Refresh(0, over);
    }

    public override void ShowStandings(int place)
    {
        ShowMatchOver();
        BattleResultPanel.GetInstance().Refresh(place, isEnd: Match.fieldlist.Count <= 1);
    }
}
