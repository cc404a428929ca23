namespace Lampshore.Game;

public sealed class MaterialGainWayPanel : UnbuiltScreen<MaterialGainWayPanel>
{
    public void RefreshSticket() => Unbuilt.Reached(this);

    /// <param name="id">Of the treasure, the piece of equipment or, with <see cref="MaterialNeed.Given"/>, the awakening node.</param>
    public void Open(int id, MaterialNeed type) => Unbuilt.Reached(this);
}
