/*
 * Draws one square from several kinds of source. The overloads of Refresh reduce equipment, ids
 * and magic cards to plain values and meet in the one that takes an icon, a quality, a name and
 * stars; that one goes through the shortest for the name page and the filled or empty state. Click
 * and focus handlers are bound once in Init and look up the current callbacks when they fire.
 */
namespace Lampshore.Game;

/// <summary>The small square of a piece of equipment or of a magic card ("Lib/Equip").</summary>
public sealed class EquipItem : GPanelBase
{
    /// <summary>Pages of the controller "showName".</summary>
    public const int NoName = 0, WithName = 1, AsInBag = 2;

    public LocalEquipInfo equipInfo;
    public Action? onchoose, onClick;
    public TVBtnG tvBtnG;

    public static EquipItem On(UiComponent component)
    {
        var item = new EquipItem();
        item.Init(component);
        return item;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        component.SetClick(OnClick);
        tvBtnG = UIManager.AddTvBtnG(component);
        tvBtnG.tvonchoose = onChoose;
    }

    /// <summary>
    /// Of the overloads that draw, this one stores the equipment and the callbacks. A callback left
    /// out is cleared, while the overloads that don't come through here leave the earlier ones in
    /// force.
    /// </summary>
    public void Refresh(LocalEquipInfo equipInfo, int showName, bool state, Action? onClick = null, Action? onChoose = null)
    {
        this.equipInfo = equipInfo;
        this.onClick = onClick;
        onchoose = onChoose;
        // The first icon is used, so the list must not be empty.
        Refresh("ui://Lib/" + equipInfo.icons[0], equipInfo.quality, equipInfo.name, equipInfo.star, showName, state);
    }

    /// <summary>An id that names nothing shows the empty square.</summary>
    public void Refresh(int showName, int equipId)
    {
        // A found piece goes through the overload above and so drops the callbacks; an id of 0 or
        // an unknown one keeps them.
        if (equipId != 0 && Data.GetLocalEquipById(equipId) is { } found) Refresh(found, showName, state: true);
        else Refresh(showName, state: false);
    }

    /// <param name="state">There is something in it.</param>
    public void Refresh(int showName, bool state)
    {
        SetControllerState("showName", showName);
        // Page 0 is the filled square and page 1 the empty one, the reverse of what the flag
        // suggests.
        RefreshState(state ? 0 : 1);
    }

    public void Refresh(string iconUrl, Quality quality, string nameString, int star, int showName, bool state)
    {
        Refresh(showName, state);
        SetQuality((int)quality - 1);
        SetControllerState("c1", star);
        gcom.Loader("icon").Source = iconUrl;
        gcom.Text("name").Text = nameString;
    }

    public void Refresh(HeroEquip heroEquip, int showName, bool state) =>
        Refresh(heroEquip.GetIconUrl(), heroEquip.quality, heroEquip.name, star: 0, showName, state);

    public void RefreshMagicCard(int magicCardId)
    {
        if (Data.GetMagicCard(magicCardId) is { } card) Refresh(card.GetIcon(), card.quality, card.name, star: 1, WithName, state: true);
        else Refresh(WithName, state: false);
    }

    public void RefreshState(int state) => SetControllerState("state", state);

    /// <summary>
    /// Takes the page, which is one less than the number of the Quality.
    /// </summary>
    public void SetQuality(int quality) => SetControllerState("quality", quality);

    public void onChoose() => onchoose?.Invoke();

    public void OnClick() => onClick?.Invoke();
}
