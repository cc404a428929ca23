/*
 * Builds the activities for the week that contains a given time, as anonymous objects. Of works
 * out the week's bounds, and its local functions Activity and Summon close over them, so all
 * entries share one start and end. Tier and the helpers after it build the nested rewards, and
 * each reward is made by Gift. Parameter names double as member names in these objects, so
 * renaming note, acttype, asws or targetid changes the data.
 */
namespace Lampshore.Server;

/// <summary>One activity of each kind, so that every screen of them can be seen. They run from Monday to Monday.</summary>
static class WeeklyActivities
{
    /// <summary>
    /// The forms go into acttype. LottoRing and LottoBoxes go into MissionTarget instead of a
    /// threshold and tell the lotto's two tiers apart.
    /// </summary>
    const int SingleForm = 0, TieredForm = 1, LottoForm = 2, LottoRing = 1, LottoBoxes = 2, HolidayBagPrice = 120;

    public static IEnumerable<object> Of(DateTime now)
    {
        // Sunday is day 0, so adding 6 modulo 7 gives the days since Monday: 0 on Monday, 2 on
        // Wednesday, 6 on Sunday.
        var monday = now.Date.AddDays(-(((int)now.DayOfWeek + 6) % 7));
        long start = NetManager.ConvertDateTimeToLong(monday), end = NetManager.ConvertDateTimeToLong(monday.AddDays(7));
        return
        [
            Tiered(NetActivityType.PayReward, "累计充值",
                Tier(5, Coins(20_000), Sweeps(10)), Tier(30, Diamonds(60), Crystals(200)), Tier(100, Diamonds(240), Copies(901, 10))),
            Tiered(NetActivityType.ActivitySign, "七日签到",
                Tier(0, Coins(5000), Sweeps(10), Crystals(80), Diamonds(50), Copies(521, 10), Coins(20_000), Diamonds(100))),
            Tiered(NetActivityType.HolidayGiftBag, "灯节礼包", Tier(HolidayBagPrice, Coins(80_000), Crystals(200), Sweeps(20))),
            Summon(NetActivityType.VocationLTD, "职业召唤"),
            Summon(NetActivityType.RandUp, "概率提升"),
            Tiered(NetActivityType.CoinCost, "金币消耗", Tier(20_000, Crystals(40)), Tier(80_000, Diamonds(20)), Tier(200_000, Diamonds(60))),
            Tiered(NetActivityType.DiamondCost, "钻石消耗", Tier(100, Coins(10_000)), Tier(450, Crystals(150)), Tier(1500, Copies(901, 10))),

            // Here the extra value is the yuan that a step takes; in the lotto, the draws that must pass before a prize.
            Tiered(NetActivityType.BackReward, "充值返利",
                Tier(0, Diamonds(10, extra: 5), Diamonds(40, extra: 20), Diamonds(120, extra: 60), Diamonds(300, extra: 150))),
            Activity(NetActivityType.Lotto, "夺宝", LottoForm,
                Tier(LottoRing, Coins(1000), Crystals(10), Sweeps(2), Coins(3000, extra: 2), Crystals(40, extra: 2),
                    Copies(121, 5, extra: 5), Coins(20_000, extra: 20), Copies(901, 5, extra: 20)),
                Tier(LottoBoxes, Coins(5000, extra: 5), Crystals(100, extra: 20), Diamonds(60, extra: 50))),
        ];

        object Tiered(NetActivityType type, string note, params object[] tiers) => Activity(type, note, TieredForm, tiers);

        // The rewards are a list of tiers in asws, whereas Summon puts a single asw and its
        // MissionTarget directly into the activity.
        object Activity(NetActivityType type, string note, int acttype, params object[] asws) =>
            new { type_id = (int)type, note, start_time = start, end_time = end, acttype, asws };

        // A summon gives no reward, but the game drops an activity without one.
        object Summon(NetActivityType type, string note) => new
        {
            type_id = (int)type, note, start_time = start, end_time = end, acttype = SingleForm,
            MissionTarget = 0, asw = new[] { Coins(1) },
        };
    }

    /// <summary>
    /// What the target means depends on the activity: the price of the holiday bag, the part of the
    /// lotto, or 0 where one tier holds all steps.
    /// </summary>
    static object Tier(int target, params object[] asw) => new { MissionTarget = target, asw };

    static object Coins(int count, int extra = 0) => Gift(RewardType.Coin, 0, count, extra);
    static object Diamonds(int count, int extra = 0) => Gift(RewardType.Diamond, 0, count, extra);
    static object Crystals(int count, int extra = 0) => Gift(RewardType.Crystal, 0, count, extra);
    static object Sweeps(int count) => Gift(RewardType.Sticket, 0, count, 0);
    static object Copies(int hero, int count, int extra = 0) => Gift(RewardType.Card, hero, count, extra);

    /// <summary>
    /// The targetid is the hero for Copies and 0 for the other kinds.
    /// </summary>
    static object Gift(RewardType kind, int targetid, int num, int extravalue) => new { type_id = (int)kind, targetid, num, extravalue };
}
