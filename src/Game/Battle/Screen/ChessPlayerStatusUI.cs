namespace Lampshore.Game;

/// <summary>
/// The health display over a commander, on a component "chessplayerhp" of "Lib". Without one it only remembers the number.
/// </summary>
public class ChessPlayerStatusUI : GPanelBase
{
    const float EmptiestBar = 10, FullBar = 100;

    int shownHp;

    /// <summary>From 0 to 100. A living commander's never looks empty.</summary>
    public float Bar { get; private set; }

    public int GetHpValue() => shownHp;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Touchable = false;
    }

    public void RefreshHp(int current, int Max)
    {
        shownHp = Math.Max(current, 0);
        Bar = current < 1 ? 0 : float.Lerp(EmptiestBar, FullBar, current / (float)Max);
        if (!gcom.Exists()) return;
        gcom.Text("n2").Text = $"{shownHp}";
        gcom.Progress("n8").Value = Bar;
    }

    public void RefreshQualityAndLevel(Quality quality, int level)
    {
        if (!gcom.Exists()) return;
        SetControllerState("quality", (int)quality);
        gcom.Text("n12").Text = $"lv{level}";
    }

    public void ShowCoinState(bool show) => SetControllerState("showCoin", show ? 0 : 1);

    public override void Show(bool show) => gcom?.Visible = show;
}
