namespace Lampshore.Engine;

/// <summary>How the canvas is set up for a <see cref="Renderer"/>.</summary>
public enum Orientation
{
    /// <summary>Faces the camera whatever it stands on, like a figure on the tilted board; turned only about z.</summary>
    Upright,

    /// <summary>Lies in its object's x-y plane and is seen in perspective, like a cell.</summary>
    Flat,

    /// <summary>The canvas stays in the screen's design pixels; the renderer projects by <see cref="Painter.View"/> itself.</summary>
    Screen,
}
