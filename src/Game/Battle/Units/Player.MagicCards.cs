namespace Lampshore.Game;

// The bag of magic cards.
public sealed partial class Player
{
    public const int BagSize = 3;

    static BattleType Battle => BattleManager.GetInstance().battletype;

    public List<int> GetEquipList() => equipBagList.ConvertAll(card => card.id);

    /// <summary>False when the bag is full.</summary>
    /// <param name="leaving">So many of the held cards have had their use, and make room.</param>
    public bool AddEquip(int equipId, int leaving = 0)
    {
        if (equipBagList.Count - leaving >= BagSize) return false;
        bool ranked = Battle == BattleType.BattleRank;
        if (ranked && field.isSelf()) Save.CheckTaskByType(TaskType.MatchGet, 1);

        equipBagList.Add(new() { id = equipId, lv = 1 });
        AddEquipAdd(equipBagList[^1]);
        if (ranked && Data.GetMagicCard(equipId) is { useType: MagicCardUseType.Level } card) SetOff(card);
        return true;
    }

    /// <summary>As <see cref="AddEquip"/>, and the participant and its heroes feel it at once.</summary>
    public void TakeMagicCard(int id)
    {
        if (!AddEquip(id)) return;
        field.RefreshAllHeroAttributeAdd();
        RefreshPlayerAttribute();
    }

    public bool AddRandomEquip() => AddEquip(Rng.Pick(Data.magicCardList).id);

    /// <summary>That very list becomes the bag.</summary>
    public void SetEquipList(List<EquipInfoVo> equipList)
    {
        equipBagList = equipList;
        equipaddlist.Clear();
        equipBuffList.Clear();
        equipList.ForEach(AddEquipAdd);
    }

    public void AddEquipAdd(EquipInfoVo equipInfoVo)
    {
        if (Data.GetMagicCard(equipInfoVo.id) is not { } card) return;
        if (card.AddTypeNull()) equipBuffList.AddRange(card.buffList.Select(Data.GetBuffInfoById).OfType<BuffInfo>());
        else if (BonusOf(card, equipInfoVo.IsBoss()) is { } bonus && !equipaddlist.TryAdd(card.id, bonus))
            equipaddlist[card.id].CheckMerge(bonus, merge: true);
    }

    static AttributeAdd? BonusOf(MagicCard card, bool fromBoss) => fromBoss ? card.GetBossAttributeAdd() : Battle switch
    {
        BattleType.BattleTest or BattleType.BattleRank or BattleType.BattleTrain => card.GetAttributeAdd(MagicCardSelectType.Rank),
        BattleType.BattleChallenge => card.GetAttributeAdd(MagicCardSelectType.Challenge),
        BattleType.BOSSCHALLENGE => card.GetAttributeAdd(MagicCardSelectType.BossChallenge),
        _ => null,
    };

    /// <summary>What a card of a ranked match does once, as it is taken.</summary>
    void SetOff(MagicCard card)
    {
        int uses = (int)card.rankValue;
        switch ((AttributeAddValueType)card.addType)
        {
            case AttributeAddValueType.RIVALCHESSCANTUSESKILL: rivalPlayerCantUseSkill += uses; break;
            case AttributeAddValueType.CHESSDEADRECOVERTOONE: playerDeadRecoverToOne += uses; break;
            case AttributeAddValueType.ALLCANTUSESKILL: allCantUseSkill += uses; break;
            case AttributeAddValueType.HPONEDOUBLEDAMAGE:
                field.hp = 1;
                field.RefreshHpShow();
                break;
        }
    }
}
