namespace Lampshore.Game;

/// <summary>What a host calls once the engine runs.</summary>
public static class Startup
{
    public static void Run()
    {
        new SceneObject("GameManager").Add<GameManager>();
    }
}
