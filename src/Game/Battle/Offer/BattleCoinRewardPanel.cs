using System.Collections;

namespace Lampshore.Game;

/// <summary>Tells which coins a round brings, a line at a time, and closes by itself. The match pays them, and waits for this.</summary>
public sealed class BattleCoinRewardPanel()
    : ScreenPanel<BattleCoinRewardPanel>("battle", "BattleCoinRewardPanel", stacking: Stacking.Overlay)
{
    const float LineSeconds = 1.25f, LingerSeconds = .3f;
    const string CoinIcon = "<img src='ui://Lib/tubiao_feiyong' width='100%' height='100%'/>";

    /// <param name="round">The coins that everybody gets.</param>
    /// <param name="reward">Those of the streak.</param>
    public void Open(int round, int extra, int wincount, int losecount, int reward)
    {
        Show(true);
        Audio.PlaySound("ui/treemoney");
        var streak = gcom.Text("n6");
        if (wincount > 0) streak.Text = $"{wincount}连胜收益";
        else if (losecount > 0) streak.Text = $"{losecount}连败补偿";
        gcom.Text("n4").Text = $"{round}";
        gcom.Text("n8").Text = $"{reward}";
        gcom.Text("n12").Text = $"{extra}";
        GetController("streak").IsOn = reward > 0;
        GetController("extra").IsOn = extra > 0;

        List<string> lines = [Line("基础收益", round)];
        if (reward > 0) lines.Add(Line(streak.Text, reward));
        if (extra > 0) lines.Add(Line("额外收益", extra));
        mono.StartSequence(Tell(lines));
    }

    protected override void Closed() => Dispose();

    static string Line(string source, int coins) => $"{source}{CoinIcon}[color=#00FF00]+{coins}[/color]";

    IEnumerator Tell(List<string> lines)
    {
        foreach (string line in lines)
        {
            BattlePanel.Existing.ShowCoinGet(line, null);
            yield return Wait.Seconds(LineSeconds);
        }
        yield return Wait.Seconds(LingerSeconds);
        Show(false);
    }
}
