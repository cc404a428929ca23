namespace Lampshore.Game;

public sealed class TeamChoosePanel : UnbuiltScreen<TeamChoosePanel>
{
    public void Open(bool normal, Action? onComplete, Action? backAction = null, int chessPlayerId = -1, int runeGroupId = -1,
        bool needeffect = false, int power = 0) => onComplete?.Invoke();
}
