namespace Lampshore.Game;

/// <summary>Whom a bonus reaches. <see cref="AttributeAdd.targetid"/> is the vocation, the number of units or the attack range.</summary>
public enum AttributeAddTargetType { VOCATION = 1, ALL, RANDOM, ATTRANGEEQUAL, ATTRANGEMORETHAN, ATTRANGELESSTHAN, SELF }

/// <summary>A bonus, whatever it comes from: a talent, an awakening, equipment, a rune, a synergy or a magic card.</summary>
public sealed partial class AttributeAdd
{
    public AttributeAddValueType addtype;
    public AttributeAddTargetType targettype;
    public int targetid;

    /// <summary>In percent, points, seconds or times, as the kind has it.</summary>
    public float addvalue;

    /// <summary>The further numbers that some kinds need.</summary>
    public List<float> extraValueList = [];

    /// <summary>From a row that has a column for the kind and for both parts of the target.</summary>
    internal static AttributeAdd Read(DesignRow row, float value, List<float>? extras = null) => new()
    {
        addtype = (AttributeAddValueType)row.Int("AddType"),
        targettype = (AttributeAddTargetType)row.Int("TargetType"),
        targetid = row.Int("TargetID"),
        addvalue = value,
        extraValueList = extras ?? [],
    };

    /// <summary>Makes this record like another, with a list of extra values of its own.</summary>
    public void Copy(AttributeAdd addcopy)
    {
        addtype = addcopy.addtype;
        targettype = addcopy.targettype;
        targetid = addcopy.targetid;
        addvalue = addcopy.addvalue;
        extraValueList = [.. addcopy.extraValueList];
    }

    public AttributeAdd Clone()
    {
        var copy = new AttributeAdd();
        copy.Copy(this);
        return copy;
    }

    /// <summary>
    /// Whether the other has the same kind and target. If so, <paramref name="merge"/> adds its amount to this one, unless that is the
    /// number of blows that the effect takes: the fewer count.
    /// </summary>
    public bool CheckMerge(AttributeAdd check, bool merge)
    {
        bool alike = addtype == check.addtype && targettype == check.targettype && targetid == check.targetid;
        bool takesBlows = addtype is AttributeAddValueType.NORMALCAUSESTUN or AttributeAddValueType.NORMALCAUSEFROZEN;
        if (alike && merge) addvalue = takesBlows ? Math.Min(addvalue, check.addvalue) : addvalue + check.addvalue;
        return alike;
    }

    /// <summary>Whether a bonus with such a target is meant for the hero; none when that is not for the hero to say.</summary>
    public static bool? Reaches(AttributeAddTargetType target, int id, HeroInfo hero, int attackRange) => target switch
    {
        AttributeAddTargetType.ALL => true,
        AttributeAddTargetType.VOCATION => (int)hero.vocation == id,
        AttributeAddTargetType.ATTRANGEEQUAL => attackRange == id,
        AttributeAddTargetType.ATTRANGEMORETHAN => attackRange >= id,
        AttributeAddTargetType.ATTRANGELESSTHAN => attackRange <= id,
        _ => null,
    };

    /// <summary>False for the kinds that weaken the enemy instead.</summary>
    public bool IsTargetSelf() => addtype is not (AttributeAddValueType.REDUCEDEF or AttributeAddValueType.REDUCEATT
        or AttributeAddValueType.REDUCEATTSPEED or AttributeAddValueType.DEFENCEREDUCEVALUE or AttributeAddValueType.ATTACKREDUCEVALUE);

    /// <summary>Takes effect as a fight begins.</summary>
    public bool IsRoundStartTalent() => addtype is AttributeAddValueType.ROUNDSTARTSHIELD or AttributeAddValueType.ROUNDSTARTSHIELDPER
        or AttributeAddValueType.ROUNDSTARTINVINCIBILITY or AttributeAddValueType.ROUNDSTARTSP
        or AttributeAddValueType.IMMUNENORMALATTACKCOUNT or AttributeAddValueType.IMMUNESKILL;
}
