namespace Lampshore.Game;

/// <summary>A gift code that is redeemed without a server.</summary>
sealed class LocalGiftCode
{
    [Column] public string Code { get; set; } = "";
    [Column] public int Type { get; set; }
    [Column] public bool Used { get; set; }
}
