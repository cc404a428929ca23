/*
 * Draws the track of task points, one segment a point, with a normal and a member reward at each
 * milestone. ShowTrack sets it all at once from the save. A newly earned point is held back in
 * pointsInFlight until FlyToProgress has brought its light to the track and LandPoint has filled
 * the segment. ShownPoints is what both paths draw from. ClaimMilestone checks a chest, grants its
 * reward, marks it in the save and moves the focus to another chest that is ready.
 */
using System.Numerics;

namespace Lampshore.Game;

// The track of points and its two rows of milestones.
public sealed partial class BoxTaskPanel
{
    const int Segments = SaveData.TopRewardCount * 2, Full = 100;
    const float FlightSeconds = .6f, FillSeconds = 1;

    /// <summary>Points that the save has, but whose light has not reached the track yet.</summary>
    int pointsInFlight;

    static IEnumerable<int> Milestones => Enumerable.Range(0, SaveData.TopRewardCount);

    /// <summary>
    /// With 5 points in the save and 1 in flight this is 4: segments 0 to 3 are full, and index 4
    /// is where the next light goes.
    /// </summary>
    int ShownPoints => Math.Min(Account.boxtaskactive - pointsInFlight, Segments);

    /// <summary>The milestones reached.</summary>
    public static int GetBoxTaskStage() => Math.Min(SaveData.TopRewardCount, Account.GetBoxTaskStage());

    /// <summary>The membership has begun or ended.</summary>
    public void RefreshVipReward()
    {
        ShowMilestones();
        MissionPanel.Current?.RefreshBadges();
    }

    /// <summary>
    /// Gives null when the list is missing or has no such entry; ShowMilestone then hides the
    /// button.
    /// </summary>
    static ActivityRewardList? Milestone(int index, bool vip) => (vip ? Account.boxviplist : Account.boxlist)?.ElementAtOrDefault(index);

    UiComponent ButtonOf(int index, bool vip) => gcom.Button($"{(vip ? "vip" : "normal")}Reward{index}");

    /// <summary>
    /// The clamp lets callers pass ShownPoints - 1 with no points, or ShownPoints on a full track,
    /// and still get an existing bar.
    /// </summary>
    UiProgressBar GetProgressBar(int index) => gcom.Progress($"progress{Math.Clamp(index, 0, Segments - 1)}");

    void BindTrack()
    {
        List<UiObject> buttons = [];
        // Normal rewards first, then the members', so that Fill makes a row of each. A member
        // chest thus has the index TopRewardCount + its milestone, on which ClaimMilestone relies.
        foreach (bool vip in (bool[])[false, true])
        {
            foreach (int index in Milestones)
            {
                var button = ButtonOf(index, vip);
                button.SetClick(() => ClaimMilestone(index, vip));
                buttons.Add(button);
            }
        }
        var track = AddTopArea("line").Fill(SaveData.TopRewardCount, buttons, startX: 0, startY: 1);
        track.buttons.ForEach(button => button.ShowV = false);
        // The player may come back from the membership screen that ClaimMilestone opens.
        track.onPanelBack = RefreshVipReward;
    }

    void ShowTrack()
    {
        for (int segment = 0; segment < Segments; segment++)
        {
            // A fill still running would go on changing the value set below.
            Tween.KillAll(GetProgressBar(segment));
            GetProgressBar(segment).Value = segment < ShownPoints ? Full : 0;
        }
        Tween.KillAll(gcom.Child("line"));
        gcom.Child("line").X = EndOfTrack();
        ShowMilestones();
    }

    float EndOfTrack()
    {
        var last = GetProgressBar(ShownPoints - 1);
        // With no points the clamp gives segment 0, and its left edge is the start of the track.
        return ShownPoints > 0 ? last.X + last.Width : last.X;
    }

    void ShowMilestones()
    {
        GetController("c1").IsOn = Save.IsVip();
        gcom.Text("points").Text = $"{ShownPoints}/{Segments}";
        foreach (int index in Milestones)
        {
            ShowMilestone(index, vip: false);
            ShowMilestone(index, vip: true);
        }
    }

    void ShowMilestone(int index, bool vip)
    {
        var button = ButtonOf(index, vip);
        if (Milestone(index, vip) is not { rewards: [var reward, ..] } milestone)
        {
            button.Visible = false;
            return;
        }
        button.Visible = true;
        RewardItem.On(button.Component("reward"), reward);
        var state = StateOf(milestone.state == 1, index < GetBoxTaskStage());
        button.Controller("state").Index = (int)state;
        // The chest looks claimable to a non-member too, but the badge is kept for those who can
        // take it.
        GameManager.SetRedPointState(button, state == ClaimState.Claimable && (!vip || Save.IsVip()));
    }

    void ClaimMilestone(int index, bool vip)
    {
        if (Milestone(index, vip) is not { } milestone) return; // then it has no button either
        if (milestone.state == 1)
        {
            Ui.Notice("您已领取");
        }
        else if (vip && !Save.IsVip())
        {
            MonthCardPanel.GetInstance().Open(false);
            Ui.Notice("开通会员才可领取");
        }
        else if (index >= GetBoxTaskStage())
        {
            Ui.Notice("请前往完成任务");
        }
        else
        {
            // Of the milestone's rewards the first is granted, the same one that its button shows.
            Claim([milestone.rewards[0]], _ =>
            {
                milestone.state = 1;
                Save.UpdateBoxRewardList();
            });
            var ready = Milestones.Take(GetBoxTaskStage()).Where(other => Milestone(other, vip) is { state: 0 });
            SeekReadyChest(ready.Select(other => vip ? SaveData.TopRewardCount + other : other));
        }
    }

    /// <summary>A light carries the point from the claimed row, a place on the root, to its segment.</summary>
    void FlyToProgress(Vector2 start)
    {
        if (transform == null || pointsInFlight == 0) return;
        // A full track has no segment to aim at, so the point is counted as landed without a
        // light.
        if (ShownPoints >= Segments)
        {
            pointsInFlight--;
            return;
        }

        var light = gcom.AddChild(new UiGraph());
        light.XY = gcom.FromRoot(start);
        light.Sparkle("equipplasma01", 100);
        var target = gcom.FromRoot(GetProgressBar(ShownPoints).RootCenter);
        light.TweenX(target.X, FlightSeconds).Eased(Ease.SineIn);
        // Both tweens take equally long, so the end of this one is the landing of the light. The
        // opposite easings bend its path.
        light.TweenY(target.Y, FlightSeconds).Eased(Ease.SineOut).OnComplete(() =>
        {
            light.Destroy();
            LandPoint();
        });
    }

    void LandPoint()
    {
        if (pointsInFlight == 0) return;
        // Must come before the count drops, while ShownPoints is still the index of the first
        // empty segment. With 5 saved and 1 in flight it fills index 4; after the decrement
        // ShownPoints is 5, and EndOfTrack gives the right edge of that same segment.
        GetProgressBar(ShownPoints).TweenValue(Full, FillSeconds);
        pointsInFlight--;
        gcom.Child("line").TweenX(EndOfTrack(), FillSeconds);
        ShowMilestones();
    }
}
