using System.Collections;

namespace Lampshore.Game;

/// <summary>
/// The duel that opens the game. It lies over a battle in which the player only watches: the two commanders talk, their heroes fight,
/// and the last of the nine lamps goes out. Holding Back, or the mouse button, skips it.
/// </summary>
public sealed class Guide00() : ScreenPanel<Guide00>("guide", "guide00", stacking: Stacking.Root)
{
    const string Music = "BGM_DEVIL'SRUIN";

    /// <summary>The hint stays for a second after the last key, and fades in the next.</summary>
    const float HintSeconds = 2, HoldSeconds = 1;

    static readonly Wait beforeFirstLine = Wait.RealSeconds(2.5f);

    UiObject skipBtn, skipImage;
    float skipTime, heldSeconds;

    public DialogLabel dialogLabel { get; private set; }

    bool IsEnding => GetController("showOther").IsOn;

    static BattleField Field => BattleManager.Viewed;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow().backAction = ShowHint;
        skipBtn = gcom.Child("skipBtn");
        skipBtn.Alpha = 0;
        skipImage = gcom.Child("skipBtn.skipImage");
        dialogLabel = new(gcom.Component("dialogLabel"));
        gcom.Transition("blackFadeIn").OnLabel("complete", Leave);
        Audio.ChangeBGM(Music);
        mono.StartSequence(Begin());
    }

    public void StartAfterFightDialog()
    {
        Audio.ChangeBGM(Music);
        BattleManager.GetInstance().ChangeBgSkeleton(white: false);
        gcom.Transition("lampOut").Play();
        mono.StartSequence(ShowDialog(Data.GetGuide00DialogList(beforeFight: false), ReturnMain));
    }

    /// <summary>The scene stands still while the black falls.</summary>
    public void ReturnMain()
    {
        GetController("showOther").IsOn = true;
        TimeScale.Pause(nameof(Guide00));
    }

    IEnumerator Begin()
    {
        while (LoadingPanel.Current != null) yield return Wait.EndOfFrame;
        mono.OnUpdate = CheckSkip;
        gcom.Transition("curtain").Play();
        yield return beforeFirstLine;
        StartBeforeFightDialog();
    }

    void StartBeforeFightDialog() => mono.StartSequence(ShowDialog(Data.GetGuide00DialogList(beforeFight: true), Field.Guide00StartFight));

    IEnumerator ShowDialog(List<Guide00DialogInfo> lines, Action onComplete)
    {
        foreach (var line in lines)
        {
            var speaker = line.whichSay == 0 ? Field.chess : Field.OpposingCommander;
            bool isRead = false;
            dialogLabel.GetController("side").IsOn = line.whichSay != 0;
            dialogLabel.Refresh(speaker.Owner, speaker.info.name, line.context, () => isRead = true);
            yield return Wait.Until(() => isRead);
        }
        onComplete();
    }

    void CheckSkip()
    {
        if (IsEnding) return;
        heldSeconds = Remote.IsHeld(enterKey.Back) || Input.PointerHeld ? heldSeconds + Time.RealDelta : 0;
        skipTime -= Time.RealDelta;
        if (Input.AnyKeyHeld || Input.TouchCount > 0) ShowHint();
        skipBtn.Alpha = Math.Clamp(skipTime, 0, 1);
        skipImage.FillAmount = Math.Min(heldSeconds / HoldSeconds, 1);
        if (heldSeconds >= HoldSeconds) ReturnMain();
    }

    void ShowHint()
    {
        skipTime = HintSeconds;
        gcom.Text("skipBtn.how").Text = Input.UsesPointer ? "按住不放可跳过" : "按住返回键跳过";
    }

    /// <summary>The end of the battle takes this screen with it.</summary>
    static void Leave()
    {
        Lessons.Chain.RaiseTo(ChainState.FirstFight);
        BattleManager.GetInstance().EndBattle();
        LoadingPanel.GetInstance().UnloadScene(() => MainMenu.GetInstance().Show(true), next: MainMenu.GetInstance());
    }
}
