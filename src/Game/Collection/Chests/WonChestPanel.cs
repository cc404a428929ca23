/*
 * Presents one earned chest with its name, description and sound. A subclass calls ShowChest to
 * open the screen and supplies Confirm, to which both the button and Back lead. boxType keeps the
 * type shown, for the subclass to read.
 */
namespace Lampshore.Game;

/// <summary>Shows one chest that the player has earned. Its one button takes it, and so does Back.</summary>
public abstract class WonChestPanel<T>() : ScreenPanel<T>("rewardget", "RewardBoxPanel") where T : WonChestPanel<T>, new()
{
    const float ChestScale = 260;

    protected BoxType boxType { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var confirmBtn = Bind("confirmBtn", Confirm);
        SetFocusRow(confirmBtn).backBtn = confirmBtn;
    }

    protected void ShowChest(BoxType type, string name, string description)
    {
        // Set before Show, so that code run by the showing finds this chest and not the one
        // before.
        boxType = type;
        Show(true);
        gcom.Text("name").Text = name;
        gcom.Text("des").Text = description;
        gcom.Graph("box").Host(GameManager.InitChest(type, "idle2").Owner, ChestScale);
        Audio.PlaySound("ui/SFX_EFFECT_CARDGET");
    }

    /// <summary>
    /// Nothing in this class hands over the chest or closes the screen; that is left to the
    /// subclass.
    /// </summary>
    protected abstract void Confirm();
}
