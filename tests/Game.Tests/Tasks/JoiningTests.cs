/*
 * Follows a player who reaches for a members' reward without being one: the choice opens the
 * membership panel, Join pays for it and returns to the panel he came from, and the reward is then
 * claimed there.
 */
using Lampshore.Tests.Shop;

namespace Lampshore.Tests.Tasks;

/// <summary>A reward for members leads to the membership, and is there to take on the way back.</summary>
public sealed class JoiningTests : ShopTest
{
    [Fact]
    public void A_milestone_for_members_is_taken_after_joining()
    {
        Save.UpdateActivityBoxActiveAndTime(2, Account.activityboxtime);
        var missions = MissionPanel.GetInstance();
        missions.Open(MissionShowType.Box);
        var milestone = missions.gcom.Button("boxCom.vipReward0");
        Assert.False(milestone.Controller("redPoint").IsOn);
        Choose(milestone);
        Join(missions);
        Assert.True(milestone.Controller("redPoint").IsOn);
        // The focus must have returned to the milestone, since Return claims it without any
        // search.
        Keys(Key.Return);
        Assert.Equal(1, Account.boxviplist[0].state);
    }

    [Fact]
    public void The_sign_ins_extra_is_taken_after_joining()
    {
        var popup = SignInPanel.GetInstance();
        popup.Show(true);
        Keys(Key.Return);
        BackTo(popup);
        Choose(popup.gcom.Child("signInCom.signInBtn"));
        Keys(Key.Return);
        Join(popup);
        // Joining alone must not grant the extra. It takes the Return that follows.
        Assert.False(Account.signInGainTicket);
        Keys(Key.Return);
        Assert.True(Account.signInGainTicket);
    }

    void Join(GPanelBase from)
    {
        Assert.IsType<MonthCardPanel>(Front);
        Keys(Key.Return);
        Pay();
        BackTo(from);
    }
}
