using static Lampshore.Game.Summon;

namespace Lampshore.Game;

/// <summary>A summon for diamonds, of which every fifteen earn crystals and copies of one hero.</summary>
public abstract class MilestoneSummonPage(CallHeroSelType kind) : StandingSummonPage(kind)
{
    internal const int takeNeed = 15;

    /// <summary>The summons towards the next gift.</summary>
    protected abstract int Progress { get; }

    protected abstract int GiftHero { get; }

    /// <summary>The gifts grow with all that have been earned on either page.</summary>
    protected virtual int GiftRow => Account.TCallRew + Summoned(RateUpCounter) / takeNeed + 1;

    List<Reward> Gift => GiftOf(GiftRow, GiftHero);

    internal static List<Reward> GiftOf(int giftRow, int hero)
    {
        var row = Data.GetCallRewardInfo(giftRow);
        return [new(RewardType.Crystal, 0, row.crystalcount), new(RewardType.Card, hero, row.piececount)];
    }

    public override void Refresh()
    {
        base.Refresh();
        var meter = gcom.Component("total");
        foreach (var (place, reward) in Gift.Index()) RewardItem.On(meter.Component($"totalreward{place + 1}"), reward);
        meter.Progress("totalslider").Max = takeNeed;
        meter.Progress("totalslider").Value = Math.Min(Progress, takeNeed);
        meter.Text("totalcount").Text = $"{Progress}/{takeNeed}";
        meter.Text("note").SetVar("count", takeNeed - Progress);
        meter.Text("note").Visible = Progress < takeNeed;
        if (Progress >= takeNeed) mono.After(Wait.EndOfFrame, CheckTakeReward);
    }

    /// <summary>Runs in the transaction that grants the gift.</summary>
    protected abstract void MarkGiftTaken();

    protected virtual void AnnounceGift() { }

    /// <summary>One gift at a time, and never over another screen: the return from either looks again.</summary>
    void CheckTakeReward()
    {
        if (Progress < takeNeed || UIControlG.OpenPanels().FirstOrDefault() is not CallHeroPanel) return;
        var grant = Save.Atomically(() =>
        {
            var given = Grant.Give(Gift);
            MarkGiftTaken();
            return given;
        });
        RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps, cumulativeReward: true);
        AnnounceGift();
    }
}
