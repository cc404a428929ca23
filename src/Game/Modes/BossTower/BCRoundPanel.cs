using System.Numerics;

namespace Lampshore.Game;

public sealed class BCRoundPanel : UnbuiltScreen<BCRoundPanel>
{
    /// <param name="isequip">It flies to the button of the magic cards, and not to the newest helper.</param>
    public void EquipPickUpEffect(Vector2 position, Quality equipQuality, bool isequip, Action? onComplete) => Unbuilt.Reached(this);
}
