namespace Lampshore.Engine;

/// <summary>The axes of all pads together, from -1 to 1; right is positive.</summary>
public enum Axis
{
    /// <summary>The stick, raw.</summary>
    Axis1,

    /// <summary>The stick, raw; <b>up</b> is positive.</summary>
    Axis2,

    /// <summary>The direction pad, smoothed.</summary>
    Axis5,

    /// <summary>The direction pad, smoothed; <b>down</b> is positive.</summary>
    Axis6,
}
