namespace Lampshore.Game;

/// <summary>A tier's medal, name and score bar, on a "battleready/RankInfo".</summary>
public sealed class RankInfoCom(UiComponent component)
{
    /// <summary>Each big rank above this one has a halo of its own.</summary>
    const int LastPlainBigRank = 6;

    /// <summary>The bar shows the player's own score, whichever tier it is.</summary>
    public void Refresh(RankInfo rankInfo)
    {
        SetName(rankInfo.name);
        SetProgressValue(Save.account.score, rankInfo.upneedscore);
        RefreshIcon(rankInfo);
    }

    public void Refresh(int rank) => Refresh(Data.getRankInfoByID(rank));

    public void SetName(string name) => component.Text("rankText").Text = name;

    public void SetProgressValue(float value, int totle)
    {
        var bar = component.Progress("scoreProgressBar");
        bar.Max = totle;
        bar.Value = value;
        bar.Text("t").Text = $"{(int)value} / {totle}";
    }

    public void RefreshIcon(RankInfo rankInfo)
    {
        component.Loader("rankIconLeftLoader").Source = MedalOf(rankInfo);
        component.Loader("rankIconRightLoader").Source = MedalOf(rankInfo);
        component.Controller("c1").Index = Math.Max(0, rankInfo.GetBigRank() - LastPlainBigRank);
    }

    /// <param name="changeAction">Runs at the moment at which the old thing cannot be seen.</param>
    public Transition PlayTransition(string name, Action changeAction, Action? complete = null)
    {
        var transition = component.Transition(name).OnLabel("change", changeAction);
        transition.Play(complete);
        return transition;
    }

    public static string MedalOf(RankInfo rankInfo) => "ui://Lib/" + rankInfo.icon;
}
