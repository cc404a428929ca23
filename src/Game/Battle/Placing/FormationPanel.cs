namespace Lampshore.Game;

public sealed class FormationPanel : UnbuiltScreen<FormationPanel>
{
    public void ShowHideFormationPanel(bool show, bool needEnter = true) => Unbuilt.Reached(this);
}
