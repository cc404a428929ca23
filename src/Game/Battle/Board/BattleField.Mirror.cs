namespace Lampshore.Game;

// How a mirrored field takes over the end of the fight that its host has played.
public sealed partial class BattleField
{
    /// <summary>Hands this host's result to its mirrored rival, which then ends its round like any other field.</summary>
    public void CheckRivalMirror(bool win)
    {
        if (!IsMutual || rival.usingSelfField) return;
        rival.SynFromRival(!win);
        rival.usingSelfField = true;
        if (rival == current) rival.ChangeTo(true);
        rival.CheckAllDead();
    }

    /// <summary>Fills this board with the host's units, seen from the other side.</summary>
    /// <param name="win">This field's own result.</param>
    public void SynFromRival(bool win)
    {
        selfCurrentRating = Host.rivalCurrentRating;
        rivalCurrentRating = Host.selfCurrentRating;
        timeCounting = Host.timeCounting;
        timeCountingDps = Host.timeCountingDps;

        Dictionary<Hero, Hero> copies = [];
        foreach (var unit in Host.AllUnits())
        {
            bool own = unit.teamtype == TeamType.RIVAL;
            var parent = unit.parent == null ? null : copies.GetValueOrDefault(unit.parent, unit.parent);
            var side = own ? TeamType.SELF : TeamType.RIVAL;
            if (Enter(new(unit), null, side, refreshOthers: false, parent, unit.isMirror) is not { } copy) continue;
            if (own && parent == null) copy.initgrid = unit.initgrid;
            TakeOver(copy, unit, lost: own != win);
            copies[unit] = copy;
        }
    }

    /// <summary>Takes the ratings from the host, who keeps them during the fight.</summary>
    public void SynRivalBattleData()
    {
        selfCurrentRating = Host.rivalCurrentRating;
        selfHighestRating = Host.rivalHighestRating;
        rivalCurrentRating = Host.selfCurrentRating;
        rivalHighestRating = Host.selfHighestRating;
    }

    static void TakeOver(Hero copy, Hero unit, bool lost)
    {
        copy.attribute.CopyAdd(unit.attribute);
        copy.attribute.CopyBattleEnd(unit.attribute);
        copy.deadtime = unit.deadtime;
        copy.Owner.LocalPosition = unit.Owner.LocalPosition with { X = -unit.Owner.LocalPosition.X };
        copy.skeleton.FlipX = !unit.skeleton.FlipX;
        copy.skeleton.SortingOrder = unit.skeleton.SortingOrder;
        copy.status.Show(false);
        if (lost || unit.HasDead(true, false))
        {
            copy.skeleton.Owner.Active = false;
            copy.attribute.hp = 0;
        }
    }
}
