namespace Lampshore.Game;

/// <summary>
/// Letters and digits for a player who has only a remote, a pad or a pointer. It writes into a field that goes on listening, so the
/// first key of a real keyboard puts it away and is not lost.
/// </summary>
public sealed class ScreenKeyboard() : ScreenPanel<ScreenKeyboard>("Lib", "ScreenKeyboard")
{
    const string Signs = "1234567890abcdefghijklmnopqrstuvwxyz-_.";
    const int Columns = 10, FirstLetterRow = 1;

    UiTextInput field;
    UiList keys;
    UiComponent shift;
    bool givesWayToTyping;

    /// <summary>At first it does, as gift codes are printed.</summary>
    bool writesCapitals = true;

    public static void Open(UiTextInput field)
    {
        if (Current != null) return;
        var keyboard = GetInstance();
        keyboard.field = field;
        keyboard.Show(true);
        field.Listen(); // after showing, which takes the focus from the field's box
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        keys = gcom.List("keys");
        shift = Bind("shift", ChangeCase);
        keys.ItemCount = Signs.Length;
        ShowKeys();
        LayOutFocus();
        field.Changed += ShowLine;
        field.TypingBegan += GiveWay;
        ShowLine();
    }

    public override void Dispose()
    {
        field?.Changed -= ShowLine;
        field?.TypingBegan -= GiveWay;
        base.Dispose();
    }

    protected override void Closed()
    {
        if (!field.Exists()) return;
        if (givesWayToTyping) field.Focus();
        else field.Submit();
    }

    void LayOutFocus()
    {
        var clear = Bind("clear", Clear);
        var erase = Bind("erase", field.Erase);
        var done = Bind("done", Close);
        UiObject[] cells =
        [
            .. Enumerable.Range(0, Signs.Length).Select(index => keys[index]), Bind("space", () => field.Write(" ")),
            shift, shift, clear, clear, erase, erase, erase, done, done, done,
        ];
        control = ControlUITVG.On(gcom).Fill(Columns, cells, startY: FirstLetterRow);
        control.backBtn = done;
        foreach (var button in control.buttons) button.canEndToEnd = true;
    }

    void ShowKeys()
    {
        string signs = writesCapitals ? Signs.ToUpperInvariant() : Signs;
        for (int i = 0; i < signs.Length; i++)
        {
            string sign = $"{signs[i]}";
            keys[i].Title = sign;
            keys[i].SetClick(() => field.Write(sign));
        }
        shift.Title = writesCapitals ? "小写" : "大写";
    }

    void ShowLine()
    {
        bool isEmpty = field.Text == "";
        GetController("line").Page = isEmpty ? "empty" : "written";
        gcom.Text("written").Text = field.Text;
        gcom.Text("prompt").Text = field.Prompt;
        gcom.Text("count").Text = $"{field.Text.EnumerateRunes().Count()}/{field.MaxLength}";
    }

    void ChangeCase()
    {
        writesCapitals = !writesCapitals;
        ShowKeys();
    }

    void Clear()
    {
        field.Text = "";
        ShowLine();
    }

    void GiveWay()
    {
        givesWayToTyping = true;
        CloseAtOnce();
    }
}
