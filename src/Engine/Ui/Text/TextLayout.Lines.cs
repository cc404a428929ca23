namespace Lampshore.Engine.Ui;

// Where its lines break.
sealed partial class TextLayout
{
    const int FewestInLast = 4;

    /// <summary>No line that can be read has so many characters, but what players write may have no width.</summary>
    const int MostInLine = 500;

    const string NeverFirst = "，。、！？：；）》」』】”’…·%,.!?:;)", NeverLast = "（《「『【“‘·(", Pauses = "，。、！？：；…,.!?:;";

    /// <summary>Words of one character that belong to what stands before them, that belong to what follows, and that count it.</summary>
    const string LeanBack = "的地得了着过们吧呢吗啊时里上下中内后",
        LeanForward = "把被让和或与且对在从向使为给比按可会能要有是不没别很都也就还又才最再其",
        Counts = "一两三四五六七八九十几每这那";

    /// <summary>What breaks cost: a forced one more than any number of lines, and a line more than whatever reads badly.</summary>
    const double Forced = 1e9, PerLine = 1e4, Torn = 20, Leaning = 3, BetweenWords = 1, BetweenPhrases = .5, LostLine = 4, EmptyLine = 3;

    /// <summary>What a line costs that there is room for: less than a torn word.</summary>
    const double PerSpareLine = 15;

    /// <summary>
    /// In as few lines as it takes, broken where that reads best. Of all ways to begin a line at a character, only the best is gone on
    /// with.
    /// </summary>
    List<List<Cell>> Break(List<Cell> paragraph, float widest)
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
            for (int end = start + 1; end <= Math.Min(count, start + MostInLine); end++)
            {
                width += paragraph[end - 1].Width;
                if (width > widest + .5f && end > start + 1) break;

                bool isLast = end == count;
                double room = Math.Max(widest - width, 0) / Math.Max(widest, 1);
                double cost = costs[start] + perLine
                    + (isLast ? IsLost(paragraph, start) ? LostLine : 0 : breakCosts[end] + EmptyLine * room * room);
                int next = !isLast && paragraph[end].Character == ' ' ? end + 1 : end;
                if (cost < costs[next]) (costs[next], lineStarts[next]) = (cost, start);
            }
        }

        List<List<Cell>> lines = [];
        for (int end = count; end > 0; end = lineStarts[end])
        {
            int lineEnd = paragraph[end - 1].Character == ' ' ? end - 1 : end;
            lines.Add(paragraph[lineStarts[end]..lineEnd]);
            if (end < count && breakCosts[lineEnd] >= Torn) TornWords++;
        }
        lines.Reverse();
        return lines;
    }

    /// <summary>A last line of a character or two looks lost; a number may well stand alone.</summary>
    static bool IsLost(List<Cell> paragraph, int start) => paragraph.Count - start < FewestInLast
        && paragraph.FindIndex(start, cell => !IsSeparate(cell.Character) && !char.IsPunctuation((char)cell.Character)) < 0;

    /// <summary>What it costs to break the line before each character.</summary>
    static double[] BreakCosts(List<Cell> paragraph)
    {
        char[] text = new char[paragraph.Count];
        for (int i = 0; i < text.Length; i++) text[i] = (char)Math.Min(paragraph[i].Character, 0xFFFD);
        bool[] tears = WordList.Known.FindTears(text);
        double[] costs = new double[text.Length];
        for (int i = 1; i < costs.Length; i++)
        {
            char before = text[i - 1], after = text[i];
            costs[i] =
                !MayBreak(before, after) ? Forced
                : Pauses.Contains(before) ? 0
                : tears[i] || char.IsDigit(before) || IsOneOf(Counts, i - 1) || IsLastOfPhrase(i) ? Torn
                : IsNumber(after) || IsOneOf(LeanBack, i) || IsOneOf(LeanForward, i - 1) ? Leaning
                : NeverLast.Contains(after) || IsOneOf(LeanBack, i - 1) || IsOneOf(LeanForward, i) || IsOneOf(Counts, i) ? BetweenPhrases
                : BetweenWords;
        }
        return costs;

        bool IsLastOfPhrase(int index) => index + 1 < text.Length && Pauses.Contains(text[index + 1]);

        bool IsOneOf(string words, int index) =>
            words.Contains(text[index]) && !tears[index] && (index + 1 == text.Length || !tears[index + 1]);
    }

    static bool IsNumber(char character) => character is '+' or '-' || character < FirstIdeograph && char.IsLetterOrDigit(character);

    /// <summary>Latin words and numbers stay whole, and punctuation stays with what it belongs to.</summary>
    static bool MayBreak(char before, char after) =>
        !NeverFirst.Contains(after) && !NeverLast.Contains(before) && (IsSeparate(before) || IsSeparate(after));

    static bool IsSeparate(int character) => character is ' ' or >= FirstIdeograph;
}
