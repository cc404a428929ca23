using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>A speech bubble that follows a figure of the scene, types its line and goes by itself.</summary>
public sealed class DialogLabel : GPanelBase
{
    /// <summary>From the figure's feet to the tip of the bubble, which clears a commander's hat.</summary>
    const float Lift = 270;

    const float EdgeMargin = 40;

    static readonly Wait typeInterval = Wait.Seconds(.025f), reading = Wait.Seconds(2);

    readonly Random sounds = new();
    readonly UiText words;
    SceneObject? speaker;

    public DialogLabel(UiComponent dialog)
    {
        Init(dialog);
        gcom.Visible = false;
        words = gcom.Text("title");
        mono.OnLateUpdate = Follow;
    }

    /// <summary>As far as it has been typed; empty while the bubble is hidden.</summary>
    public string Line => gcom.Visible ? words.Text[..words.LettersShown] : "";

    public void Refresh(SceneObject speaker, string name, string content, Action? onComplete = null)
    {
        this.speaker = speaker;
        gcom.Text("name").Text = name;
        words.Text = content;
        words.LettersShown = 0;
        gcom.Visible = true;
        Follow();
        gcom.Transition("pop").Play();
        mono.StopAllSequences();
        mono.StartSequence(Type(onComplete));
    }

    IEnumerator Type(Action? onComplete)
    {
        while (words.LettersShown < words.Text.Length)
        {
            yield return typeInterval;
            words.LettersShown++;
            Audio.PlaySound($"ui/ui_typewriter{sounds.Next(1, 3)}");
        }
        yield return reading;
        gcom.Visible = false;
        onComplete?.Invoke();
    }

    /// <summary>The bubble stays on the screen, and only its tail goes all the way to the speaker.</summary>
    void Follow()
    {
        if (!speaker.Exists()) return;
        var tip = Camera.Main.WorldToScreen(speaker.Position) - new Vector2(0, Lift);
        gcom.XY = new(Math.Clamp(tip.X - gcom.Width / 2, EdgeMargin, Screen.Width - EdgeMargin - gcom.Width), tip.Y - gcom.Height);
        gcom.Child("tail").X = tip.X - gcom.X;
    }
}
