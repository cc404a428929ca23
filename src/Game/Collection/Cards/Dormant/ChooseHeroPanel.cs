namespace Lampshore.Game;

/// <summary>Reserved for a choice of heroes in the compendium. It has no layout, and nothing opens it.</summary>
public sealed class ChooseHeroPanel : GPanelBase;

/// <summary>The texts of an entry of the compendium. Nothing fills it.</summary>
public sealed record DicInfo(string titletext, string attackType, string heroType, string destext);
