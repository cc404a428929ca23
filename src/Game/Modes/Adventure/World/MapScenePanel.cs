namespace Lampshore.Game;

public sealed class MapScenePanel : UnbuiltScreen<MapScenePanel>
{
    public bool backcheckbox, stopcheckhandle;

    public void Open() => Unbuilt.Reached(this);
    public void ChooseItem(int id) => Unbuilt.Reached(this);
    public void CheckBox(bool nocheck) => Unbuilt.Reached(this);
}
