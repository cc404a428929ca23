namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class BoxItem
{
    /// <param name="max">1 for a preview.</param>
    public static List<Reward> BoxReward(BoxType type, int max = 0) => ChestDraw.Of(type, isPreview: max != 0);
}
