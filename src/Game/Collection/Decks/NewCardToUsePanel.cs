namespace Lampshore.Game;

public sealed class NewCardToUsePanel : UnbuiltScreen<NewCardToUsePanel>
{
    public void Open(string? text, List<int> heroIds, int index, Action? Yesact, Action? Noact) => Unbuilt.Reached(this);
}
