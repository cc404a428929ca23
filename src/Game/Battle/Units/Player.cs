using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>How well a computer player plays; Null is the player.</summary>
public enum AIDegree { Null, Easy, Medium, Difficulty, Fourth }

/// <summary>
/// A participant of a match, and the one place where all its bonuses meet: runes, the commander's talents, the deck's synergies,
/// magic cards and the talents of the heroes on its board. Some become numbers of the participant; the rest goes to its heroes.
/// </summary>
public sealed partial class Player
{
    [AllowNull] public BattleField field;

    // Who it is.

    public string playername = "";
    public AIDegree degree;

    /// <summary>0 for the player.</summary>
    public int aiID;

    /// <summary>None in the opening story.</summary>
    [AllowNull] public RankInfo rankInfo;

    public bool isvip;
    public int chessplayer, chessplayerlv;
    public readonly List<CardGroup> cardlist = [];

    // Where its bonuses come from.

    /// <summary>The synergies of its deck.</summary>
    public readonly List<VocationSkillProgress> vocationskilllist = [];

    public readonly List<AttributeAdd> runeaddlist = [], chessplaeraddlist = [];

    /// <summary>Its magic cards. In the adventure and the tower this is the saved run's own list.</summary>
    public List<EquipInfoVo> equipBagList = [];

    /// <summary>The ids of the magic cards that it has used up.</summary>
    public List<int> usedEquipList = [];

    /// <summary>The bonuses of its magic cards, by card id.</summary>
    public readonly OrderedDictionary<int, AttributeAdd> equipaddlist = [];

    /// <summary>The buffs of its magic cards, which the commander lays as a fight begins.</summary>
    public readonly List<BuffInfo> equipBuffList = [];

    // What they add up to.

    public int morecoinAdd, roundLoseGainCoin, roundWinGainCoin, roundWinReviewPlayerHp;

    /// <summary>Added to the roll for a monster's drop.</summary>
    public float equipdropPer;

    /// <summary>What the commander's skills gain, and what heroes gain from their stars.</summary>
    public int chessplayerPer, starupPer;

    public bool lastDeadHeroRevive;
    public float lastDeadHeroReviveWaitTime, friendHeroDeadReplyHpPer, rivalHeroDeadReplyHpPer;

    /// <summary>The vocation that the commander favours.</summary>
    public VocationType addAbilityVocation;

    public float addVocationAbilityPer;
    public int refreshCardFreeCount;
    public bool refreshHighestRatingHero;

    /// <summary>In the adventure: more heroes on the board, and coins for each one that falls.</summary>
    public int challengeAddUpCount, challengeDeadAddCoin;

    /// <summary>What a beaten commander takes on top.</summary>
    public int addWinDamage;

    public bool playerDoubleDamage;

    // What magic cards of a ranked match have left: fights without the rival commander's skills, rescues, fights without any skills.

    public int rivalPlayerCantUseSkill, playerDeadRecoverToOne, allCantUseSkill;

    bool IsThePlayer => this.field != null && this.field == BattleField.mine;

    public CardGroup? GetCardByID(int id) => cardlist.Find(card => card.heroinfo.id == id);

    /// <summary>Its name as rich text, behind the badge of a member.</summary>
    /// <param name="isMirror">It is only its likeness that fights here.</param>
    public string GetUbbName(int imgScale, bool isMirror = false)
    {
        bool member = IsThePlayer ? GameManager.savedata.IsVip() : isvip;
        string badge = member ? GameManager.InlineImage("ui://Lib/UI_zjm_hy_1", imgScale) : "";
        return $"{badge}[color=#{(IsThePlayer ? "00FF66" : "FFFF66")}]{playername}{(isMirror ? "的分身" : "")}[/color]";
    }
}
