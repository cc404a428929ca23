using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>The cards of a King or Legend chest. Their odds follow the number of such chests that the player has opened.</summary>
sealed class GreatChest : Summon
{
    public GreatChest(BoxType type, int cards) : base(cards, type)
    {
        int opened = ChestDraw.Opened(type);
        if (opened < ChestDraw.EarlyChests) odds.Probability = odds.beforeFiveProbability;
        if (type == BoxType.KingBox)
        {
            var king = Data.GetKingBoxInfo(opened + 1);
            SetWholeChances(opened == 0 ? Percent : king.purple, king.orange);
        }
        else
        {
            step = Data.GetLegendBoxInfo(opened + 1);
            SetWholeChances(step.tenpurple, opened == 0 ? Percent : step.tenorange);
        }
    }

    protected override HeroInfo? PickWhole(Quality quality) => PickFrom(Left(quality), Happens(NewWholeInChest, PerMille));

    protected override HeroInfo? PickForCopies(Quality quality) => PickFrom(Left(quality), WantsNew(odds, quality));
}
