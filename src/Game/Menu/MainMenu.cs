namespace Lampshore.Game;

/// <summary>The hub: the screen that every feature opens from, and that the player returns to.</summary>
public sealed partial class MainMenu() : ScreenPanel<MainMenu>("main", "MainMenu", stacking: Stacking.Root)
{
    /// <summary>What is offered only on the first visit of a run.</summary>
    public bool checkSignIn, checkComerGiftTime, checkHolidayGift;

    /// <summary>Comes before the first opening of a run.</summary>
    public static void SetSign()
    {
        var hub = GetInstance();
        hub.checkSignIn = hub.checkComerGiftTime = hub.checkHolidayGift = true;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("CloseBtn", Quit)).backBtn = gcom.Child("CloseBtn");
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        AudioManager.GetInstance().ChangeBGM("bgm_dungeon_ready");
        AudioManager.GetInstance().ChangeAmbience("inn");
    }

    public void Quit() => UIManager.GetInstance().AddNoticePanel("要离开客栈了吗？", showno: true, GameManager.QuitGame);
}
