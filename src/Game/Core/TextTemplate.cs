using System.Text;

namespace Lampshore.Game;

/// <summary>Sentences with named gaps, such as "攻击力增加{value}{%}".</summary>
static class TextTemplate
{
    /// <param name="fill">Asked only for the gaps that the template has. None leaves a gap empty.</param>
    public static string Fill(string template, Func<string, string?> fill)
    {
        string[] pieces = template.Split('{', '}');
        var text = new StringBuilder();
        for (int i = 0; i < pieces.Length; i++) text.Append(i % 2 == 0 ? pieces[i] : fill(pieces[i]));
        return text.ToString();
    }
}
