namespace Lampshore.Game;

// What only looks on: the sky, the inn with its guests, and the rumours on the marquee.
public sealed partial class MainMenu
{
    const int Sunrise = 7, Sunset = 18, Guests = 3, FirstStageWithMarquee = 3;
    const float GuestZoom = 62, SecondsBetweenMarquees = 60;

    /// <summary>Queues a made-up line about some other player, four times in five.</summary>
    public void RandRollMessage()
    {
        if (startRandRoll && new Rumours(Random.Shared).Next() is { } line) App.RollMessageQue.Enqueue(line);
    }

    void DressScenery()
    {
        bool isDay = Now.Hour is >= Sunrise and < Sunset;
        GetController("c4").Page = isDay ? "day" : "night";
        (string Graph, string Effect)[] weather = isDay ? [("fx", "CFX4 Stars(main2)")] : [("fx2", "meteor"), ("fx3", "FireFliesBlue")];
        foreach (var (graph, effect) in weather) gcom.Graph(graph).Host(UIManager.InitFx(effect, new(100)));

        // It moves all over the screen, so that a dialog above it would have to be drawn anew for every picture.
        var sky = Array.ConvertAll(weather, one => gcom.Graph(one.Graph));
        mono.OnLateUpdate += () =>
        {
            foreach (var graph in sky) graph.Visible = IsInFront;
        };

        SeatGuests();
        gcom.Child("inn").StandsFor = ButtonOf(Entries.Missions); // they hang on its wall
    }

    /// <summary>The strongest heroes of the deck in use wait in front of the inn.</summary>
    void SeatGuests()
    {
        var cards = Save.CardPageIndex(Account.DeckId).Select(slot => Save.GetCardSave(slot.ID)).OfType<HeroSave>();
        foreach (var (seat, card) in cards.OrderByDescending(card => card.GetRat()).Take(Guests).Index())
        {
            var hero = GameManager.InitHero(card.ID);
            hero.Advance(Random.Shared.NextSingle()); // or they would breathe in step
            gcom.Graph($"yard.guest{seat}").Host(hero.Owner, GuestZoom);
        }
    }

    void CountDownToMarquee()
    {
        App.checksecondtime -= Time.Delta;
        if (App.checksecondtime >= 0) return;
        App.checksecondtime = SecondsBetweenMarquees;
        RandRollMessage();
    }
}
