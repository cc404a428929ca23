/*
 * Turns a figure's track entries into a matrix for each bone, an opacity for each slot and a face.
 * Take resets all of these, lets the main entry, the one over it and the caller's shifts write
 * into one shared array of bone values, then places the bones in index order and finally bends the
 * limbs to their targets. The arrays are reused, so the next Take overwrites the last result.
 * Springs that are passed in must have been given the time with MoveTo before.
 */
using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <summary>Where a figure's bones are at one moment, and which of its slots show.</summary>
sealed class Pose(Outfit outfit)
{
    readonly Rig rig = outfit.Rig;
    /// <summary>
    /// A run of Channel.ValuesPerBone numbers for each bone, indexed by Property. Scales are kept
    /// as what is added to 1, so 0 leaves a bone unscaled.
    /// </summary>
    readonly float[] values = new float[outfit.Skeleton.Rest.Length];

    public Outfit Outfit { get; } = outfit;

    /// <summary>From each bone to the figure: figure units from its feet, y down, its size included.</summary>
    public Matrix3x2[] Bones { get; } = new Matrix3x2[outfit.Rig.Bones.Count];

    /// <summary>Of each slot.</summary>
    public float[] Opacities { get; } = new float[outfit.Rig.Slots.Count];

    public string Face { get; private set; } = Animation.PlainFace;

    /// <param name="springs">Lets what hangs loose swing; without them the pose depends on the playheads alone.</param>
    /// <param name="shifts">By bone: what is added to all that the animations do.</param>
    public void Take(Playhead main, Playhead over = default, Springs? springs = null, Dictionary<string, BoneShift>? shifts = null)
    {
        Outfit.Skeleton.Rest.CopyTo(values, 0);
        for (int slot = 0; slot < Opacities.Length; slot++) Opacities[slot] = rig.Slots[slot].Hidden ? 0 : 1;
        Face = Animation.PlainFace;
        Apply(main);
        Apply(over);
        if (shifts != null) Apply(shifts);

        // A bone's parent and level bone need lower indices than its own, or it would be placed on
        // matrices left from the previous Take.
        for (int bone = 0; bone < Bones.Length; bone++)
        {
            Place(bone);
            // The spring measures its weight against the unswung bone, hence the second placing;
            // bones further on then build on the swung matrix.
            if (springs != null && rig.Bones[bone].Spring != null) Place(bone, springs.Swing(bone, Bones[bone]));
        }
        foreach (var limb in rig.Limbs) Reach(limb);
    }

    void Apply(Playhead playhead)
    {
        if (playhead.Entry is not { } entry) return;
        Move(entry, playhead.Time, values);
        float position = entry.PositionAt(playhead.Time);
        // Face and opacities switch at once, since only bone values are mixed. Without a face at
        // this position, the one set so far stays.
        Face = entry.Animation.FaceAt(position) ?? Face;
        foreach (var channel in entry.Animation.Channels)
        {
            if (channel.Property == Property.Opacity) Opacities[channel.Target] = Math.Clamp(channel.At(position), 0, 1);
        }
    }

    void Apply(Dictionary<string, BoneShift> shifts)
    {
        foreach (var (name, shift) in shifts)
        {
            if (rig.FindBone(name) is not (>= 0 and var bone)) continue;
            var own = values.AsSpan(bone * Channel.ValuesPerBone);
            own[(int)Property.X] += shift.X;
            own[(int)Property.Y] += shift.Y;
            own[(int)Property.Turn] += shift.Turn;
        }
    }

    /// <summary>Writes the bone values that the entry names, eased over from those in which the entry before it was left.</summary>
    void Move(TrackEntry entry, double time, Span<float> target)
    {
        bool mixing = entry.Before != null && time < entry.MixTime;
        Span<float> before = stackalloc float[mixing ? target.Length : 0];
        if (mixing)
        {
            // Both sides start from the same values beneath, so a bone that only one of the two
            // entries names eases from or to what lies under them.
            target.CopyTo(before);
            Move(entry.Before!, entry.Before!.Time, before);
        }

        var animation = entry.Animation;
        float position = entry.PositionAt(time), period = animation.IsCycle ? animation.Length : 0;
        foreach (var channel in animation.Channels)
        {
            if (channel.Property != Property.Opacity)
                target[channel.Index] = channel.At(position, Outfit.Skeleton.Rest[channel.Index], period);
        }
        if (mixing) Mix(before, target, (float)(time / entry.MixTime));
    }

