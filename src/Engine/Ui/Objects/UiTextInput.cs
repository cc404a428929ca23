using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A line that the player types into. While it has the keyboard the remote's keys rest; OK and Back give it up.</summary>
public sealed class UiTextInput : UiText, ITextTarget
{
    const float CaretWidth = 3;
    const string Hidden = "●", PromptOpacity = "/60", CaretPaint = "gold";

    readonly Stillness caretStillness = new();
    Patch? words;
    string composing = "";

    /// <summary>Counted in whole characters from the start.</summary>
    int caret;

    public UiTextInput() => HasTags = false;

    public event Action? FocusGained, FocusLost;

    /// <summary>The player has changed the text.</summary>
    public event Action? Changed;

    /// <summary>The player has ended the entry with OK; comes after <see cref="FocusLost"/>.</summary>
    public event Action? Submitted;

    /// <summary>A real key has ended the listening; comes before that key acts.</summary>
    public event Action? TypingBegan;

    public override string Text
    {
        get => base.Text;
        set
        {
            base.Text = value;
            caret = Characters().Count;
        }
    }

    /// <summary>Shown, paler, while it is empty.</summary>
    public string Prompt { get; set => Reshape(ref field, value); } = "";

    public int MaxLength { get; set; } = 200;

    public bool IsPassword { get; set => Reshape(ref field, value); }

    public bool HasFocus => Input.TextTarget == this;

    public bool OnlyListens { get; private set; }

    SKRect ITextTarget.Area => RootBounds;

    internal override bool TakesPointer => true;

    private protected override bool IsStatic => false;

    private protected override bool BreaksLines => false;

    private protected override string ShownText
    {
        get
        {
            if (ShowsPrompt) return Prompt;
            var all = Characters().ConvertAll(character => IsPassword ? Hidden : character);
            all.Insert(caret, composing);
            return string.Concat(all);
        }
    }

    private protected override TextStyle ShownStyle => ShowsPrompt ? Style with { Paint = Style.Paint + PromptOpacity } : Style;

    bool ShowsPrompt => Text == "" && composing == "";

    float CaretX => Layout.Indent(MeasuredSize.X) + (ShowsPrompt ? 0 : Layout.Advance(caret + composing.EnumerateRunes().Count()));

    /// <summary>How far a long line is moved to the left, so that the caret stays in the box.</summary>
    float Overflow => HasFocus ? Math.Max(CaretX + CaretWidth - MeasuredSize.X, 0) : 0;

    public void Focus()
    {
        OnlyListens = false;
        if (HasFocus || !ActiveInHierarchy || IsStandIn) return;
        (Input.TextTarget as UiTextInput)?.ReleaseFocus();
        Input.TextTarget = this;
        GetOrAdd<FocusWatch>();
        Guard.Run(FocusGained);
    }

    /// <summary>Takes the keyboard, but leaves the remote's keys to the game until somebody types.</summary>
    public void Listen()
    {
        Focus();
        OnlyListens = true;
        caret = Characters().Count;
    }

    public void ReleaseFocus()
    {
        if (!HasFocus) return;
        Input.TextTarget = null;
        Reshape(ref composing, "");
        Guard.Run(FocusLost);
    }

    /// <summary>Ends the entry as OK does.</summary>
    public void Submit()
    {
        ReleaseFocus();
        Guard.Run(Submitted);
    }

    /// <summary>Takes away the character before the caret.</summary>
    public void Erase()
    {
        if (caret > 0) Replace(caret - 1, 1, []);
    }

    /// <summary>Writes at the caret as much of it as there is room for.</summary>
    public void Write(string text)
    {
        int room = Math.Max(MaxLength - Characters().Count, 0);
        Replace(caret, 0, [.. text.EnumerateRunes().Where(rune => !Rune.IsControl(rune)).Take(room).Select(rune => rune.ToString())]);
    }

    void ITextTarget.Compose(string text)
    {
        if (text != "") BeginTyping();
        Reshape(ref composing, text);
    }

    void ITextTarget.Insert(string text)
    {
        BeginTyping();
        Reshape(ref composing, "");
        Write(text);
    }

    void ITextTarget.Edit(Key key)
    {
        BeginTyping();
        if (composing != "") return; // these keys are the input method's
        int length = Characters().Count;
        switch (key)
        {
            case Key.Backspace: Erase(); break;
            case Key.Delete when caret < length: Replace(caret, 1, []); break;
            case Key.Left or Key.Right: caret = Math.Clamp(caret + (key == Key.Left ? -1 : 1), 0, length); break;
            case Key.Home or Key.End: caret = key == Key.Home ? 0 : length; break;
            case Key.Escape or Key.Joystick1 or Key.MouseBack or Key.Up or Key.Down or Key.Tab: ReleaseFocus(); break;
            case Key.Return or Key.KeypadEnter or Key.RemoteCenter or Key.Joystick0: Submit(); break;
        }
    }

    internal override bool Drag(Vector2 local)
    {
        Focus();
        return true;
    }

    protected override void OnDeactivated()
    {
        if (HasFocus)
        {
            Input.TextTarget = null;
            composing = "";
        }
    }

    /// <summary>Its words slide within its looks, so they have an image of their own.</summary>
    private protected override Artwork? Content(string tint)
    {
        words = base.Content(tint) is { } art ? new(art) : null;
        return null;
    }

    private protected override void DrawMoving(DrawList list, in DrawState state, string tint)
    {
        if (words != null) list.Add(words, state.Within(SKRect.Inflate(Box, 0, Style.Size)).MovedBy(-Overflow, 0));
        if (!HasFocus) return;
        var line = SKRect.Create(CaretX - Overflow, (MeasuredSize.Y - Style.Size) / 2, CaretWidth, Style.Size);
        list.Add(new PlainDrawable(line, Ink.Of(CaretPaint).First), line, state, caretStillness);
    }

    void BeginTyping()
    {
        if (!OnlyListens) return;
        OnlyListens = false;
        Guard.Run(TypingBegan);
    }

    List<string> Characters() => [.. Text.EnumerateRunes().Select(rune => rune.ToString())];

    void Replace(int start, int count, List<string> inserted)
    {
        if (count == 0 && inserted.Count == 0) return;
        var all = Characters();
        Text = string.Concat([.. all[..start], .. inserted, .. all[(start + count)..]]);
        caret = start + inserted.Count;
        Guard.Run(Changed);
    }

    /// <summary>A field that was hidden must not go on swallowing the remote's keys.</summary>
    sealed class FocusWatch : Component
    {
        protected override void Update()
        {
            if (Owner is UiTextInput { HasFocus: true, ActiveInScene: false } input) input.ReleaseFocus();
        }
    }
}
