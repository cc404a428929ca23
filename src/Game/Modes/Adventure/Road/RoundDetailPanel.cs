using System.Numerics;

namespace Lampshore.Game;

public sealed class RoundDetailPanel : UnbuiltScreen<RoundDetailPanel>
{
    public UiComponent forwardBtn => gcom.Button("forwardBtn");

    public void Open(int id, bool checkguide = true, bool isStart = false, bool needeffect = false) => Unbuilt.Reached(this);
    public void Refresh(bool isain, bool needDelayHandle, bool needrefresh, bool refreshBtnChoose) => Unbuilt.Reached(this);
    public void RefreshCoinCount(int count = 0) => Unbuilt.Reached(this);
    public void InitChess() => Unbuilt.Reached(this);
    public void RefreshChessPlayerHp() => Unbuilt.Reached(this);
    public void InitChessShow(int value, bool hp, Action? complete = null) => Unbuilt.Reached(this);

    public void EquipPickUpEvent(int id, Quality quality, bool isBoss, Vector2 position, bool needSave, Action? onComplete) =>
        Unbuilt.Reached(this);
}
