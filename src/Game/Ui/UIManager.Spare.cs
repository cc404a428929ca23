using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class UIManager
{
    const float AfterOrbSeconds = 1;

    public Figure RenderController => HostessModel.Get<Figure>()!;

    public bool ContainNoticePanel() => noticelist.Exists(dialog => dialog.IsShow());

    /// <summary>Flies one currency to the newest account bar. Without a place for it there, only the action runs.</summary>
    /// <param name="act">Runs when the first icon lands; for experience a second after the orb has.</param>
    public void Reward(Vector2 obj, RewardType type, int count, Action? act = null)
    {
        string s = AccountUI.TagOf(type);
        var bar = accountlist.Concat(extralist).LastOrDefault(bar => !IsGone(bar));
        if (s == "" || bar?.gcom.Find(s) is not { } target)
        {
            Guard.Run(act);
        }
        else if (type == RewardType.Exp)
        {
            RewardEffect(obj, target.RootCenter, s, act);
        }
        else
        {
            bool isMoney = type != RewardType.RunePiece;
            if (isMoney) AudioManager.GetInstance().PlaySound(MoneyLeavesSound);
            mono.StartSequence(Fly(target.RootCenter, obj, s, count, act, isMoney));
        }
    }

    /// <summary>An orb, at whose arrival the value <paramref name="s"/> counts up on the screens' bars.</summary>
    public void RewardEffect(Vector2 startpos, Vector2 endpos, string s, Action? act = null) => RewardEffect(startpos, endpos, () =>
    {
        RefreshAccount(s);
        if (act != null) mono.RunDelayedReal(AfterOrbSeconds, act);
    });

    public static void RewardEffect(Vector2 startpos, Vector2 endpos, Action? act) =>
        Orb.Fly(UiRoot.Instance, Quality.Green, startpos, endpos, act);

    public Sequence RewardOther(Vector2 pos, Vector2 obj, string s, int count, Action? act = null) =>
        mono.StartSequence(Fly(pos, obj, s, count, act));

    public static void RemovePackage(string n) => UiPackages.Remove(n);
}
