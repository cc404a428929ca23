namespace Lampshore.Game;

/// <summary>What the player is told about one kind of reward.</summary>
public sealed class RewardTypeInfo(DesignRow row)
{
    public readonly RewardType type = (RewardType)row.Int("Type");
    public readonly string des = row.Text("Des"), rewardDes = row.Text("RewardDes");

    /// <summary>Where it is found.</summary>
    public readonly List<string> gainWayList = row.Optional("GainWay").Texts();

    /// <summary>The description of that one thing of the kind, where it has its own.</summary>
    public string GetDes(int id) => type switch
    {
        _ when id <= 0 => null,
        RewardType.Material => Data.GetMaterialInfoById(id)?.des,
        RewardType.HeroEquip => Data.GetHeroEquipById(id)?.des,
        RewardType.PersonalEquip => Data.GetPersonalEquipById(id)?.des,
        RewardType.MaterialGift => Data.GetMaterialGiftById(id)?.des,
        _ => null,
    } ?? des;

    public List<string> GetGainWay(int id) => type switch
    {
        _ when id <= 0 => null,
        RewardType.Material => Data.GetMaterialInfoById(id)?.GetGainWayStrings(),
        RewardType.HeroEquip => Data.GetHeroEquipById(id)?.gainWayList,
        RewardType.PersonalEquip => Data.GetPersonalEquipById(id)?.gainWayList,
        _ => null,
    } ?? gainWayList;

    /// <summary>The line under a reward that says what it is good for.</summary>
    public string GetRewardDes(int id) => type switch
    {
        RewardType.Material when id > 0 => Data.GetMaterialInfoById(id)?.rewardDes,
        RewardType.MaterialGift when id > 0 => Data.GetMaterialGiftById(id)?.rewardDes,
        _ => null,
    } ?? rewardDes.Replace("{0}", Subject(id));

    string? Subject(int id) => type switch
    {
        RewardType.MagicDrug => $"{GameConfig.GetInstance().powerMagicDrug}",
        RewardType.RageDrug => $"{GameConfig.GetInstance().powerRageDrug}",
        RewardType.Card or RewardType.Hero => Data.GetHeroInfo(id)?.name,
        RewardType.ChessPlayerPiece => Data.GetChessPlayerById(id)?.name,
        RewardType.Rune => Data.GetRuneInfo(id)?.Name,
        _ => null,
    };
}
