using Lampshore.Game;
using Lampshore.Tools.Players;

namespace Lampshore.Tools;

// Chance alone hardly ever wins a stage or a floor of the tower. So now and then a regular player takes over for one errand, and the
// random hands keep getting in his way. His keys are not counted as inputs.
sealed partial class Monkey
{
    const int InputsPerErrand = 700, MostMovesOfAnErrand = 400, MovesPerInterference = 5;

    Errand? errand;
    int movesLeft;

    void TakeUpErrand()
    {
        var hands = new Hands(host);
        var due = typeof(Errand).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(Errand)))
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Errand)Activator.CreateInstance(type, hands)!)
            .Where(one => one.IsDue).ToList();
        if (random.OneIn(2) && due.Exists(one => one is Outing)) due.RemoveAll(one => one is not Outing);
        if (due.Count == 0) return;
        errand = random.AnyOf(due);
        errand.Begin();
        movesLeft = MostMovesOfAnErrand;
        tally.Add("errands");
    }

    void RunErrand()
    {
        if (Hands.Waiting is { } screen) MoveOnErrand(screen);
        Pause();
        Look();
    }

    void MoveOnErrand(GPanelBase screen)
    {
        Remember($"errand {errand!.GetType().Name}");
        tally.Add("keys on errands");
        try
        {
            errand.Move(screen);
            if (errand is Outing { IsDone: true, IsDue: true }) errand.Begin(); // the next fight, or he would never meet a floor's boss
            if (--movesLeft == 0 || errand.IsDone) errand = null;
        }
        catch (Exception confusion) when (confusion.TargetSite?.Module.Assembly != typeof(SaveData).Assembly)
        {
            // He expects his screens as he has left them. A fault in the game's frames does not come here: it is logged.
            tally.Add("errands given up");
            errand = null;
        }
    }
}
