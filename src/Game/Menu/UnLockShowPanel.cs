/*
 * Presents one feature. Open picks it by id and records it in the save before Show builds the
 * screen, so it counts as presented even if the game ends while the screen is up. Init then reads
 * the same field for its text and picture, and Close reports its id to the main menu.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>Presents a feature that has just opened, once.</summary>
public sealed class UnLockShowPanel() : ScreenPanel<UnLockShowPanel>("main", "UnLockShowPanel")
{
    /// <summary>
    /// Large frames the picture in BigBtn and Small in SmallBtn; any other btntype, such as 5,
    /// becomes 2 and ShowPicture is skipped.
    /// </summary>
    const int Large = 0, Small = 1, NoPicture = 2;

    /// <summary>From this state of the first lessons on, the summons need none of their own.</summary>
    const int SummonsTaught = ChainState.Rows;

    const float FigureZoom = 100;

    GuideInfo feature;

    public void Open(int id)
    {
        feature = GameManager.localdata.guideinfolist.Known(id);
        MarkPresented();
        Show(true);
        AudioManager.GetInstance().PlayUIPackageSound("functionUnlock", "Lib");
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        SetFocusRow(Bind("SureBtn", Close)).backBtn = gcom.Child("SureBtn");
        gcom.Text("des").Text = feature.des;
        int kind = feature.btntype is Large or Small ? feature.btntype : NoPicture;
        SetControllerState("c1", kind);
        if (kind != NoPicture) ShowPicture(gcom.Button(kind == Large ? "BigBtn" : "SmallBtn"));
    }

    public override void Close()
    {
        // A second press during the closing must not report the feature again.
        if (IsClosing) return;
        MainMenu.Presented(feature.id);
        base.Close();
    }

    void MarkPresented()
    {
        var save = GameManager.savedata;
        save.Atomically(() =>
        {
            save.UpdateGuideSaveState(feature.id);
            // The summons are finished here too once the chain has reached Rows; below that, only
            // their state is updated.
            if (feature == MainMenu.Entries.Summon.Feature && Lessons.Chain.Value >= SummonsTaught)
                save.UpdateGuideSaveFinish(feature.id);
        });
    }

    /// <summary>Where there is no picture of that name, it is a figure's.</summary>
    void ShowPicture(UiComponent frame)
    {
        string picture = "ui://main/UI_" + feature.icon;
        var stand = gcom.Graph("di");
        GetController("c2").IsOn = !UiPackages.Exists(picture);
        if (GetController("c2").IsOn) stand.Host(GameManager.InitUISkeleton(feature.icon, "idle2", FigureZoom).Owner);
        else
        {
            frame.Icon = picture;
            frame.Title = feature.nameshow;
        }

        // Added to the layout's own positions, for frame and stand alike, because either may hold
        // the picture.
        var offset = new Vector2(feature.offset.X, feature.offset.Y);
        frame.XY += offset;
        stand.XY += offset;
    }
}
