/*
 * Holds the chest and summon tables and the lookups on them. ReadChests fills each table from the
 * design data, one record per row, and has to run before a lookup can find anything. Boxes are
 * looked up by a known id, while the stepped tables fall back on their last row.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<BoxInfo> boxlist = new(box => box.ID);
    public readonly DesignTable<LuckDrawInfo> luckdrawlist = new(draw => draw.id);

    // In these three, the last step repeats for ever.
    public readonly DesignTable<KingBoxInfo> kingboxlist = new(step => step.id);
    public readonly DesignTable<LegendBoxInfo> legendboxlist = new(step => step.id);
    public readonly DesignTable<CallRewardInfo> callrewardlist = new(step => step.id);

    void ReadChests(DesignReader db)
    {
        boxlist.Fill(db.Read("BoxInfo", BoxInfo.Read));
        luckdrawlist.Fill(db.Read("LuckDraw", row => new LuckDrawInfo(row)));
        kingboxlist.Fill(db.Read("KingBox", row => new KingBoxInfo(row)));
        legendboxlist.Fill(db.Read("LegendBox", row => new LegendBoxInfo(row)));
        callrewardlist.Fill(db.Read("CallReward", row => new CallRewardInfo(row)));
    }

    /// <summary>
    /// BoxInfo has writable fields, so a draw that shifts the odds must work on a Copy, not on this
    /// record.
    /// </summary>
    public BoxInfo GetBoxInfo(int id) => boxlist.Known(id);

    public KingBoxInfo GetKingBoxInfo(int id) => kingboxlist.ByIdOrLast(id)!;

    public LegendBoxInfo GetLegendBoxInfo(int id) => legendboxlist.ByIdOrLast(id)!;

    public CallRewardInfo GetCallRewardInfo(int id) => callrewardlist.ByIdOrLast(id)!;
}
