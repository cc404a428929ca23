namespace Lampshore.Game;

// Draws only choose; the caller grants what they answer.
public partial class GameManager
{
    /// <summary>The diamond summon, which it also counts: whole heroes and copies of heroes, in random order.</summary>
    /// <param name="leastpurpleabove">So many rewards are at least purple.</param>
    /// <param name="extra">A purple or orange whole hero is certain.</param>
    /// <param name="settotal">Paid with diamonds, not with vouchers.</param>
    /// <param name="downrand">Lowers the chances of the best heroes.</param>
    public static List<Reward> Dia450Reward(int count, int leastpurpleabove, bool extra, bool settotal, int downrand)
    {
        var summon = new DiamondSummon(count, settotal, downrand);
        var rewards = summon.Draw(leastpurpleabove, extra);
        savedata.AddCallHeroCount(summon.Counter);
        return rewards;
    }

    /// <summary>The rate-up summon with its featured heroes. Its page does the counting.</summary>
    public static List<Reward> GetRandUpReward(int count, int leastpurpleabove, bool extra, List<HeroInfo> resultHeroInfos) =>
        new RateUpSummon(count, resultHeroInfos).Draw(leastpurpleabove, extra);

    /// <summary>Queues the next hero of the orange offer: one not offered yet, and rather one whom the player lacks.</summary>
    public static void GetOrangeActivityCardID()
    {
        List<int> open = [.. localdata.GetOrangeActivityCard().Except(savedata.account.OrangeActIDList)];
        var lacking = open.FindAll(id => savedata.GetCardSave(id)?.IsHavePiece() != true);
        if (open.Count > 0) savedata.UpdateOrangeActivityID(Rng.Pick(lacking.Count > 0 ? lacking : open), add: true, clear: false);
    }

    public static BoxType GetRewardBoxType() => Rng.Pick([BoxType.SilverBox, BoxType.GoldBox, BoxType.DiamondBox, BoxType.SuperBox]);
}
