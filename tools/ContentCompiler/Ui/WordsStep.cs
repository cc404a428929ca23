using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using JiebaNet.Segmenter;
using Lampshore.ContentCompiler.Data;
using Lampshore.Engine.Ui;

namespace Lampshore.ContentCompiler;

/// <summary>Cuts the game's texts into words for <see cref="WordList"/>. Of the dictionary only what they hold reaches the game.</summary>
sealed partial class WordsStep : Step
{
    const string Code = "tools/ContentCompiler/Ui/WordsStep.cs";

    /// <summary>A guessed word, which the dictionary lacks, is one of the game's own when so many texts have it.</summary>
    const int Recurring = 3;

    static readonly string[] texts = ["content", "src/Game"];

    /// <summary>Tables whose names are words, and words that would otherwise be cut wrongly.</summary>
    static readonly string[] named = ["Hero", "Monster", "ChessPlayerInfo", "MagicCard", "PersonalEquip", "Material", "MapScene"],
        terms = ["技能值", "伤害值", "属性值", "闪避率", "召唤者"];

    public override string Name => "words";
    public override string[] Inputs => [.. texts, Code];
    public override string[] Outputs => [WordList.File];
    public override string[] After => ["data"];

    /// <summary>Loading the dictionary takes a second, which a change of mere code need not cost.</summary>
    public override byte[] Relevant(string file, byte[] bytes) =>
        file == Code ? bytes : Encoding.UTF8.GetBytes(string.Join('\n', Chinese(Encoding.UTF8.GetString(bytes))));

    public override void Run(Build build)
    {
        var root = new ContentFolder(build.Repository);
        var phrases = texts.SelectMany(folder => root.List(folder)).SelectMany(file => Chinese(root.ReadText(file)!)).ToHashSet();
        var names = Names(build).Union(terms).ToList();

        ConfigManager.ConfigFileBaseDir =
            typeof(WordsStep).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(given => given.Key == "Dictionary").Value;
        var cutter = new JiebaSegmenter();
        names.ForEach(name => cutter.AddWord(name));
        var words = phrases.SelectMany(phrase => cutter.Cut(phrase)).CountBy(word => word)
            .Where(word => word.Value >= Recurring || WordDictionary.Instance.ContainsWord(word.Key)).Select(word => word.Key)
            .Union(names).SelectMany(Parts).Where(word => word.Length > 1).Distinct().Order(StringComparer.Ordinal);
        build.Write(WordList.File, string.Join('\n', words));
    }

    /// <summary>In code only texts are Chinese, so nothing else needs to be told from them.</summary>
    static IEnumerable<string> Chinese(string file) => ChineseCharacters().Matches(file).Select(match => match.Value);

    static List<string> Names(Build build)
    {
        using var tables = Database.Open(Path.Join(build.Output.Root, DataStep.File));
        return [.. named.SelectMany(table => tables.Query($"SELECT Name FROM {table}")).SelectMany(row => Chinese(row.Text("Name")))];
    }

    /// <summary>The dictionary also has pairs of words, such as 普通攻击, that may well be parted.</summary>
    static string[] Parts(string word) =>
        word.Length == 4 && WordDictionary.Instance.ContainsWord(word[..2]) && WordDictionary.Instance.ContainsWord(word[2..])
            ? [word[..2], word[2..]] : [word];

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}+")]
    private static partial Regex ChineseCharacters();
}
