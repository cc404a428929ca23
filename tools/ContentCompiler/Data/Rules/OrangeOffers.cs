/*
 * Adds an offer for every pairing of a listed difficulty with an orange-born hero. It tests
 * Qualified, not Quality, because advanced forms can reach a quality they were not born with.
 */
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>A limited offer for every hero who is born orange.</summary>
sealed class OrangeOffers : Rule
{
    public override string[] Makes => ["OrangeActivity"];

    public override void Apply(Tables tables)
    {
        var offers = tables["OrangeActivity"];
        foreach (int difficulty in offers.Settings.Ints("difficulties"))
        {
            foreach (var hero in tables["Hero"].Where(hero => hero.Int("Qualified") == (int)Quality.Orange))
                offers.Add(offers.Settings, ("HeroID", hero["ID"]), ("Difficulty", difficulty));
        }
    }
}
