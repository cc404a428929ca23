namespace Lampshore.Game;

/// <summary>
/// Sees to it that every new level gets its popup, which alone gives the keys back to the screens that wait for it. Mostly an account
/// bar or the giver of the experience opens it. Where neither does, or the game was closed in between, this does.
/// </summary>
sealed class LevelUpWatch : Component
{
    /// <summary>Longer than an orb of experience takes to reach its bar.</summary>
    const float PatienceSeconds = 1.2f;

    double quietSince;

    static bool IsBeingCounted => Ui.extralist.Count > 0 || Ui.accountlist.Exists(bar => bar.aining);

    /// <summary>Any other screen is left in peace: the player comes back to one of these in the end.</summary>
    static bool MayInterrupt => !UIControlG.IsOnGuideControl && UIControlG.NowShowControlUITV is { } table
        && (table.fromUI ?? table).Gpanel is { KeepsKeysOff: false } front
        && (front.WaitsForLevelUp || front is MainMenu && table.TakesKeys);

    protected override void OnCreated() => SaveData.Hooks.LevelRose += () =>
    {
        GameManager.StopReceivingTouchPanel(true);
        MissionPanel.Current?.RefreshLevel();
    };

    protected override void Update()
    {
        if (!App.IsPlaying || !LvUpPanel.IsDue || IsBeingCounted || !MayInterrupt) quietSince = Time.Real;
        else if (Time.Real - quietSince >= PatienceSeconds) LvUpPanel.ShowIfDue(then: null);
    }
}
