namespace Lampshore.Game;

public enum RewardType
{
    NULL = 0,
    Coin = 1,
    Diamond = 2,
    Box = 3,
    Card = 4, // copies of a hero
    Exp = 5,
    RunePiece = 6,
    ChessPlayerPiece = 7,
    Crystal = 8,
    ChessToCoin = 9, // a commander's surplus pieces, paid out
    CardToCoin = 10,
    RuneSlot = 11,
    Active = 12,
    DailyActive = 13,
    RandomCard = 14, // a pack, drawn into copies of a hero before it is granted
    RuneGiftBag = 15,
    Rune = 16,
    SilverCoin = 17, // the tower's coins
    Hero = 18, // a whole hero
    CardToCrystal = 19,
    VIP = 20, // periods of membership
    ChallengeTicket = 21, // the tower's ticket
    MagicDrug = 22, // the small stamina potion
    RageDrug = 23, // the large one
    Material = 24,
    HeroEquip = 25,
    PersonalEquip = 26,
    Sticket = 27, // the sweep ticket
    Power = 28, // stamina
    MaterialGift = 29,
    OneCoinVoucher = 30,
    TenCoinVoucher = 31,
    OneDiamondVoucher = 32,
    TenDiamondVoucher = 33,
}
