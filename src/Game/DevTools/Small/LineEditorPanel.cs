namespace Lampshore.Game;

/// <summary>The beginning of an editor for round maps that branch: it adds columns of nodes, and stores nothing.</summary>
public sealed class LineEditorPanel() : TestScreen<LineEditorPanel>("lineEditor")
{
    public readonly List<LineEditorColum> columlist = [];
    public UiList list;

    public static LineEditorPanel Instance() => GetInstance();

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        list = gcom.List("n10");
        list.ResizeToFit();
        SetFocusRow(Bind("a", addcolum));
        BindClose();
    }

    public void addcolum()
    {
        var column = new LineEditorColum();
        column.Init(list.AddItem());
        columlist.Add(column);
        list.ResizeToFit();
    }
}

public sealed class LineEditorColum : GPanelBase
{
    public readonly List<LineEditorItem> itemlist = [];
    public UiList list;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        list = gcom.List("n3");
        var item = new LineEditorItem();
        item.Init(list.AddItem());
        itemlist.Add(item);
    }
}

public sealed class LineEditorItem : GPanelBase;

/// <summary>The lines that leave one node of such a map.</summary>
public sealed class LineInfo
{
    public List<int> lines = [];
}
