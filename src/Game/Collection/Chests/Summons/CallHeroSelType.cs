namespace Lampshore.Game;

/// <summary>The kinds of summon, in the order in which the hall lists them. Also the pages of the controllers "type".</summary>
public enum CallHeroSelType { FIRSTLTD, VOCATIONLTD, RANDUP, NORMALDIA, NORMALCOIN, PIECESHOP }
