namespace Lampshore.Game;

// Offered, but called by nothing at present.

public sealed partial class ShopPanel
{
    const float GuideDelay = .8f;

    /// <summary>For a lesson about the materials.</summary>
    public void ShopGuideHandle() => mono.RunDelayedReal(GuideDelay, () =>
    {
        ChangeToPage(ShopJumpType.Material);
        App.CheckGuide();
    });
}
