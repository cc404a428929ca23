namespace Lampshore.Game;

/// <summary>
/// All that the rules of a battle tell or ask its screens. This class itself is the <i>unattended</i> screen: it shows nothing and
/// keeps every promise of a callback, so that whole matches run without one. The real screen derives from it, and so may tests and
/// tools. Each of its files holds the calls of one part of the rules.
/// </summary>
public partial class BattleScreen
{
    static BattleScreen() => Runtime.Stopped += () => Current = new();

    public static BattleScreen Current { get; set; } = new();

    public FieldCamera Eye { get; } = new();
}
