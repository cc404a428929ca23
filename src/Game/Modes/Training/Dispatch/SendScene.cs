using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>The road above the dispatch board, on which heroes act out a mission under way. It only shows: no rule depends on it.</summary>
public sealed class SendScene
{
    const float Width = 1920, Middle = Width / 2, Ground = 260, Reach = 150;

    static readonly Vector2 post = new(860, Ground);

    public readonly List<SendHero> heroeventlist = [], rivialeventlist = [];

    readonly UiComponent topani;
    readonly List<SendTopItem> items;
    readonly Random chance = new();

    [AllowNull] SendMissionInfo info;
    Sequence? act;

    /// <summary>Where each hero stands, or is about to land.</summary>
    Vector2[] pos = [];

    public SendScene(UiComponent strip)
    {
        topani = strip;
        items = [new(strip.Component("item1")), new(strip.Component("item2"))];
    }

    SendHero Lead => heroeventlist[0];

    UiGraph Thought => topani.Graph("thought");

    /// <summary>The road is empty unless the mission is under way.</summary>
    public void Show(SendMissionSave mission)
    {
        Stop();
        heroeventlist.ForEach(hero => hero.Dispose());
        heroeventlist.Clear();
        items.ForEach(item => item.Reset());
        if (mission.state != SendMissionSave.UnderWay || mission.Team() is not [var first, ..] team) return;

        info = mission.GetInfo();
        act = topani.GetOrAdd<MonoComponent>().StartSequence(info.type switch
        {
            SendType.Gather => Gather(team),
            SendType.Defense => Defend(first),
            SendType.Boss => FaceBoss(first),
            _ => Travel(first),
        });
    }

    /// <summary>The time is up: the monsters leave, and the heroes celebrate.</summary>
    public void End()
    {
        Stop();
        foreach (var item in items)
        {
            Tween.KillAll(item.gcom);
            item.list.ForEach(spot => spot.Dispose());
        }
        foreach (var (hero, place) in heroeventlist.Zip(pos)) hero.Celebrate(place.Y);
    }

    void Stop()
    {
        act?.Stop();
        Thought.Host(null);
        DismissRivals();
    }

    void DismissRivals()
    {
        rivialeventlist.ForEach(rival => rival.Dispose());
        rivialeventlist.Clear();
    }

    void Enter(IEnumerable<int> heroes, params Vector2[] places)
    {
        pos = places;
        heroeventlist.AddRange(heroes.Zip(places, (id, place) => SendHero.Hero(topani, id, place)));
    }

    int AnyMonster() => info.monsterid.Count > 0 ? info.monsterid[chance.Next(info.monsterid.Count)] : Data.GetMonsterListDontGiant();

    /// <summary>From spot to spot, for ever: an explorer looks into each, an attacker fights there.</summary>
    IEnumerator Travel(int heroId)
    {
        Enter([heroId], new Vector2(0, Ground));
        items.ForEach(Furnish);
        while (true)
        {
            var spot = GetNextItem();
            yield return Approach(spot);
            if (spot.Monster is { } monster)
            {
                yield return Lead.Defeat(monster);
                spot.Dispose();
                yield return Lead.Play("victory");
            }
            else
            {
                yield return Lead.Speak(Thought, seconds: chance.Next(2, 4));
                spot.Dispose();
            }
        }
    }

    void Furnish(SendTopItem item) => item.list.ForEach(spot => spot.Refresh(info.type == SendType.Attack ? AnyMonster() : 0));

    SendTopSmallItem GetNextItem() => items.OrderBy(item => item.gcom.X).SelectMany(item => item.list).First(spot => !spot.finish);

    /// <summary>
    /// From the middle on the road rolls in the hero's place. The spots divide a piece evenly and one lies in its middle, so a piece
    /// leaves the screen exactly at the end of a jump.
    /// </summary>
    IEnumerator Approach(SendTopSmallItem spot)
    {
        float x = spot.gcom.ConvertTo(topani, Vector2.Zero).X;
        float roll = MathF.Round(Math.Max(0, x - Middle));
        foreach (var item in items) item.gcom.TweenX(item.gcom.X - roll, SendHero.JumpSeconds).Eased(Ease.Linear);
        yield return Lead.JumpTo(new(x - roll - Reach, Ground));
        yield return Wait.NextFrame;

        foreach (var gone in items.Where(item => item.gcom.X <= -Width))
        {
            gone.gcom.X += items.Count * Width;
            Furnish(gone);
        }
    }

    IEnumerator Defend(int heroId)
    {
        Enter([heroId], post);
        while (AnyMonster() is > 0 and var monster)
        {
            var rival = SendHero.Rival(topani, monster, new(Width, Ground));
            rivialeventlist.Add(rival);
            yield return rival.JumpTo(post + new Vector2(Reach, 0));
            yield return Wait.NextFrame;
            yield return Lead.Defeat(rival);
            DismissRivals();
        }
    }

    IEnumerator FaceBoss(int heroId)
    {
        const float Distance = 230, Way = 260;
        Enter([heroId], new Vector2(Middle - Distance - Way, Ground));
        var lair = items[0].list[1];
        lair.Refresh(AnyMonster());
        yield return Lead.WalkTo(Middle - Distance);
        Lead.Attack();
        lair.Monster?.Attack();
    }

    /// <summary>The whole team stands in a block, and swaps places every few seconds. Who keeps his own stands still.</summary>
    IEnumerator Gather(List<int> team)
    {
        const float ColumnGap = 200, RowGap = 80, Slant = 100;
        var corner = team.Count < 3 ? post : post - new Vector2(0, RowGap / 2);
        Enter(team, [.. team.Select((_, k) => corner + new Vector2(ColumnGap * (k % 2) - Slant * (k / 2), RowGap * (k / 2)))]);
        foreach (var (k, hero) in heroeventlist.Index()) hero.FacesLeft = k % 2 == 1;
        while (true)
        {
            yield return Wait.RealSeconds(chance.Next(2, 6));
            chance.Shuffle(pos);
            foreach (var (hero, place) in heroeventlist.Zip(pos).Where(move => move.First.gcom.XY != move.Second))
            {
                hero.gcom.SortingOrder = (int)place.Y;
                hero.JumpTo(place, height: 0); // the back row's heads are near the strip's edge
            }
            yield return Wait.RealSeconds(SendHero.JumpSeconds);
        }
    }
}
