using System.Collections;

namespace Lampshore.Game;

/// <summary>
/// Covers every change between the menus and a battle. It loads and unloads the battle's scene, and plays a load of fixed length where
/// only menus change. A little show (<see cref="LoadingShow"/>) and a tip pass the time.
/// </summary>
public sealed class LoadingPanel() : ScreenPanel<LoadingPanel>("loading", "LoadingPanel", UiOrder.Loading, Stacking.Root)
{
    const float Full = 100, AlmostHalfway = 48, Halfway = 50, AsGoodAsFull = 99.5f, BeatSeconds = .5f, FakeSeconds = 5;

    /// <summary>The share of its remaining way that the bar of a real load covers in a second.</summary>
    const float loadingSpeed = .8f;

    // All waits are in real time: what is built behind this screen may pause the game, and the screen must still go.
    static readonly Wait beat = Wait.RealSeconds(BeatSeconds);
    static Scene? scene;

    LoadingShow? show;
    UiProgressBar loadingProgress;

    /// <summary>The load that was asked for last.</summary>
    Sequence? job;

    /// <summary>Built by that load for a battle that does not stand yet.</summary>
    ScreenPanel? prepared;

    static LoadingPanel() => Runtime.Stopped += () => scene = null;

    /// <summary>The battle scene that is loaded or loading; empty when there is none.</summary>
    public static string loadname => scene?.Name ?? "";

    static bool SkipsLoading => GameConfig.GetInstance().skiploading;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow();
        loadingProgress = gcom.Progress("loadingProgress");

