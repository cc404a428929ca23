namespace Lampshore.Tests.Battle;

/// <summary>One battle of each type from the soak; <c>tools/bench hands</c> plays a thousand.</summary>
public sealed class RandomHandsTests : GameTest
{
    public static TheoryData<int> Seeds => [0, 1, 2, 3, 4, 6, 7, 8];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_battle_under_random_keys_and_clicks_leads_back_to_the_menus(int seed)
    {
        Rng.Seed(seed);
        Assert.Null(new RandomHands(Host, seed).Play());
    }
}
