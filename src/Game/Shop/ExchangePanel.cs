namespace Lampshore.Game;

public sealed class ExchangePanel : UnbuiltScreen<ExchangePanel>
{
    public void Refresh(int type, int count, int totle) => Unbuilt.Reached(this);
}
