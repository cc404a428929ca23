namespace Lampshore.Game;

// The tips of the loading screen. None of this is stored.
public sealed partial class SaveData
{
    const int LoadingTipPercent = 80, VocationTipPercent = 10;

    /// <summary>Which tip shows decides nothing, so it leaves the rules' generator alone.</summary>
    static readonly Random tipChance = new();

    /// <summary>Adds the tips of a type whose condition has just been met.</summary>
    public void AddNewCanShowTips(TipType type) => canShowTipContents.AddRange(TipTexts(tip => tip.type == type && type switch
    {
        TipType.Guide => account.guide[0] == tip.target,
        TipType.Challenge => Run.BigLevel == tip.target + 1,
        TipType.Rank => account.highestRank == tip.target,
        TipType.AccountLevel => account.uselastaccountlv < tip.target && tip.target <= account.accountlv,
        _ => false,
    }));

    /// <summary>Mostly a tip on what is being loaded, at times one on the vocation shown, otherwise one not shown for a while.</summary>
    public string GetOneRandomTipContent(int vocationType, int loadingType) =>
        TipByChance(LoadingTipPercent, tip => tip.type == TipType.LoadingType && tip.target > 0 && tip.target == loadingType)
        ?? TipByChance(VocationTipPercent, tip => tip.type == TipType.Vocation && tip.target == vocationType)
        ?? NextTipOfPool();

    static List<string> TipTexts(Predicate<Tip> fits) => Data.baseTips.FindAll(fits).ConvertAll(tip => tip.content);

    static string? TipByChance(int percent, Predicate<Tip> fits) => tipChance.Next(100) < percent ? AnyOf(TipTexts(fits)) : null;

    static string? AnyOf(List<string> texts) => texts.ElementAtOrDefault(tipChance.Next(texts.Count));

    string NextTipOfPool()
    {
        if (canShowTipContents.Count == 0) canShowTipContents.AddRange(TipTexts(IsTipEarned));
        if (AnyOf(canShowTipContents) is not { } text) return "";
        canShowTipContents.Remove(text);
        return text;
    }

    bool IsTipEarned(Tip tip) => tip.type switch
    {
        TipType.Global => true,
        TipType.Guide => tip.target <= account.guide[0],
        TipType.Challenge => tip.target < Run.BigLevel,
        TipType.Rank => tip.target <= account.highestRank,
        TipType.AccountLevel => tip.target <= account.accountlv,
        _ => false,
    };
}
