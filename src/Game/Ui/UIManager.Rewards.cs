using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// Single flights of rewards that a screen starts for itself. Their points are the root's.
public sealed partial class UIManager
{
    internal const string MoneyLeavesSound = "ui/SFX_BOX_COIN", MoneyLandsSound = "ui/treemoney";

    const int PooledRewardItems = 40;
    const float AfterLandingSeconds = .6f;

    readonly List<RewardObj> coins = [];

    /// <summary>Icons "Lib/<paramref name="s"/>" from <paramref name="obj"/> to <paramref name="pos"/>, for the caller to start.</summary>
    /// <param name="act">Runs when the first one lands.</param>
    public IEnumerator Fly(Vector2 pos, Vector2 obj, string s, int count, Action? act = null, bool isMoney = false)
    {
        var icons = RewardObj.Launch(RewardPubPanel.Current?.gcom ?? UiRoot.Instance, s, count, obj, pos);
        coins.AddRange(icons);
        yield return Wait.RealSeconds(RewardObj.FirstLanding(icons));
        Guard.Run(act);
        if (isMoney) AudioManager.GetInstance().PlaySound(MoneyLandsSound);
        yield return Wait.RealSeconds(AfterLandingSeconds);
        icons.ForEach(icon => icon.Dispose());
        coins.RemoveAll(icons.Contains);
    }

    /// <summary>Removes the icons of every <see cref="Fly"/>, also of those whose screen has closed on them.</summary>
    public void StopFly()
    {
        coins.ForEach(icon => icon.Dispose());
        coins.Clear();
    }

    /// <summary>Cuts short what <see cref="RewardEffectPanel"/> is showing.</summary>
    public void EndRewardFlights() => extralist.ToList().ForEach(bar => bar.Dispose());

    void StartRewards()
    {
        // No offer may lead out of a battle.
        Rivizide.GetInstance().Purchased += purchase =>
            RewardPubPanel.GetInstance().Refresh(purchase.Goods, dontsave: true, purchase.Steps, isGuide: BattlePanel.Current != null);
        PrepareItems("ui://Lib/RewardItem", PooledRewardItems);
    }
}
