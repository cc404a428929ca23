/*
 * Shows a newly reached tier's name and medal with at most three of its rewards. Refresh stores
 * the tier and hands a RewardShow to Present; Init then fills the component from both, so the tier
 * has to be set first. Begin locks the screen while the reveal plays, and Dismiss closes it.
 */
namespace Lampshore.Game;

/// <summary>Presents a tier that has been reached for the first time, with what it gave.</summary>
public sealed class RankRewardPanel() : RewardScreen<RankRewardPanel>("rewardget", "RankRewardPanel")
{
    const int MostShown = 3;
    const float RevealSeconds = .5f, FireworkScale = 150, GuideZoom = 190;

    RankInfo tier;
    List<RewardItem> rewarditemlist;

    /// <summary>No offers follow: the settlement goes on with <paramref name="act"/>.</summary>
    public void Refresh(RankInfo tier, Grant grant, Action act)
    {
        this.tier = tier;
        var show = new RewardShow(grant, act) { IsGuide = true };
        show.ArmDeckLesson();
        Present(show);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Title = $"{tier.name}段位奖励";
        gcom.Loader("medal").Source = RankInfoCom.MedalOf(tier);
        gcom.Graph("npcGraph").Host(GameManager.InitNpcSkeletonAnimation().Owner, GuideZoom);
        gcom.Graph("effectGraph").Sparkle("CFXR Firework 3", FireworkScale);
        rewarditemlist = RewardItem.Fill(gcom.List("rewards"), Shown.Rewards.Take(MostShown), RewardForm.Named);

        var close = Bind("CloseBtn", ClickClose);
        control = ControlUITVG.On(gcom).FillRows([rewarditemlist.ConvertAll(item => (UiObject)item.gcom), [close]], startY: 1);
        control.backBtn = close;
    }

    protected override void Begin()
    {
        Lock(true);
        Audio.PlaySound(FanfareSound);
        gcom.Transition("reveal").Play();
        // AwaitPlayer takes over half a second after the reveal has started.
        mono.RunDelayedReal(RevealSeconds, AwaitPlayer);
    }

    protected override void Dismiss()
    {
        // The icons' centres are read before Close, while the icons still stand on the screen. A
        // grant without any currency skips the effect.
        if (Shown.Rewards.Exists(reward => reward.IsCurrency()))
            _ = new RewardEffectPanel(Shown.Rewards, rewarditemlist.ConvertAll(item => item.gcom.RootCenter));
        Close();
    }
}
