using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <param name="Limit">The farthest it swings, in radians.</param>
readonly record struct Spring(float Stiffness, float Damping, float Limit);

/// <summary>A joint at rest. It points along its y axis; parents come before their children in the rig.</summary>
sealed record Bone(string Name, int Parent, Vector2 Place)
{
    public const int None = -1;

    /// <summary>Degrees, clockwise.</summary>
    public float Turn { get; init; }
    public float Length { get; init; }
    public Spring? Spring { get; init; }

    /// <summary>The bone whose turn it keeps in place of its parent's, so that a hand gives its weapon's angle on screen.</summary>
    public int Level { get; init; } = None;
}

/// <summary>A place in the drawing order that parts fill. With several bones, what is in it bends with them.</summary>
/// <param name="Hidden">Shown only while an animation says so.</param>
sealed record Slot(string Name, string Group, int[] Bones, bool Hidden);

/// <summary>Two bones that bend so that the lower one ends at the target.</summary>
/// <param name="Bend">1 or -1: the side to which the joint gives way.</param>
sealed record Limb(int Upper, int Lower, int Target, float Bend, float Weight);

/// <summary>The square of a figure that its head icon shows.</summary>
readonly record struct HeadFrame(int Bone, Vector2 Middle, float Size);

/// <summary>Bones, drawing order, rest poses and animations, shared by many figures. Never changed once it is read.</summary>
sealed class Rig
{
    public const string TrailSlot = "trail", GroundGroup = "ground";

    readonly Dictionary<string, int> boneIndex = [];

    /// <summary>A rig with all that <paramref name="basis"/> has; the lines add to it or change it.</summary>
    public Rig(Rig? basis, IEnumerable<DataLine> lines)
    {
        if (basis != null)
        {
            Bones = [.. basis.Bones];
            Slots = [.. basis.Slots];
            Groups = [.. basis.Groups];
            Limbs = [.. basis.Limbs];
            boneIndex = new(basis.boneIndex);
            Defaults = [.. basis.Defaults];
            Head = basis.Head;
            Shadows = new(basis.Shadows);
            Growth = new(basis.Growth);
            Holds = new(basis.Holds);
            Animations = new(basis.Animations);
        }
        foreach (var line in lines) Read(line);
    }

    public List<Bone> Bones { get; } = [];
    public List<Slot> Slots { get; } = [];

    /// <summary>Back to front. All pieces of a group share one outline.</summary>
    public List<string> Groups { get; } = [];
    public List<Limb> Limbs { get; } = [];

    /// <summary>For a slot, the slots that throw a shadow on it.</summary>
    public Dictionary<string, string[]> Shadows { get; } = [];

    /// <summary>For a slot, the size of its pieces at each star.</summary>
    public Dictionary<string, float[]> Growth { get; } = [];

    /// <summary>Recipe lines that every figure on this rig starts from.</summary>
    public List<DataLine> Defaults { get; } = [];

    /// <summary>The rest pose for each kind of weapon.</summary>
    public Dictionary<string, Channel[]> Holds { get; } = [];

    /// <summary>By "name", or "name/style" for the variant of one kind of weapon.</summary>
    public Dictionary<string, Animation> Animations { get; } = [];

    public HeadFrame? Head { get; private set; }

    /// <summary>Is this a line with which a recipe or a part changes its rig?</summary>
    public static bool Takes(DataLine line) =>
        line is { Key: "bone" or "group" or "ik" or "shade" or "grow" or "portrait" } or { Key: "hold", Children: not [] };

    public int FindBone(string name) => boneIndex.GetValueOrDefault(name, Figures.Bone.None);

    public int FindSlot(string name) => Slots.FindIndex(slot => slot.Name == name);

    public int Bone(string name, DataLine askedBy) =>
        FindBone(name) is >= 0 and var bone ? bone : throw askedBy.Error($"the rig has no bone '{name}'");

