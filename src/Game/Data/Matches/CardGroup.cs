using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>One card of a deck, as it is handed to a battle.</summary>
public sealed class CardGroup
{
    public required HeroInfo heroinfo;

    public int lv;

    /// <summary>1 for a hero, 0 for a monster.</summary>
    public int ishero = 1;

    /// <summary>The level of its treasure, and whether that is worn (not 0).</summary>
    public int personallv, personaluse;

    /// <summary>The level of each awakening node.</summary>
    public List<int> AwakeLvList = [];

    public List<int>? heroEquipIds;

    public CardGroup() { }

    /// <summary>The lists are shared with the caller.</summary>
    [SetsRequiredMembers]
    public CardGroup(HeroInfo heroinfo, int lv, int personallv, List<int> AwakeLvList, int personaluse, int ishero, List<int>? heroEquipIds)
    {
        this.heroinfo = heroinfo;
        this.lv = lv;
        this.ishero = ishero;
        this.AwakeLvList = AwakeLvList;
        this.heroEquipIds = heroEquipIds;
        this.personallv = ishero == 0 ? 0 : personallv;
        this.personaluse = personaluse;
    }
}
