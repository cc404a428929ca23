/*
 * Makes up one marquee line, or null, from a randomly picked computer player. Next chooses between
 * a ranked win, a new membership and a summon, and the matching method builds the marked-up text
 * from the tables.
 */
namespace Lampshore.Game;

/// <summary>Marquee lines about the luck of computer players.</summary>
sealed class Rumours(Random random)
{
    const int LowestRank = 11, HighestRank = 30;

    // In percent, each of what the ones before have left.
    const int Silence = 20, FirstPlace = 30, NewMember = 30, BestQuality = 50;

    /// <summary>None when there is nothing to tell this time.</summary>
    public string? Next()
    {
        if (Happens(Silence) || Pick(Data.GetPKTargetList(LowestRank, HighestRank)) is not { } player) return null;
        // Of 100 calls that find a player, about 20 are silent and 24 try a win. The membership
        // line takes 30% of the other 56, but only for a vip player while the user is no member;
        // otherwise its share falls to the summon.
        return Happens(FirstPlace) ? Won(player)
            : Happens(NewMember) && player.vip && !Save.IsVip() ? Joined(player)
            : Summoned(player, Happens(BestQuality) ? Quality.Orange : Quality.Purple);
    }

    static string? Won(AIInfo player) => Data.getRankInfoByID(player.rank).rewardbox is [.., var chest]
        ? $" {player.name} 在棋王争霸赛中取得了[color=#00FF66]第一名[/color]，获得了{Coloured(((BoxType)chest).Description(), Quality.Orange)}"
        : null;

    static string Joined(AIInfo player) =>
        $" {player.name} 开通了超值会员,激活了<img src='ui://Lib/UI_zjm_hy_1' width='50%' height='50%'/>[color=#00FF66]8项尊享权益[/color]";

    static string Coloured(string text, Quality quality) => $"[color={GameManager.GetQualityColor(quality)}]{text}[/color]";

    /// <summary>
    /// The quality is a lower bound, so a better hero can also be picked.
    /// </summary>
    string? Summoned(AIInfo player, Quality least) => Pick(Data.GetHeroInfoList(all: false, hero => hero.quality >= least)) is { } won
        ? $" {player.name} 进行了[color=#00FF66]十连召唤[/color]获得了<img src='ui://Lib/{won.icon}' width='55%' height='55%'/>"
            + Coloured(won.name, won.quality)
        : null;

    bool Happens(int percent) => random.Next(100) < percent;

    /// <summary>
    /// For an empty list Next(0) gives 0 and ElementAtOrDefault the default, so callers get null
    /// instead of an exception.
    /// </summary>
    T? Pick<T>(List<T> choices) => choices.ElementAtOrDefault(random.Next(choices.Count));
}
