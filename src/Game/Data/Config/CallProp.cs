namespace Lampshore.Game;

/// <summary>The odds of one round's card offer: hero costs, and the weight of each.</summary>
public sealed class CallProp
{
    public List<int> cost = [1, 2, 3], prop = [40, 30, 30];
}