        show ??= new LoadingShow(monsterId: null);
        show.Start(gcom, mono);
        gcom.Text("tipText").Text = GameManager.savedata.GetOneRandomTipContent((int)show.Hero.vocation, (int)show.Kind);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        UiRoot.Instance.IsLoading = show;
        if (!show) return;
        TimeScale.ReleaseAll();
        UIControlG.IsOnGuideControl = false;
        AudioManager.GetInstance().StopBGM();
        MailTipPanel.Current?.Close();
    }

    protected override void Closed() => MailTipPanel.GetInstance().Display(addNotRead: true);

    /// <summary>For a round of the adventure, whose monster then appears in the show.</summary>
    public void LoadScene(int index, string sn, Action action, ScreenPanel? next = null)
    {
        var run = GameManager.savedata.levelplayerinfo;
        var round = GameManager.localdata.GetCurrentRoundInfo(run.BigLevel, index, run.IsHard);
        var unit = round?.herolist.FirstOrDefault();
        show = new LoadingShow(
            unit is { ishero: false } && GameManager.localdata.GetMonsterInfo(unit.id) is { boss: false } ? unit.id : null);
        LoadScene(sn, action, next);
    }

    /// <summary>For a fight in the tower.</summary>
    public void LoadScene(BCRoundSave roundSave, string sn, Action action, ScreenPanel? next = null)
    {
        show = new LoadingShow(roundSave.GetRandomMonsterIdStarInfo() is { isHero: false } unit ? unit.monsterId : null);
        LoadScene(sn, action, next);
    }

    /// <param name="action">
    /// Builds the battle, while the screen is still up and before the scene is active. If it has several parts, each gets its own picture.
    /// </param>
    /// <param name="next">What the action shows, to be built a little earlier: both at once would halt the picture.</param>
    public void LoadScene(string sn, Action action, ScreenPanel? next = null)
    {
        var battle = new Scene(sn, build: _ => { }) { AllowActivation = false };
        SetScene(battle);
        Begin(Load(battle, action, next));
    }

    /// <summary>Does nothing at all, not even the action, when no scene is loaded.</summary>
    public void UnloadScene(Action action, ScreenPanel? next = null)
    {
        if (scene == null) return;
        OnlyUnloadScene();
        LoadingFake(action, next);
    }

    public static void OnlyUnloadScene() => SetScene(null);

    /// <param name="action">Opens the next screen, just before this one goes.</param>
    /// <param name="next">As for <see cref="LoadScene(string, Action, ScreenPanel)"/>.</param>
    public void LoadingFake(Action action, ScreenPanel? next = null) => Begin(Pretend(action, next));

    public void BackToStart()
    {
        GuideBase.DropAll();
        OnlyUnloadScene();
        LoadingFake(() => StartPanel.GetInstance().Show(true));
    }

    static void SetScene(Scene? next)
    {
        scene?.Unload();
        scene = next;
        App.IsInScene = App.battleCamera.Enabled = next != null;
    }

    /// <summary>A new load takes the place of one under way, even from inside that one's action.</summary>
    void Begin(IEnumerator load)
    {
        job?.Stop();
        prepared?.Dispose();
        prepared = null;
        Show(true);
        Tween.KillAll(loadingProgress);
        loadingProgress.Value = 0;
        job = mono.StartSequence(load);
    }

    IEnumerator Load(Scene loading, Action action, ScreenPanel? next)
    {
        if (SkipsLoading) loadingProgress.TweenValue(Full, BeatSeconds);
        yield return beat;
        if (!SkipsLoading) yield return FollowProgress(loading, until: AlmostHalfway);
        double begun = Time.Real;
        next?.Prepare();
        prepared = next;
        yield return SkipsLoading ? Wait.NextFrame : FollowProgress(loading, until: Halfway);
        prepared = null;

        foreach (var part in Delegate.EnumerateInvocationList(action))
        {
            if (!Attempt(part))
            {
                // Half a battle is nothing to stay in.
                Guard.Run(BattleManager.GetInstance().EndBattle);
                OnlyUnloadScene();
                Finish(() => MainMenu.GetInstance().Show(true));
                yield break;
            }
            yield return Wait.NextFrame;
        }
        if (!SkipsLoading) yield return FollowProgress(loading, until: AsGoodAsFull);
        loading.AllowActivation = true;

        yield return Wait.Until(() => ResourcesMgr.IsOver() && BattleManager.GetInstance().scenery is not { IsAwaited: true });
        loadingProgress.Value = Full;
        while (ResourcesMgr.overActQue.TryDequeue(out var loaded)) Guard.Run(loaded);
        // A bar that was full before the battle was built need not stand still for another beat.
        yield return SkipsLoading ? Wait.Until(() => Time.Real >= begun + BeatSeconds) : beat;
        Close();
    }

    /// <summary>Takes a picture at least, so that what was built before and after it is not in the same.</summary>
    IEnumerator FollowProgress(Scene loading, float until)
    {
        do
        {
            yield return Wait.NextFrame;
            float goal = loading.IsLoaded ? Full : loading.Progress * Full;
            loadingProgress.Value = float.Lerp(loadingProgress.Value, goal, Time.RealDelta * loadingSpeed);
        }
        while (loadingProgress.Value <= until);
    }

    IEnumerator Pretend(Action action, ScreenPanel? next)
    {
        var save = GameManager.savedata;
        if ((GameManager.IsInternetVersion() ? save.aisavenet.Count : save.aisave.Count) == 0) Guard.Run(save.InitAISave);
        yield return beat;

        Resources.ReleaseUnused();
        var filling = loadingProgress.TweenValue(Full, SkipsLoading ? BeatSeconds : FakeSeconds).Eased(Ease.QuadOut);
        yield return Wait.Until(() => !filling.IsRunning);
        yield return beat;
        if (next != null)
        {
            next.Prepare();
            yield return Wait.NextFrame;
        }
        Finish(action);
    }

    /// <summary>This screen has no buttons, so whatever happens the player must not be left on it.</summary>
    void Finish(Action next)
    {
        var finishing = job;
        if (!Attempt(next) && UIControlG.controlList.Contains(control)) StartPanel.GetInstance().Show(true);
        if (job == finishing) Close();
    }

    static bool Attempt(Action action)
    {
        try
        {
            action?.Invoke();
            return true;
        }
        catch (Exception fault)
        {
            Log.Error(nameof(LoadingPanel), fault);
            Runtime.Post(() => Ui.AddNoticePanel($"{fault.Message}\n程序异常", showno: false, yesact: null));
            return false;
        }
    }
}
