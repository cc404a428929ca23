using Lampshore.Game;

namespace Lampshore.Tools;

// From wherever the hands have got to, Back leads to the hub. Only the screens named here may ask for more than that.
sealed partial class Monkey
{
    const int MostSteps = 150, StepsBeforeLedOn = 12, PatienceSeconds = 120;

    /// <summary>The first lessons let nobody go: there Back asks whether to quit, or says how to go on.</summary>
    static bool IsLedByTheHand => !Lessons.Chain.IsOver;

    void FindWayBack()
    {
        Remember("the way back");
        tally.Add("ways back");
        for (int steps = 0; !IsOver; steps++)
        {
            for (double until = Time.Real + PatienceSeconds; !IsOver && !CanGoBack && Time.Real < until; Look()) Step();
            if (IsOver || IsLedByTheHand && IsAskedToQuit || RestsAtHub()) return;
            if (IsLedByTheHand && steps >= StepsBeforeLedOn && Onlooker.Front is RoundDetailPanel or BattlePanel) return;
            if (steps == MostSteps) Fail($"there is no way back from {Onlooker.Front?.GetType().Name}");
            else StepBack();
        }
    }

    static bool CanGoBack => IsAwaited || Onlooker.Listening != null && Onlooker.Front is BattlePanel;

    /// <summary>It has nothing more to tell, and nothing is left of where the player has been.</summary>
    bool RestsAtHub()
    {
        if (Onlooker.Front is not MainMenu hub) return false;
        Step(Time.FramesPerSecond / 2);
        if (IsOver || Onlooker.Listening == null || Onlooker.Front != hub) return false;
        if (TimeScale.IsPaused) Fail("the hub is paused");
        if (IsInBattle) Fail("the battle's screen is still there");
        if (!Onlooker.Buttons().Exists(button => button.IsWithin(hub.gcom))) Fail("the mouse does not reach the hub");
        return true;
    }

    void StepBack()
    {
        Key[] keys = Onlooker.Front switch
        {
            MainMenu => [],
            GuideCom when IsLedByTheHand => [Key.Escape],
            StartPanel or GuideCom => [Key.Return],
            NamePanel => [Key.Up, Key.Right, Key.Return, Key.Down, Key.Return],
            MagicCardFightPanel or MagicCardSelectPanel or BattleChooseCardPanel { IsBinding: true } => [random.AnyKey(), Key.Return],
            CardLevelUpPanel or SendCardChoosePanel when GuideBase.Running.Count > 0 => [random.AnyKey(), Key.Return],
            PausePanel => [Key.Left, Key.Return],
            NoticePanel when random.OneIn(2) => [random.AnyOf([Key.Left, Key.Right]), Key.Return], // "really leave?" wants a yes
            _ => [Key.Escape],
        };
        foreach (var key in keys)
        {
            Remember($"{key}");
            Input.Feed.Press(key);
            Step();
            Input.Feed.Release(key);
            Step(2);
        }

        // While a match is being made, a deck with a gap holds the player until he fills it or the time to get ready is up.
        bool awaitsMatch = Onlooker.Front is TeamChoosePanel && BattleMatchPanel.Current != null;
        Step(awaitsMatch ? 4 * Time.FramesPerSecond : Time.FramesPerSecond / 5);
    }
}
