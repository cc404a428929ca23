using Lampshore.Engine.Ui;
using Lampshore.Game;
using Lampshore.Tools.Players;

namespace Lampshore.Benchmarks;

/// <summary>Lives some days from a staged save. He presses what has been pressed least, and now and then runs an errand.</summary>
/// <param name="pressed">How often each button has been, by all of them.</param>
sealed class Wanderer(HastyHands hands, Random random, Dictionary<string, int> pressed)
{
    const int MovesOfAVisit = 30, MovesOfAnErrand = 40, MostArrows = 12, MostMovesInBattle = 60, HoursAway = 14;

    static readonly DateTime firstDay = new(2030, 5, 15, 12, 0, 0);

    readonly Regular habits = new(hands);
    TimeSpan away;
    Errand? errand;
    UiObject? wanted;
    int movesLeft, arrowsLeft, inBattle;

    public void Live(int moves)
    {
        TimeUtil.DeviceClock = () => firstDay.AddSeconds(Time.Real) + away;
        Startup.Run();
        StagedSaves.Stage(random.OneIn(3) ? SaveAge.Middle : SaveAge.Late);
        GameConfig.GetInstance().skiploading = true;
        MainMenu.GetInstance().Show(true);
        for (; moves > 0 && inBattle < MostMovesInBattle && hands.Look() is { } screen; moves--) Move(screen);
    }

    void Move(GPanelBase screen)
    {
        if (BattlePanel.Current != null) inBattle++;
        if (screen is MainMenu && movesLeft <= 0)
        {
            SetOut();
            return;
        }
        movesLeft--;
        try
        {
            if (errand != null && movesLeft > 0 && !errand.IsDone) errand.Move(screen);
            else if (screen is NoticePanel || BattlePanel.Current != null && !random.OneIn(4)) habits.Move(screen);
            else if (movesLeft <= 0 && screen is not MainMenu) habits.Move(screen);
            else Explore();
        }
        catch (Exception confusion) when (confusion.TargetSite?.Module.Assembly != typeof(SaveData).Assembly)
        {
            errand = null; // he expects his screens as he has left them
        }
    }

    /// <summary>Some hours later, from the hub.</summary>
    void SetOut()
    {
        away += TimeSpan.FromHours(random.Next(HoursAway));
        errand = null;
        movesLeft = MovesOfAVisit;
        switch (random.Next(4))
        {
            case 0: RunErrand(); break;
            case 1: UIControlG.RunLate(forPlayer: true, random.AnyOf(Corners.Opened)); break;
            case 2: BeSurprised(random.AnyOf(Corners.Unasked)); break;
        }
    }

    void RunErrand()
    {
        var due = typeof(Errand).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(Errand)))
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Errand)Activator.CreateInstance(type, hands)!)
            .Where(one => one.IsDue).ToList();
        if (due.Count == 0) return;
        errand = random.AnyOf(due);
        errand.Begin();
        movesLeft = MovesOfAnErrand;
    }

    /// <summary>A button comes to lie where he has clicked last. So it has to come twice: the first time shows where that will be.</summary>
    void BeSurprised(Action come)
    {
        come();
        hands.Look();
        var places = HastyHands.Buttons().ConvertAll(button => button.RootCenter);
        UIControlG.CloseAllButHub();
        if (places.Count == 0 || hands.Look() == null) return;
        var place = random.AnyOf(places);
        if (hands.Holds == Device.Mouse) hands.PointAt(place);
        UiRoot.Instance.Pointer.ExpectLateClick();
        come();
        hands.PressOn("what was there before", place);
    }

    /// <summary>Walks to what has been pressed least on this screen, and presses it.</summary>
    void Explore()
    {
        if (wanted is not { ActiveInScene: true } || arrowsLeft-- <= 0)
        {
            wanted = LeastPressed();
            arrowsLeft = MostArrows;
        }
        bool isThere = hands.Holds == Device.Mouse || Hands.Focused == wanted;
        hands.Aim(wanted);
        if (isThere) wanted = null;
    }

    UiObject? LeastPressed()
    {
        var buttons = HastyHands.Buttons();
        if (hands.Holds != Device.Mouse) buttons.RemoveAll(button => button.Get<TVBtnG>()?.myControlUITV is not { } table
            || (table.fromUI ?? table) != (UIControlG.Listening?.fromUI ?? UIControlG.Listening));
        if (buttons.Count == 0) return null;
        string NameOf(UiObject button) => $"{Onlooker.Front?.GetType().Name}.{button.Name}";
        var kind = buttons.GroupBy(NameOf).OrderBy(_ => random.Next()).MinBy(kind => pressed.GetValueOrDefault(kind.Key))!;
        pressed[kind.Key] = pressed.GetValueOrDefault(kind.Key) + 1;
        return random.AnyOf([.. kind]);
    }
}
