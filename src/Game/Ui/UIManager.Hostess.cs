using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

// The one hostess that screens borrow. She is made when she is first asked for.
public sealed partial class UIManager
{
    /// <summary>The scale at which screens show her, which is her height in pixels.</summary>
    public static readonly Vector3 HostessScale = new(650, 650, 540);

    const int HiddenIdle = 1;
    static readonly Vector3 OffScreen = new(3000, 3000, 0);

    UiGraph? hostessGraph;

    /// <summary>Holds her and her bubbles; her feet are at its origin. It is made anew if it went down with a screen.</summary>
    public UiComponent com => (UiComponent)HostessGraph.Parent!;

    public UiGraph HostessGraph
    {
        get
        {
            if (!hostessGraph.Exists()) MakeHostess();
            return hostessGraph;
        }
    }

    public SceneObject HostessModel => HostessGraph.Hosted!;
    public HostessModelController ModelController => HostessModel.Get<HostessModelController>()!;

    public void HostessShow(Vector3 pos, Vector3 scale)
    {
        com.XY = pos.AsVector2();
        com.Visible = true;
        HostessModel.LocalScale = scale;
    }

    /// <summary>Stands her on the lower right corner of a placeholder, right in front of the screen, which lies on the UI root.</summary>
    public void HostessShow(UiComponent screen, UiObject placeholder)
    {
        placeholder.Visible = false;
        com.SortingOrder = screen.SortingOrder;
        com.MoveInFrontOf(screen);
        HostessShow(new Vector3(placeholder.ToRoot(placeholder.Size), 0), HostessScale);
    }

    public void HostessHide()
    {
        if (!hostessGraph.Exists()) return;
        com.XY = OffScreen.AsVector2();
        com.Visible = false;
        ModelController.DisposeSpeak();
        HostessIdle(HiddenIdle);
    }

    public void HostessIdle(int index) => ModelController.SetIdleMotion(index);

    /// <summary>She says a line of that kind in the next frame, and another in every turn of her cycle.</summary>
    /// <param name="pos">Of the bubble, from her feet.</param>
    public void HostessSpeak(SpeakType type, Vector3 pos)
    {
        var hostess = ModelController;
        hostess.changeTime = HostessModelController.CycleSeconds;
        hostess.SpeakPos = pos;
        hostess.speakType = type;
    }

    [MemberNotNull(nameof(hostessGraph))]
    void MakeHostess()
    {
        hostessGraph = UiRoot.Open("Lib", "Hostess").Graph("model");
        var model = GameManager.Init2DModel(GameManager.HostessModel);
        model.GetOrAdd<HostessModelController>();
        hostessGraph.Host(model);
        HostessHide();
    }
}
