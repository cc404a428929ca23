namespace Lampshore.Game;

public abstract class GuideBase : GPanelBase
{
    /// <summary>It is not running.</summary>
    public bool guideOver = true;

    public int pageindex;

    /// <summary>What its caller goes on with.</summary>
    public Action act;

    public override void Show(bool show)
    {
        if (!show) return;
        Unbuilt.Reached(this);
        Guard.Run(act);
    }
}