    static void Mix(ReadOnlySpan<float> from, Span<float> to, float share)
    {
        // Smoothstep, turned round: a share of 0.25 leaves 0.84 of the way to go, 0.5 leaves half,
        // 1 leaves nothing.
        float left = 1 - share * share * (3 - 2 * share);
        for (int i = 0; i < to.Length; i++)
        {
            float way = to[i] - from[i];
            // Turns take the shorter way round: from 350 to 10 the way is -340, which becomes 20,
            // so halfway the bone is at 0 and not at 180.
            if (i % Channel.ValuesPerBone == (int)Property.Turn) way -= MathF.Round(way / 360) * 360;
            to[i] -= way * left;
        }
    }

    float Value(int bone, Property property) => values[bone * Channel.ValuesPerBone + (int)property];

    Vector2 Joint(int bone) => Outfit.Joint(bone) + new Vector2(Value(bone, Property.X), Value(bone, Property.Y));

    /// <param name="swing">Radians on top of the bone's own turn.</param>
    void Place(int index, float swing = 0)
    {
        var bone = rig.Bones[index];
        var scale = new Vector2(1 + Value(index, Property.ScaleX), 1 + Value(index, Property.ScaleY)) * (1 + Value(index, Property.Scale));
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(bone.Turn + Value(index, Property.Turn)) + swing);
        var own = new Matrix3x2(cosine * scale.X, sine * scale.X, -sine * scale.Y, cosine * scale.Y, 0, 0);
        var parent = bone.Parent == Bone.None ? Matrix3x2.CreateScale(Outfit.Size) : Bones[bone.Parent];
        // Turn and scale come from the level bone where there is one, but the position below
        // always comes from the parent.
        Bones[index] = own * (bone.Level == Bone.None ? parent : Bones[bone.Level]);
        Bones[index].Translation = Vector2.Transform(Joint(index), parent);
    }

    /// <summary>Bends the limb so that it ends at its target; one that is too short stretches.</summary>
    void Reach(Limb limb)
    {
        const float NearlyStraight = 0.999f;
        float weight = MathF.Min(1, limb.Weight + Value(limb.Upper, Property.Reach));
        var parent = Bones[rig.Bones[limb.Upper].Parent];
        // A parent scaled to nothing has no inverse; the limb then stays as the animation placed
        // it.
        if (weight <= 0 || !Matrix3x2.Invert(parent, out var intoParent)) return;

        var lowerBone = rig.Bones[limb.Lower];
        float upper = Outfit.Joint(limb.Lower).Y, lower = lowerBone.Length * Outfit.Proportions[limb.Upper].Y;
        var start = Joint(limb.Upper);
        var freeEnd = Vector2.Transform(new(0, lowerBone.Length), Bones[limb.Lower]);
        var way = Vector2.Transform(Vector2.Lerp(freeEnd, Bones[limb.Target].Translation, weight), intoParent) - start;
        // The minimum of 1 keeps the divisions below from zero. Two bones of 50 with a target at
        // 120 span 99.9, and the stretch of about 1.2 covers the rest.
        float distance = MathF.Max(way.Length(), 1), span = MathF.Min(distance, (upper + lower) * NearlyStraight);

        // An unturned bone points along positive y, hence the swapped arguments. The sign of Bend
        // picks the side to which the joint goes.
        float upperTurn = MathF.Atan2(-way.X, way.Y) - AngleBetween(upper, span, opposite: lower) * limb.Bend;
        float lowerTurn = upperTurn + (MathF.PI - AngleBetween(upper, lower, opposite: span)) * limb.Bend;
        // Lengthening both bones by one factor enlarges the whole triangle, so its angles stay
        // right and the end lands at the full distance.
        var stretch = Matrix3x2.CreateScale(1, distance / span);
        var upperInParent = stretch * Matrix3x2.CreateRotation(upperTurn) * Matrix3x2.CreateTranslation(start);
        var middle = Vector2.Transform(new(0, upper), upperInParent);
        Bones[limb.Upper] = upperInParent * parent;
        Bones[limb.Lower] = stretch * Matrix3x2.CreateRotation(lowerTurn) * Matrix3x2.CreateTranslation(middle) * parent;
        // These were placed on the lower bone's old matrix and have to follow it to the new one.
        for (int bone = limb.Lower + 1; bone < Bones.Length; bone++)
        {
            if (rig.HangsOn(bone, limb.Lower)) Place(bone);
        }
    }

    /// <summary>The angle between two sides of a triangle.</summary>
    static float AngleBetween(float a, float b, float opposite) =>
        MathF.Acos(Math.Clamp((a * a + b * b - opposite * opposite) / (2 * a * b), -1, 1));
}