    public int Slot(string name, DataLine askedBy) =>
        FindSlot(name) is >= 0 and var slot ? slot : throw askedBy.Error($"the rig has no slot '{name}'");

    public bool HangsOn(int bone, int ancestor)
    {
        while (bone > ancestor) bone = Bones[bone].Parent;
        return bone == ancestor;
    }

    void Read(DataLine line)
    {
        switch (line.Key)
        {
            case "bone": ReadBone(line); break;
            case "group": ReadGroup(line); break;
            case "ik": ReadLimb(line); break;
            case "shade": Shadows[line.Word(0)] = line.Words[1..]; break;
            case "grow": ReadGrowth(line); break;
            case "portrait": Head = new(Bone(line.Word(0), line), line.Point(line.Word(1)), Math.Max(line.Number(2), 1)); break;
            case "default": Defaults.Add(line.From(0)); break;
            case "hold": Holds[line.Word(0)] = [.. line.Children.Select(channel => Channel.Read(channel, this))]; break;
            case "anim": Animations[line.Word(0)] = Animation.Read(line, this, Animations.GetValueOrDefault); break;
            default: throw line.Error($"a rig has no line '{line.Key}'");
        }
    }

    /// <summary>A bone that exists is moved and keeps its parent, and whatever else the line does not name.</summary>
    void ReadBone(DataLine line)
    {
        string name = line.Word(0);
        int index = FindBone(name);
        var place = line.Point(line.Word(2));
        var bone = index >= 0
            ? Bones[index] with { Place = place }
            : new(name, Bones.Count == 0 ? Figures.Bone.None : Bone(line.Word(1), line), place);
        foreach (var (option, value) in line.Pairs(3))
        {
            bone = option switch
            {
                "turn" => bone with { Turn = line.Number(value) },
                "len" => bone with { Length = line.Number(value) },
                "level" => bone with { Level = Bone(value, line) },
                "spring" => line.Numbers(value) is [> 0 and var stiffness, var damping, > 0 and var limit]
                    ? bone with { Spring = new(stiffness, damping, float.DegreesToRadians(limit)) }
                    : throw line.Error("expected 'spring stiffness,damping,limit'"),
                _ => throw line.Error($"expected turn, len, level or spring, found '{option}'"),
            };
        }
        if (boneIndex.TryAdd(name, Bones.Count)) Bones.Add(bone);
        else Bones[index] = bone;
    }

    /// <summary>A group that exists gets the slots in front of its own; a new one lies in front of all.</summary>
    void ReadGroup(DataLine line)
    {
        string group = line.Word(0);
        if (!Groups.Contains(group)) Groups.Add(group);
        foreach (var slot in line.Children)
        {
            bool hidden = slot.Words is [.., "hidden"];
            int[] bones = [.. slot.Words[..^(hidden ? 1 : 0)].Select(bone => Bone(bone, slot))];
            if (bones.Length == 0) throw slot.Error("expected 'SLOT BONE... [hidden]'");
            if (FindSlot(slot.Key) is >= 0 and var known) Slots[known] = new(slot.Key, group, bones, hidden);
            else Slots.Add(new(slot.Key, group, bones, hidden));
        }
    }

    void ReadLimb(DataLine line)
    {
        int upper = Bone(line.Word(0), line), lower = Bone(line.Word(1), line);
        if (upper == 0 || Bones[lower] is not { Place.Y: > 0, Length: > 0 } || Bones[lower].Parent != upper)
            throw line.Error("the lower bone must hang below the upper one and have a length");
        Limbs.Add(new(upper, lower, Bone(line.Word(2), line), line.Number(line.Word(3, "1")), line.Number(line.Word(4, "1"))));
    }

    void ReadGrowth(DataLine line)
    {
        if (line.Words.Length <= Skin.Stars) throw line.Error("expected 'grow SLOT... size size size'");
        foreach (string slot in line.Words[..^Skin.Stars]) Growth[slot] = [.. line.Words[^Skin.Stars..].Select(line.Number)];
    }
}
