namespace Lampshore.Game;

// What the core knows of the tutorials: how to skip them, and what they have opened.
public partial class GameManager
{
    /// <summary>The state of the first-play chain, slot 0 of the account's tutorials, when all of it is over.</summary>
    public const int GuideChainOver = 100;

    const int ChainStepSlots = 9, SkippedStages = 6;

    /// <summary>The heroes that the tutorials would have given, with their places in the first deck.</summary>
    static readonly (int Hero, int Place)[] guideGifts = [(622, 10), (221, 11)];

    /// <summary>Applies the settings that skip the tutorials, or start them further on. Once skipped, nothing is set any more.</summary>
    public void CheckSkip()
    {
        bool skips = GameConfig.GetInstance().skipguide;
        if (skips && Lessons.Chain.Value == GuideChainOver) return;
        savedata.Atomically(() =>
        {
            if (skips) SkipAllGuides();
            else if (Guide > 0) Lessons.Chain.Set(Guide - 1);
            for (int slot = 0; GuideStep > 0 && slot < ChainStepSlots; slot++) savedata.SetGuideStep(slot, GuideStep - 1);
        });
    }

    static bool IsOpenByStage(string feature) => localdata.GetGuideInfoByName(feature)?.IsOpenByStage == true;

    internal static void SkipAllGuides()
    {
        foreach (var slot in Lessons.All) slot.Set(slot.End);
        savedata.UpdateGuideFinish();
        foreach (var (hero, place) in guideGifts.Where(gift => savedata.GetCardSave(gift.Hero)?.IsHavePiece() == false))
        {
            savedata.SaveCardCount(hero, GetWholeHeroToPieceNum(hero), true);
            savedata.UpdateCardGroupInfo(hero, 1, place);
        }

        string developer = PlatformConfig.GetInstance().skipguideName;
        if (string.IsNullOrEmpty(developer) || savedata.account.nickname != developer) return;
        for (int stage = 1; stage <= SkippedStages; stage++)
        {
            savedata.UpdateNewLevelSave(stage, BigLevelSave.AllStars);
            savedata.InitLevelSave(stage + 1);
        }
    }
}
