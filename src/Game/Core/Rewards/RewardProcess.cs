namespace Lampshore.Game;

/// <summary>What came of granting a reward. The reward panels have a show of their own for four of these.</summary>
public enum RewardActionType
{
    Get = 1, GetNew, HeroUpStar, EquipUpStar, EquipPieceCompose,
    EquipPieceComposeHave = 6, NewHeroSkill, HeroPieceCompose, HeroPieceComposeHave, HeroToPiece,
    EquipToPiece = 11, ShowExtraHero, ShowExtraEquip, Fate, CardNew, Card,
    ChessToCoin = 17, // a commander's surplus pieces were paid out
    CardToCoin = 18,
    CompoundHero = 19, // copies completed a hero
    PieceToCrystal = 20, HeroToCrystal,
    WholeCard = 22, // a whole hero was granted
    PartPieceToCrystal = 23, DailyCardOverflow,
    CardMaxLv = 25, // copies beyond the level cap went to the bag
}

/// <summary>A step that follows from a grant, for the reward panels to present.</summary>
public sealed partial class RewardProcess
{
    public RewardActionType actiontype;

    /// <summary>An empty one where the step is about an extra item.</summary>
    public Reward rewarddata = new();

    /// <summary>That extra item.</summary>
    public RewardType extraType;

    public int extraID, unlockid, UpCount = 1;

    /// <summary>The hero's card as it was when the step was made.</summary>
    public HeroSave? herosave;

    public RewardProcess(Reward reward, RewardActionType actiontype)
    {
        rewarddata = reward;
        this.actiontype = actiontype;
    }

    public RewardProcess(RewardType extraType, int extraID, RewardActionType actiontype)
    {
        this.extraType = extraType;
        this.extraID = extraID;
        this.actiontype = actiontype;
    }
}
