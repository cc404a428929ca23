namespace Lampshore.Game;

public sealed class MagicCardItem
{
    public readonly UiComponent button;
    public readonly TVBtnG tvBtnG;

    public MagicCardItem(UiComponent button, MagicCard magicCard, MagicCardSelectType selectType, bool isBoss, Action? onClick = null,
        bool needtvbtng = true) => Unbuilt.Reached(this);
}
