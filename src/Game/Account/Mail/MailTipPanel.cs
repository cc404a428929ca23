namespace Lampshore.Game;

/// <summary>A banner over any screen with the number of unread mails: once after the login, and once for each new one.</summary>
public sealed class MailTipPanel() : ScreenPanel<MailTipPanel>("Lib", "MailTipPanel", UiOrder.MailTip, Stacking.Overlay)
{
    /// <summary>Arrivals that have not been shown, and so are not yet counted as unread.</summary>
    int showCount;

    /// <summary>A mail has come. An open mailbox shows it itself; behind a loading screen it waits.</summary>
    public void DisplayAddOne()
    {
        if (MailPanel.Current != null) return;
        showCount++;
        if (LoadingPanel.Current == null) Display(addNotRead: true);
    }

    /// <param name="addNotRead">For an arrival; without it the number is only recalled.</param>
    public void Display(bool addNotRead)
    {
        if (addNotRead && showCount == 0) return;
        if (!IsShow())
        {
            Show(true);
            OnceDisplayStart(addNotRead);
        }
        else if (gcom.Transition("wait") is { IsPlaying: true } wait)
        {
            wait.Stop(toEnd: true, complete: true);
        }
    }

    /// <summary>The arrivals that still wait are counted without being shown.</summary>
    public void Dismiss()
    {
        App.notReadMailCount += showCount;
        showCount = 0;
        Close();
    }

    protected override void Closed()
    {
        foreach (var transition in gcom.Transitions) transition.Stop();
    }

    void OnceDisplayStart(bool addNotRead)
    {
        if (addNotRead)
        {
            App.notReadMailCount++;
            showCount--;
        }
        gcom.Text("notRead").SetVar("count", App.notReadMailCount);
        gcom.Transition("show").Play(() =>
        {
            if (showCount > 1) OnceDisplayEnd();
            else gcom.Transition("wait").Play(OnceDisplayEnd);
        });
    }

    void OnceDisplayEnd() => gcom.Transition("hide").Play(() =>
    {
        if (showCount > 0) OnceDisplayStart(addNotRead: true);
        else Close();
    });
}
