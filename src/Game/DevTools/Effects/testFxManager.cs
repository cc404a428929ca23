namespace Lampshore.Game;

/// <summary>Gives all units of the effects scene, its object's children, the same look.</summary>
public sealed class testFxManager : Component
{
    /// <summary>Those whose setup has failed are left out.</summary>
    public List<testFxPosition> testlist { get; private set; } = [];

    public void AddBuff(BuffType type) => testlist.ForEach(unit => unit.CheckBuffType(type));

    public void PlayAnim(string name) => testlist.ForEach(unit => unit.PlayIfKnown(name));

    protected override void OnCreated()
    {
        var units = Owner.Children.Select(child => child.Get<testFxPosition>()).OfType<testFxPosition>();
        testlist = [.. units.Where(unit => unit.skeleton.Exists())];
    }

    /// <summary>A way to try the platform's login without the title screen.</summary>
    protected override void Update()
    {
        if (Input.Pressed(Key.Down)) Tavik.Instance.LoginByPhone(_ => { });
    }
}
