namespace Lampshore.Game;

public partial class GameManager
{
    /// <summary>Goes on with the lesson that the save stands at.</summary>
    /// <returns>Whether it has started something.</returns>
    public bool CheckGuide() => false;
}
