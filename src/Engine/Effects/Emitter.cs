namespace Lampshore.Engine.Effects;

/// <summary>A stamp is a picture of a shape; the others are bands that are laid anew for every picture.</summary>
enum ParticleKind { Stamp, Ring, Slash, Bolt, Ribbon }

/// <summary>One line of an effect: what is born, when and where, how it moves and how it looks. docs/effects.md has the words.</summary>
sealed partial class Emitter
{
    /// <summary>Seconds in which lasting particles go when the effect is stopped.</summary>
    public const float Leaving = .16f;

    static readonly Curve zero = Curve.Constant(0), one = Curve.Constant(1), fading = Curve.FadingFrom(.6f);

    public ParticleKind Kind { get; }

    /// <summary>The shape in each of its colours: steps over the life with <see cref="ColorsInSteps"/>, else one per particle.</summary>
    public Stamp[] Stamps { get; }

    public bool ColorsInSteps { get; private set; }

    /// <summary>Born by every particle of this line.</summary>
    public Emitter[] Children { get; }

    // When particles are born, and for how long.
    public int Count { get; private set; } = 1;
    public float Wait { get; private set; }
    public float Gap { get; private set; }
    public float For { get; private set; } = float.PositiveInfinity;
    public Curve Life { get; private set; } = one;

    /// <summary>Seconds from one round of births to the next; 0 for a single round.</summary>
    public float Period { get; private set; }

    public bool IsStream { get; private set; }

    /// <summary>Above 0 the particles stay until the effect is stopped, and their values repeat after so many seconds.</summary>
    public float Hold { get; private set; }

    /// <summary>Starts when the parent dies or, without one, when the effect is stopped.</summary>
    public bool AtEnd { get; private set; }

    // Where they are.
    public (Curve X, Curve Y) Place { get; private set; } = (zero, zero);
    public Curve Away { get; private set; } = zero;
    public (float From, float To) Directions { get; private set; } = (0, 360);
    public float Swirl { get; private set; }
    public float Tilt { get; private set; } = 1;
    public float Fall { get; private set; }
    public float Sway { get; private set; }
    public bool Stays { get; private set; }

    // How they look.
    public Curve Size { get; private set; } = Curve.Constant(100);
    public Curve Stretch { get; private set; } = one;
    public Curve Turn { get; private set; } = zero;
    public Curve Opacity { get; private set; } = fading;
    public float Spin { get; private set; }
    public bool Aims { get; private set; }
    public bool Flips { get; private set; }
    public bool LiesFlat { get; private set; }
    public bool LiesUnder { get; private set; }

    // Of bands only.
    public Curve Width { get; private set; } = Curve.Constant(10);
    public Curve Arc { get; private set; } = Curve.Constant(360);
    public (Curve X, Curve Y) Target { get; private set; } = (zero, one);
    public float Jag { get; private set; }

    /// <summary>Its particles live as long as what bore them.</summary>
    public bool Lasts => Hold > 0 || Kind == ParticleKind.Ribbon;

    public bool IsEndless => Lasts || float.IsInfinity(LastBirth);

    /// <summary>Seconds after its start.</summary>
    public float LastBirth => Wait + (Period > 0 ? For : (Count - 1) * Gap);

    /// <summary>The most seconds for which what a particle has born outlives it.</summary>
    public float Tail { get; }

    /// <summary>The most seconds from a birth until nothing is left of that particle; for one that lasts, from its end.</summary>
    public float Span => (Lasts ? 0 : Life.Largest) + Tail;

    /// <summary>The most seconds for which this line shows something after what bore it has ended.</summary>
    public float Aftermath => (AtEnd ? LastBirth : 0) + Span;

    /// <summary>Its particles pass behind the figure on the far half of their flat circle.</summary>
    public bool Circles => Kind == ParticleKind.Stamp && Tilt is > 0 and < 1;

    /// <summary>A ring on the ground, whose far half lies behind the figure and whose near half before it.</summary>
    public bool Encloses => Kind == ParticleKind.Ring && LiesFlat && !LiesUnder;

    public IEnumerable<Emitter> WithDescendants => Children.SelectMany(child => child.WithDescendants).Prepend(this);
}
