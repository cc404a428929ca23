using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <summary>What a part puts into one slot: "piece SLOT [on BONE,...] [at x,y] [turn A] [when FACE,...]" and its layers.</summary>
sealed class Piece
{
    public Piece(DataLine line, Outfit outfit, PartUse use, bool large)
    {
        var rig = outfit.Rig;
        SlotIndex = rig.Slot(line.Word(0), line);
        Slot = rig.Slots[SlotIndex];
        Bones = Slot.Bones;
        Fades = outfit.Skeleton.Fades(SlotIndex);
        var at = Vector2.Zero;
        float turn = 0f;
        foreach (var (option, value) in line.Pairs(1))
        {
            switch (option)
            {
                case "on": Bones = [.. value.Split(',').Select(bone => rig.Bone(bone, line))]; break;
                case "when": Faces = value.Split(','); break;
                case "at": at = line.Point(value); break;
                case "turn": turn = float.DegreesToRadians(line.Number(value)); break;
                default: throw line.Error($"expected on, when, at or turn, found '{option}'");
            }
        }
        float size = use.Size * (rig.Growth.GetValueOrDefault(Slot.Name)?[outfit.Skin.Star - 1] ?? 1);
        ToBone = Matrix3x2.CreateRotation(turn) * Matrix3x2.CreateScale(size) * Matrix3x2.CreateTranslation(at)
            * Matrix3x2.CreateScale(outfit.Proportions[Bones[0]]);

        foreach (var layer in outfit.Skin.Select(line.Children, large))
        {
            if (layer.Key == "cord") Cords.Add(Cord.Read(layer, outfit, use));
            else Layers.Add(Layer.Read(layer, outfit, use));
        }
    }

    public Slot Slot { get; }
    public int SlotIndex { get; }

    /// <summary>With several, each hanging on the one before, the piece is soft and bends with them.</summary>
    public int[] Bones { get; }

    /// <summary>The faces that show it; without any, all do.</summary>
    public string[] Faces { get; } = [];

    /// <summary>From its shapes to its first bone.</summary>
    public Matrix3x2 ToBone { get; }

    public List<Layer> Layers { get; } = [];
    public List<Cord> Cords { get; } = [];

    public bool LiesOnGround => Slot.Group == Rig.GroundGroup;

    /// <summary>Does any animation change its opacity?</summary>
    public bool Fades { get; }

    /// <summary>Are the two on the same bones and always shown together, so that they can be painted as one?</summary>
    public bool MovesWith(Piece other) =>
        Bones.SequenceEqual(other.Bones) && LiesOnGround == other.LiesOnGround
        && Faces.SequenceEqual(other.Faces) && (Slot == other.Slot || !(Fades || other.Fades || Slot.Hidden || other.Slot.Hidden));

    public float OpacityIn(Pose pose) => Faces.Length == 0 || Faces.Contains(pose.Face) ? pose.Opacities[SlotIndex] : 0;
}
