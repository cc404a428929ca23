/*
 * Plays the settlement as a coroutine that Refresh starts once the panel is shown and locked. Play
 * runs the steps one after another, each waiting for its animation or for another panel to call
 * back, and unlocks the input at the end. The numbers come from settlement, which is fixed before
 * the show begins, so the steps here animate a finished result. Counting up the total also moves
 * the prize slots on through ShowTotal, and that decides which rescue buttons exist when the focus
 * is rebuilt.
 */
using System.Collections;

namespace Lampshore.Game;

// The show: feats, total, tier bar, the rewards of new tiers, the chests.
public sealed partial class RankChangePanel
{
    const float CountSeconds = 1, BarSeconds = 1.5f, FirstFillSeconds = .5f, FillSeconds = 1, BeamScale = 57.8f, FireworkScale = 150;

    /// <summary>With fewer feats than this, a bad place leaves room for a word of advice.</summary>
    const int FeatsThatFillTheSheet = 7;

    static readonly Wait beforeFeats = Wait.RealSeconds(.5f), afterFeat = Wait.RealSeconds(.35f), afterReveal = Wait.RealSeconds(2);

    IEnumerator Play()
    {
        gcom.Transition("Show").Play();
        yield return gcom.Transition("Show").End();
        yield return beforeFeats;
        yield return ShowFeats();
        yield return gcom.TweenNumber(0, settlement.Total, CountSeconds, ShowTotal).Eased(Ease.Linear).End();
        // Sets the exact end value, so that a prize standing right at the total is passed whatever
        // the last step of the tween was.
        ShowTotal(settlement.Total);
        yield return AddRankScoreEffect();

        BattleReadyPanel.Current?.RefreshRankInfo();
        foreach (var (tier, grant) in settlement.FirstReached)
        {
            yield return Finished(done => RankRewardPanel.GetInstance().Refresh(tier, grant, done));
            yield return afterReveal;
        }
        yield return Finished(LvUpPanel.ShowIfDue);
        // Skipped without new chests, as there would be nothing to show.
        if (settlement.ChestSlots.Count > 0) yield return Finished(done => BoxListPanel.BattleAddBox(settlement.ChestSlots, done));

        confirmBtn.Visible = true;
        Lock(false);
        // Comes after the counting, because the slots that wait for a rescue are known only now
        // and their buttons need a row.
        RefreshControl();
    }

    /// <summary>Starts something that calls back, and waits for that.</summary>
    static Wait Finished(Action<Action> start)
    {
        // Shared by the callback and the wait. If start calls back before it returns, the wait
        // finds the flag already set.
        bool isOver = false;
        start(() => isOver = true);
        return Wait.Until(() => isOver);
    }

    IEnumerator ShowFeats()
    {
        foreach (var feat in settlement.Feats)
        {
            var item = gcom.List("achievementList").AddItem();
            item.Text("n10").Text = feat.name;
            item.Text("n11").Text = RankedLooks.Signed(feat.score);
            item.Controller("c1").Index = feat.grade;
            item.Controller("sign").Index = RankedLooks.SignPage(feat.score);
            item.Transition("t0").Play();
            Audio.PlaySound("ui/ClickGrave");
            yield return afterFeat;
        }
        // The list is complete here, so the advice appears only below the last feat.
        GetController("tip").IsOn = settlement.IsBadPlace && settlement.Feats.Count < FeatsThatFillTheSheet;
    }

    void ShowTotal(float value)
    {
        // Text and prizes use the rounded number, the bar the exact one. At 99.6 the text shows
        // 100 and a prize at 100 is passed.
        int total = (int)MathF.Round(value);
        gcom.Text("n29").SetVar("score", total);
        gcom.Progress("scoreProgress").Value = WayAlongPrizes(value);
        rankChangeRewards.ForEach(slot => slot.Pass(total));
    }

    /// <summary>The prizes stand at even distances, whatever their scores: 2.5 is halfway from the second to the third.</summary>
    float WayAlongPrizes(float value)
    {
        // The leading 0 gives the first prize a stretch of its own. With prizes at 100, 200 and
        // 400, a value of 300 fills two stretches and half of the third, 1 + 1 + 0.5 = 2.5. Max
        // keeps two prizes of equal score from dividing by zero.
        List<int> marks = [0, .. settlement.Prizes.Select(prize => prize.Score)];
        return marks.Zip(marks.Skip(1), (from, to) => Math.Clamp((value - from) / Math.Max(1, to - from), 0, 1)).Sum();
    }

    /// <summary>
    /// Compares the tier before and after by id. Rising fills the bar once per tier: from tier 3 at
    /// 80 of 100 to tier 5 at 20 it runs 80 to 100, promotes to 4, fills that tier from 0, promotes
    /// to 5 and stops at 20. The ids in between must therefore exist in the table.
    /// </summary>
    IEnumerator AddRankScoreEffect()
    {
        var before = settlement.TierBefore;
        var now = settlement.Tier;
        if (now.id > before.id)
        {
            yield return ShowRankScoreChange(settlement.ScoreBefore, before.upneedscore, before, FirstFillSeconds);
            for (int id = before.id + 1; id <= now.id; id++)
            {
                var tier = Data.getRankInfoByID(id);
                yield return Promote(tier);
                yield return ShowRankScoreChange(0, tier == now ? settlement.Score : tier.upneedscore, tier, FillSeconds);
            }
        }
        else if (now.id < before.id)
        {
            // Falling empties the old bar and then drains the new one from its top. Tiers skipped
            // on the way down are not shown.
            yield return ShowRankScoreChange(settlement.ScoreBefore, 0, before, BarSeconds);
            rankInfoCom.Refresh(now);
            Audio.PlaySound("ui/GiveUpB");
            Announce("down");
            yield return ShowRankScoreChange(now.upneedscore, settlement.Score, now, BarSeconds);
        }
        else
        {
            yield return ShowRankScoreChange(settlement.ScoreBefore, settlement.Score, now, BarSeconds);
            if (settlement.WasProtected) Announce("shielded");
        }
    }

    IEnumerator ShowRankScoreChange(int from, int to, RankInfo tier, float seconds)
    {
        // Equal scores skip the tween and its waiting time; the line below still sets the bar.
        if (from != to) yield return gcom.TweenNumber(from, to, seconds, ShowScore).Eased(Ease.Linear).End();
        ShowScore(to);

        void ShowScore(float score) => rankInfoCom.SetProgressValue(score, tier.upneedscore);
    }

    IEnumerator Promote(RankInfo tier)
    {
        Audio.PlaySound("ui/SE_UI_LOBBY_STAGE_RANK");
        gcom.Graph("levelUpEffectGraph").Sparkle("BeamUpCloudYellow", BeamScale);
        Announce("up");
        // The medal changes only when the tier below belongs to another big rank. That transition
        // runs alongside the one for the name, and only the latter is waited for.
        if (!tier.IsSameBigDan(tier.id - 1))
        {
            rankInfoCom.PlayTransition("RankIconChange", () => rankInfoCom.RefreshIcon(tier));
            gcom.Graph("fireworks").Sparkle("CFXR Firework 3", FireworkScale);
        }
        yield return rankInfoCom.PlayTransition("RankTextChange", () => rankInfoCom.SetName(tier.name)).End();
    }

    void Announce(string news)
    {
        GetController("news").Page = news;
        gcom.Transition("announce").Play();
    }
}
