namespace Lampshore.Engine;

/// <summary>
/// A scene object that the camera leaves out, with all below it: the UI. It draws what it hosts through
/// <see cref="SceneDrawing.DrawHosted"/>.
/// </summary>
public interface IDrawsItself;
