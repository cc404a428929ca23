using System.Text.RegularExpressions;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Types a line into a text, a character at a time and in real time, so that it also runs while the game is paused.</summary>
public sealed partial class Typer : Component
{
    const float SecondsPerCharacter = .05f;
    const string Talking = "take", Resting = "idle";

    readonly Random sounds = new();
    UiText textField;
    UiObject? continueBtn;
    Sequence? typing;
    bool fast, hideContinue;

    /// <summary>No line is being typed.</summary>
    public bool finish { get; private set; } = true;

    /// <param name="continueBtn">Cannot be seen until the line is complete.</param>
    /// <param name="hideContinue">Off, the button is only made transparent, and can still be pressed.</param>
    public void SetComponent(UiText textField, UiObject? continueBtn = null, bool hideContinue = true)
    {
        this.textField = textField;
        this.continueBtn = continueBtn;
        this.hideContinue = hideContinue;
    }

    /// <param name="speaker">Talks meanwhile, if it can.</param>
    public void StartType(string text, Figure? speaker, Action? finishAction = null)
    {
        typing?.Stop();
        typing = StartSequence(Type(text.Replace(@"\n", "\n"), speaker, finishAction));
    }

    /// <summary>The rest of the line is silent, and comes a character a frame.</summary>
    public void ToFinish() => fast = true;

    System.Collections.IEnumerator Type(string text, Figure? speaker, Action? finishAction)
    {
        finish = fast = false;
        ShowButton(false);
        textField.Text = text;
        textField.LettersShown = 0;
        if (speaker?.HasAnimation(Talking) == true) speaker.Play(Talking, loop: true);

        foreach (Match character in Character().Matches(text))
        {
            yield return fast ? Wait.NextFrame : Wait.RealSeconds(SecondsPerCharacter);
            textField.LettersShown++;
            if (!fast && !character.Value.EndsWith(' ')) Audio.PlaySound($"ui/ui_typewriter{sounds.Next(1, 3)}");
        }

        textField.LettersShown = int.MaxValue;
        finish = true;
        ShowButton(true);
        if (speaker.Exists() && speaker.AnimationName == Talking) speaker.Play(Resting, loop: true);
        Guard.Run(finishAction);
    }

    void ShowButton(bool shown)
    {
        if (hideContinue) continueBtn?.Visible = shown;
        else continueBtn?.Alpha = shown ? 1 : 0;
    }

    /// <summary>A picture or a character, with the tags around it.</summary>
    [GeneratedRegex(@"(\[/?[a-z]+(=[^\]]*)?\])*(<[^<>]*>|\p{Cs}{2}|.)(\[/[a-z]+\])*", RegexOptions.Singleline)]
    private static partial Regex Character();
}
