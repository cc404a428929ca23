namespace Lampshore.Game;

/// <summary>The health display over a commander. This base only remembers the number; the screen hands out one that shows it.</summary>
public class ChessPlayerStatusUI
{
    const float EmptiestBar = 10, FullBar = 100;

    int shownHp;

    /// <summary>From 0 to 100. A living commander's never looks empty.</summary>
    public float Bar { get; private set; }

    public int GetHpValue() => shownHp;

    public virtual void RefreshHp(int current, int Max) =>
        (shownHp, Bar) = current < 1 ? (0, 0) : (current, float.Lerp(EmptiestBar, FullBar, current / (float)Max));

    public virtual void RefreshQualityAndLevel(Quality quality, int level) { }

    public virtual void Show(bool shown) { }

    public virtual void Dispose() { }
}
