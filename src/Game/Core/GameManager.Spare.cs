namespace Lampshore.Game;

// Offered, but called by nothing at present.
public partial class GameManager
{
    /// <summary>Unix seconds as the device's local time.</summary>
    public static DateTime ConvertFromTimestamp(long timestamp) => DateTimeOffset.FromUnixTimeSeconds(timestamp).LocalDateTime;

    /// <summary>Before a grant: the heroes that these rewards, taken together, will make the player's.</summary>
    public static List<int> GetNewCardID(List<Reward> rewards) =>
    [
        .. rewards.Where(reward => reward.type is RewardType.Card or RewardType.Hero && savedata.GetCardSave(reward.id) != null)
            .GroupBy(reward => reward.id, reward => reward.type == RewardType.Hero ? GetWholeHeroToPieceNum(reward.id) : reward.count)
            .Where(copies => savedata.KnownCard(copies.Key).IsEnoughToHero(copies.Sum()))
            .Select(copies => copies.Key),
    ];

    public static Wait WaitForRealSeconds(float seconds) => Wait.RealSeconds(seconds);

    public static string GetQualityColor(int quality) => GetQualityColor((Quality)quality);

    public static string ConvertNumberToImageHtmlString(float number, bool isWhite, int scale, bool convert) =>
        ConvertStringToImageHtmlString(number.ToString(), isWhite, scale, convert);

    public static string ConvertNumberToLegalUnit(float number, bool bottom) => ConvertNumberToLegalUnit((int)MathF.Floor(number), bottom);
}
