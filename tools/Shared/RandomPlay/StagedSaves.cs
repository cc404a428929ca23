/*
 * Stages the save for random play at one of three ages, inside one atomic write; New changes
 * nothing. Middle and Late each draw a number of stages, let Staging.Veteran clear them, and then
 * call Enrich, which hands out levels, money, items and heroes to match. Order matters: lessons
 * are reopened and goods added on top of what Veteran has set.
 */
using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Tools;

enum SaveAge { New, Middle, Late }

/// <summary>Saves for random play to begin with. No two are alike: how far the player has come is drawn, too.</summary>
static class StagedSaves
{
    const int FirstFreeStage = 6, LastMiddleStage = 30, ChestSlots = 4;

    public static void Stage(SaveAge age) => Save.Atomically(() =>
    {
        if (age == SaveAge.Middle) Middle();
        else if (age == SaveAge.Late) Late();
    });

    /// <summary>Past the first lessons, with those of the features still to come, and with money that soon runs out.</summary>
    static void Middle()
    {
        int stages = Rng.Range(FirstFreeStage, LastMiddleStage + 1);
        Staging.Veteran(stages, Rng.Range(1, 4), presented: Rng.Range(0, 2) == 0);
        // Must follow Veteran, which skips all guides; about half the slots go back to 0, Chain
        // excepted.
        foreach (var slot in Lessons.All.Where(slot => slot != Lessons.Chain && Rng.Range(0, 2) == 0)) slot.Set(0);
        Enrich(levels: stages / 2, wealth: 1, shareOfHeroes: .4f);
    }

    static void Late()
    {
        int stages = Rng.Range(LastMiddleStage, Data.challengelevellist.Max(stage => stage.id) + 1);
        Staging.Veteran(stages, stars: 3);
        Enrich(levels: stages / 2, wealth: 50, shareOfHeroes: .9f);
        Save.account.rank = Save.account.highestRank = Rng.Pick(Data.ranklist).id;
        Save.updateRankDetail();
        if (Rng.Range(0, 2) == 0) Save.AddMonthlyPassExpirationTime(1);
        for (int step = 0; step < stages; step++) Save.AllTaskProgressAddOne();
    }

    static void Enrich(int levels, int wealth, float shareOfHeroes)
    {
        // Draws from 0 to most times wealth: UpTo(1000) gives at most 1000 for Middle and 50,000
        // for Late.
        int UpTo(int most) => Rng.Range(0, most * wealth + 1);

        // Adds no more levels than remain between the account's level and the last entry of
        // explist.
        Save.UpLevel(Math.Min(levels, Data.explist[^1].level - Save.account.accountlv));
        Save.MarkLevelCelebrated();
        Save.AddCoin(UpTo(20_000));
        Save.AddDiamond(UpTo(1000));
        Save.AddCrystal(UpTo(500));
        Save.AddRunePiece(UpTo(500));
        Save.AddSilverCoin(UpTo(500));
        Save.AddSticket(UpTo(5));
        Save.AddPower(UpTo(20));
        Save.AddMagicDrugCount(UpTo(1));
        Save.AddRageDrugCount(UpTo(1));
        Save.AddOneCoinVoucher(Rng.Range(0, 3));
        Save.AddTenDiamondVoucher(Rng.Range(0, 2));
        foreach (var material in Data.materiallist) Save.UpdateMaterialSaveCount(material.id, UpTo(6));
        foreach (var rune in Data.runelist.Where(_ => Rng.Range(0, 3) == 0)) Save.UpdateRuneSaveCount(rune.ID, Rng.Range(1, 4));
        for (int chest = Rng.Range(0, ChestSlots + 1); chest > 0; chest--)
            Save.GetBox((BoxType)Rng.Range((int)BoxType.WoodBox, (int)BoxType.SuperBox + 1));

        // Heroes already held pass regardless; the others pass with a chance of shareOfHeroes.
        foreach (var card in Save.cardsaves.FindAll(card => card.IsHaveHero() || Rng.Range(0f, 1f) < shareOfHeroes))
        {
            if (card.GetInfo() is not { canuse: true }) continue;
            Save.SaveCardCount(card.ID, GameManager.GetWholeHeroToPieceNum(card.ID) + UpTo(20), needSave: true);
            // With 20 stages cleared, levels is 10 and the draw runs from 5 to 24, capped at
            // MaxCardLevel.
            Save.CardLevelToLevel(card.ID, Math.Min(Rng.Range(levels / 2, levels + 15), GameConfig.GetInstance().MaxCardLevel));
        }
    }
}
