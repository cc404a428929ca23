namespace Lampshore.Game;

/// <summary>A price.</summary>
public sealed record MoneyVo(int type, int count)
{
    /// <summary>Values of <see cref="type"/>.</summary>
    public const int Coin = 1, Diamond = 2, Crystal = 3, SilverCoin = 4;

    /// <summary>Hard to come by: OK alone, however often, must not spend it.</summary>
    public bool IsScarce => type is Diamond or Crystal;

    /// <summary>The address of its currency's picture.</summary>
    public string Icon => type switch
    {
        Coin => "ui://Lib/coin",
        Diamond => "ui://Lib/diamond",
        Crystal => "ui://Lib/crystal",
        _ => "ui://Lib/fightcoin",
    };
}
