namespace Lampshore.Engine.Ui;

/// <summary>
/// A group, row, column, grid or unnamed box. It moves and hides its members together, but they count as children of the component
/// around it: that finds them by name, and their X and Y are in its coordinates.
/// </summary>
public sealed class UiGroup : UiComponent
{
    private protected override bool HidesMembers => false;
}
