namespace Lampshore.Game;

public sealed class CallHeroPanel : UnbuiltScreen<CallHeroPanel>
{
    public void Open(CallHeroSelType kind) => Unbuilt.Reached(this);
}
