namespace Lampshore.Game;

/// <summary>
/// What the three reward panels share: they show one grant at a time, let others wait their turn, and are dismissed only once.
/// They wait in real time, because a reward may come while a battle stands still.
/// </summary>
public abstract class RewardScreen<T>(string package, string item) : ScreenPanel<T>(package, item, UiOrder.Rewards)
    where T : RewardScreen<T>, new()
{
    protected const string FanfareSound = "ui/SFX_EFFECT_RESULT_GOLD";

    readonly Queue<RewardShow> waiting = new();
    bool hushedMusic;

    /// <summary>What is on the screen.</summary>
    public RewardShow Shown { get; private set; }

    /// <summary>The player is done looking.</summary>
    public bool IsConfirmed { get; private set; }

    /// <summary>The confirm button, or Back.</summary>
    public void ClickClose()
    {
        if (IsConfirmed) return;
        IsConfirmed = true;
        UIControlG.GetInstance().changeUIInPanel(gcom);
        Lock(true);
        Dismiss();
    }

    public override void Dispose()
    {
        RestoreMusic();
        base.Dispose();
    }

    internal void Present(RewardShow show)
    {
        if (gcom.Exists())
        {
            waiting.Enqueue(show);
            return;
        }
        Shown = show;
        Show(true);
        Begin();
    }

    /// <summary>It has been built and has the focus.</summary>
    protected abstract void Begin();

    /// <summary>Leads to <see cref="GPanelBase.Close"/>, sooner or later.</summary>
    protected abstract void Dismiss();

    /// <summary>It is gone, however it was closed.</summary>
    protected virtual void End() => Shown.MakeOffers(Shown.Act);

    protected sealed override void Closed()
    {
        RestoreMusic(); // before the next in line may lower it again
        Ui.RefreshAccount();
        Guard.Run(End);
        while (waiting.TryDequeue(out var next)) GetInstance().Present(next);
    }

    protected void HushMusic()
    {
        hushedMusic = true;
        Audio.SetVolume(volumLevel.Low);
    }

    /// <summary>The reveal is over: shows the buttons and lets the player in.</summary>
    protected void AwaitPlayer()
    {
        if (IsClosing) return;
        GetController("c1").IsOn = true;
        Lock(false);
        if (control.IsLive) control.showChooseBtn(true);
    }

    void RestoreMusic()
    {
        if (hushedMusic) Audio.SetVolume(volumLevel.Nomrl);
        hushedMusic = false;
    }
}
