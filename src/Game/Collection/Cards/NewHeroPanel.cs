namespace Lampshore.Game;

public sealed class NewHeroPanel : UnbuiltScreen<NewHeroPanel>
{
    public void Refresh(int id, Action? closed) => Unbuilt.Reached(this);
}
