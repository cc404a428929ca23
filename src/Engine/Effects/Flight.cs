namespace Lampshore.Engine.Effects;

public enum FlightKind { Bow, Stone, Line, BigBall, Straight, Time, Ball, TimeShoot, Reflect }

/// <summary>How a projectile flies and what it leaves. The effect only carries this; whoever moves it reads it.</summary>
public sealed record Flight(FlightKind Kind)
{
    /// <summary>Seconds of an arc, or until a timed hit.</summary>
    public float Time { get; private init; } = 3;

    /// <summary>Scene units a fixed step.</summary>
    public float Speed { get; private init; } = .15f;

    /// <summary>Degrees a second; at 0 it points along its way.</summary>
    public float Spin { get; private init; }

    /// <summary>The effect where it hits; empty for none.</summary>
    public string Hit { get; private init; } = "";

    /// <summary>The sound of the hit; empty for none.</summary>
    public string Sound { get; private init; } = "";

    /// <summary>The most units that it hits besides its target; 0 for no limit.</summary>
    public int Limit { get; private init; }

    /// <summary>Does a hit on one unit reach its neighbours too?</summary>
    public bool Splashes { get; private init; }

    public int SplashPercent { get; private init; } = 100;
    public float SplashSeconds { get; private init; }

    internal static Flight Read(DataLine line)
    {
        if (!Enum.TryParse(line.Word(0), ignoreCase: true, out FlightKind kind)) throw line.Error($"no flight '{line.Word(0)}'");
        var flight = new Flight(kind);
        for (var words = new WordReader(line, start: 1); words.Next() is { } word;)
        {
            flight = word switch
            {
                "time" => flight with { Time = words.Positive() },
                "speed" => flight with { Speed = words.Positive() },
                "spin" => flight with { Spin = words.Number() },
                "hit" => flight with { Hit = words.Text() },
                "sound" => flight with { Sound = words.Text() },
                "limit" => flight with { Limit = (int)words.Positive() },
                "splash" => flight with { Splashes = true, SplashPercent = (int)words.Number(), SplashSeconds = words.Number() },
                _ => throw words.Unknown(),
            };
        }
        return flight;
    }
}
