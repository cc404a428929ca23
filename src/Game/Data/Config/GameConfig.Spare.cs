namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class GameConfig
{
    public int GetRoundCoin(int round) => RoundCoinList.Nth(round);

    /// <summary>
    /// Types count from 1; one outside the list gives 0.
    /// </summary>
    public int GetSpDef(int type) => spListDef.ElementAtOrDefault(type - 1);

    public List<int> GetPurpleCard() => StillToGrow(PuepleCard, Quality.Purple);

    public List<int> GetOrangeCard() => StillToGrow(OrangeCard, Quality.Orange);

    /// <summary>
    /// A hero without a saved card counts as level 0 and stays in; an id with no hero record, or of
    /// another quality, drops out.
    /// </summary>
    List<int> StillToGrow(List<int> heroes, Quality quality) => heroes.FindAll(id =>
        GameManager.localdata.GetHeroInfo(id)?.quality == quality && (GameManager.savedata.GetCardSave(id)?.Level ?? 0) < MaxCardLevel);
}
