namespace Lampshore.Engine.Ui;

// Where its lines break.
sealed partial class TextLayout
{
    const int FewestInLast = 4;

    const string NeverFirst = "，。、！？：；）》」』】”’…·%,.!?:;)", NeverLast = "（《「『【“‘·(";

    /// <summary>Pauses, and characters that mostly close a phrase, belong to the word before them, or begin a word.</summary>
    const string Pauses = "，。、！？：；…,.!?:;", PhraseEnds = "的了着过们吧呢吗啊", WordEnds = PhraseEnds + "力值时",
        WordBegins = "把被让和或每我你这那";

    /// <summary>What breaks cost: a forced one more than any number of lines, and a line more than whatever reads badly.</summary>
    const double Forced = 1e9, PerLine = 1e4, Torn = 3, InWord = 1.5, Anywhere = 1, Between = .5, LostLine = 4, EmptyLine = 3;

    /// <summary>
    /// In as few lines as it takes, broken where that reads best. Of all ways to begin a line at a character, only the best is gone on
    /// with.
    /// </summary>
    static List<List<Cell>> Break(List<Cell> paragraph, float widest)
    {
        if (paragraph.Sum(cell => cell.Width) <= widest + .5f) return [paragraph];

        int count = paragraph.Count;
        double[] breakCosts = BreakCosts(paragraph), costs = new double[count + 1];
        int[] lineStarts = new int[count + 1];
        costs.AsSpan(1).Fill(double.PositiveInfinity);
        for (int start = 0; start < count; start++)
        {
            if (double.IsInfinity(costs[start])) continue;
            float width = 0;
            for (int end = start + 1; end <= count; end++)
            {
                width += paragraph[end - 1].Width;
                if (width > widest + .5f && end > start + 1) break;

                bool isLast = end == count;
                double room = Math.Max(widest - width, 0) / Math.Max(widest, 1);
                double cost = costs[start] + PerLine
                    + (isLast ? IsLost(paragraph, start) ? LostLine : 0 : breakCosts[end] + EmptyLine * room * room);
                int next = !isLast && paragraph[end].Character == ' ' ? end + 1 : end;
                if (cost < costs[next]) (costs[next], lineStarts[next]) = (cost, start);
            }
        }

        List<List<Cell>> lines = [];
        for (int end = count; end > 0; end = lineStarts[end])
            lines.Add(paragraph[lineStarts[end]..(paragraph[end - 1].Character == ' ' ? end - 1 : end)]);
        lines.Reverse();
        return lines;
    }

    /// <summary>A last line of a character or two looks lost; a number may well stand alone.</summary>
    static bool IsLost(List<Cell> paragraph, int start) => paragraph.Count - start < FewestInLast
        && paragraph.FindIndex(start, cell => !IsSeparate(cell.Character) && !char.IsPunctuation((char)cell.Character)) < 0;

    /// <summary>What it costs to break the line before each character.</summary>
    static double[] BreakCosts(List<Cell> paragraph)
    {
        double[] costs = new double[paragraph.Count];
        int sincePause = 0;
        for (int i = 1; i < costs.Length; i++)
        {
            char before = At(i - 1), after = At(i);
            sincePause = IsInWord(before) ? sincePause + 1 : 0;
            costs[i] =
                !MayBreak(before, after) ? Forced
                : Pauses.Contains(before) ? 0
                : char.IsDigit(before) || IsNumber(after) || IsInWord(after) && IsNumber(At(i + 1)) ? Torn
                : WordEnds.Contains(after) ? InWord
                : !IsInWord(before) || !IsInWord(after) || WordBegins.Contains(after) ? Between
                : IsNumber(At(i + 2)) && !WordEnds.Contains(At(i + 1)) ? Between
                : sincePause % 2 == 0 ? Anywhere : InWord; // most words have two characters
        }
        return costs;

        char At(int index) => index < paragraph.Count ? (char)Math.Min(paragraph[index].Character, 0xFFFD) : ' ';
    }

    static bool IsNumber(char character) => character is '+' or '-' || character < FirstIdeograph && char.IsLetterOrDigit(character);

    static bool IsInWord(char character) =>
        character >= FirstIdeograph && !char.IsPunctuation(character) && !PhraseEnds.Contains(character);

    /// <summary>Latin words and numbers stay whole, and punctuation stays with what it belongs to.</summary>
    static bool MayBreak(char before, char after) =>
        !NeverFirst.Contains(after) && !NeverLast.Contains(before) && (IsSeparate(before) || IsSeparate(after));

    static bool IsSeparate(int character) => character is ' ' or >= FirstIdeograph;
}
