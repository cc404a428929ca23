using System.Numerics;

namespace Lampshore.Engine.Figures;

// Bones as rules see them: a function of the tracks' clocks alone, without the swinging that pictures add.
public partial class Figure
{
    Pose? rulePose;
    (Playhead Main, Playhead Over) posedAt;

    /// <summary>At its feet.</summary>
    public FigureBone RootBone => new(this, Skeleton.Rig.Bones[0].Name);

    public FigureBone? FindBone(string name) => Skeleton.HasBone(name) ? new(this, name) : null;

    /// <summary>From a bone to the figure, in figure units with y down and without the flip.</summary>
    internal Matrix3x2 BoneMatrix(int bone)
    {
        var now = Playheads(lag: 0);
        if (rulePose?.Outfit != outfit || posedAt != now)
        {
            if (rulePose?.Outfit != outfit) rulePose = new(outfit);
            rulePose.Take(now.Main, now.Over);
            posedAt = now;
        }
        return rulePose.Bones[bone];
    }

    (Playhead Main, Playhead Over) Playheads(double lag) => (Playhead.Of(tracks[0].Current, lag), Playhead.Of(tracks[1].Current, lag));
}
