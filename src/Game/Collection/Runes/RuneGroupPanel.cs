namespace Lampshore.Game;

public sealed class RuneGroupPanel : UnbuiltScreen<RuneGroupPanel>
{
    public void Open(int index, bool ismainopen, bool needRemovePackage = false, bool caneditor = true, bool isai = false) =>
        Unbuilt.Reached(this);
}
