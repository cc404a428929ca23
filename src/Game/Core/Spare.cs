namespace Lampshore.Game;

// Offered, but called by nothing at present.

public static partial class EnumDemo
{
    public static string GetName(Type t, object v) => Enum.GetName(t, v) ?? Unknown;

    public static bool HasDefined<T>(T t) where T : struct, Enum => Enum.IsDefined(t);
}

public partial class MonoComponent
{
    public Sequence RunDelayed<T>(float time, Action<T?> method, T? argument = default) => RunDelayed(time, () => method(argument));

    /// <summary>As <see cref="RunDelayed"/>, but without a delay the action runs at the end of this frame.</summary>
    public Sequence StartDelayed(float time, Action action) => time > 0 ? RunDelayed(time, action) : After(Wait.EndOfFrame, action);
}

public sealed partial class Reward
{
    public string GetDesBig()
    {
        Describe();
        return desBig;
    }

    public string GetCountStr()
    {
        Describe();
        return $"[color=#FFFFFF,#FFD500]x{count}[/color]";
    }
}

public sealed partial class RewardProcess
{
    public void SetHeroSave(HeroSave herosave) => this.herosave = new(herosave);
}

public sealed partial class Rivizide
{
    /// <inheritdoc cref="getProp"/>
    public PayProp? GetPayProp(string id) => int.TryParse(id, out int number) ? getProp(number) : null;
}
