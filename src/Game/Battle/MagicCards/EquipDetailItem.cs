/*
 * Fills one button of the catalogue from a magic card, with the effect text worked out for the
 * given kind of selection.
 */
namespace Lampshore.Game;

/// <summary>An entry of the catalogue from which a test battle takes magic cards.</summary>
public sealed class EquipDetailItem(UiComponent button)
{
    public readonly UiComponent button = button;
    public readonly TVBtnG tvBtnG = UIManager.AddTvBtnG(button);

    public void Renderer(MagicCard? magicCard, MagicCardSelectType selectType)
    {
        button.Controller("state").IsOn = magicCard != null;
        // Without a card only the state is switched off; icon, texts and quality keep their last
        // values.
        if (magicCard == null) return;
        button.Icon = magicCard.GetIcon();
        button.Title = magicCard.name;
        button.Text("des").SetVar("effect", magicCard.GetAttributeDes(isBoss: false, selectType));
        button.Controller("quality").Index = (int)magicCard.quality;
    }
}
