/*
 * Compares what each method's compiled instructions refer to with the folders that the
 * documentation's table allows. The constructor reads the embedded debug information to learn from
 * which source file and line the code comes, and derives the folders of each type from that. Uses
 * then walks the instructions through Members, splits a reference into its types with TypesOf and
 * finds their folders with HomesOf. The test parses the table and reports the uses that no row
 * permits. The maps are filled once per instance and only read afterwards.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Lampshore.ContentCompiler;

namespace Lampshore.Tests.Core;

/// <summary>
/// Holds the game to the table of its folders in docs/architecture.md. It reads the compiled code, where constants and types without
/// code have left no trace, so these may be used from anywhere.
/// </summary>
public sealed partial class FolderTests
{
    /// <summary>
    /// Keyed by the numeric value, so that Members can look up an instruction from its raw bytes.
    /// </summary>
    static readonly Dictionary<short, OpCode> opCodes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    readonly Assembly game = typeof(GameManager).Assembly;

    /// <summary>The methods of the game that somebody has written, by token, and where each of their instructions comes from.</summary>
    readonly Dictionary<int, Place[]> methods;

    /// <summary>The folders of each type; a partial one may have several.</summary>
    readonly ILookup<Type, string> folders;

    public FolderTests()
    {
        using var file = new PEReader(File.OpenRead(game.Location));
        // The game must be built with its debug information embedded; without it First throws and
        // the test cannot run.
        var embedded = file.ReadDebugDirectory().First(entry => entry.Type == DebugDirectoryEntryType.EmbeddedPortablePdb);
        using var debug = file.ReadEmbeddedPortablePdbDebugDirectoryData(embedded);
        var lines = debug.GetMetadataReader();
        methods = file.GetMetadataReader().MethodDefinitions.ToDictionary(method => MetadataTokens.GetToken(method), PlacesOf);
        // Methods without a visible line are dropped, abstract ones among them. Members relies on
        // this, since it takes for granted that a method has a body. A Dictionary allows Remove
        // while its keys are being enumerated.
        foreach (int generated in methods.Keys.Where(token => methods[token].Length == 0)) methods.Remove(generated);

        folders = methods.SelectMany(method => FoldersOf(method.Value), (method, folder) => (Type: TypeOf(method.Key), Folder: folder))
            .Distinct().ToLookup(entry => entry.Type, entry => entry.Folder);

        // The points come in the order of their offsets, which Uses needs to find the last one at
        // or before an instruction.
        Place[] PlacesOf(MethodDefinitionHandle method) =>
        [
            .. from point in lines.GetMethodDebugInformation(method).GetSequencePoints()
               where !point.IsHidden
               select new Place(point.Offset, lines.GetString(lines.GetDocument(point.Document).Name), point.StartLine),
        ];
    }

    [Fact]
    public void Every_folder_uses_only_what_the_table_grants_it()
    {
        string table = File.ReadAllText(Path.Join(Build.FindRepository(), "docs/architecture.md"));
        var rows = TableRow().Matches(table)
            .Select(row => (Of: Names(row.Groups[1]), Others: Names(row.Groups[3]), All: row.Groups[2].Success));
        var grants = rows.SelectMany(row => row.Of, (row, folder) => (folder, row)).ToDictionary(entry => entry.folder, entry => entry.row);
        // With too few rows found, nearly every use would look like a fault and hide the real
        // cause.
        Assert.True(grants.Count > 10, "The table is not where this test looks for it");

        bool MayUse(string folder, string other)
        {
            // The longest matching name wins, so a row for a subfolder overrides that of its
            // parent. A folder without a row may use nothing.
            string? own = grants.Keys.Where(name => IsWithin(folder, name)).MaxBy(name => name.Length);
            if (own == null) return false;
            var (of, others, all) = grants[own];
            // Names in the last cell are grants, but exceptions once the cell starts with "all".
            // With "all" and `Ui` listed, a use of Ui gives true != true and is refused, while one
            // of another folder gives false != true and passes. A row's own folders may use one
            // another in either case.
            return of.Any(name => IsWithin(other, name)) || others.Any(name => IsWithin(other, name)) != all;
        }

        // A type spread over several folders is a fault only if none of them is granted.
        string[] faults =
        [
            .. Uses().Where(use => use.Folders.All(other => !MayUse(use.Folder, other)))
                .Select(use => $"{use.Folder}/{use.Line} uses {use.Member} of {use.Folders[0]}").Distinct(),
        ];
        Assert.True(faults.Length == 0, string.Join('\n', faults));

        // The slash that IsWithin adds to both sides keeps a folder such as Uikit from counting as
        // part of Ui.
        static string[] Names(Group cell) => [.. Name().Matches(cell.Value).Select(name => name.Groups[1].Value)];
        static bool IsWithin(string folder, string name) => $"{folder}/".StartsWith($"{name}/");
    }

    /// <summary>All that the game's code uses of the game and of the engine's UI, each with the folders in which that lies.</summary>
    IEnumerable<(string Folder, string Line, string Member, string[] Folders)> Uses() =>
        from method in methods
        from use in Members(Resolve(method.Key))
        let place = method.Value.LastOrDefault(place => place.Offset <= use.Offset, method.Value[0])
        where place.Folder != ""
        from type in TypesOf(use.Member)
        let homes = HomesOf(use.Member, type)
        where homes.Length > 0
        let member = use.Member is Type ? type.Name : $"{type.Name}.{use.Member.Name}"
        select (place.Folder, $"{Path.GetFileName(place.File)}:{place.Line}", member, homes);

    string[] HomesOf(MemberInfo member, Type type)
    {
        if (type.Namespace == "Lampshore.Engine.Ui") return ["Ui"];
        if (type.Assembly != game) return [];
        bool isItsMethod = member is MethodBase && Outermost(member.DeclaringType!) == type;
        // A method counts by the files it is written in, which for a partial type may be fewer
        // than the type's. Without lines of its own it falls back to the type's folders; a type
        // without any code yields none, and Uses drops it.
        var homes = isItsMethod && methods.TryGetValue(member.MetadataToken, out var places) ? FoldersOf(places) : folders[type];
        return [.. homes.Where(folder => folder != "")];
    }

    /// <summary>The type that a member belongs to, and those that a generic one is made for.</summary>
    static IEnumerable<Type> TypesOf(MemberInfo member)
    {
        var type = member as Type ?? member.DeclaringType!;
        var made = type.GetGenericArguments().Concat((member as MethodInfo)?.GetGenericArguments() ?? []);
        // An array or reference counts as its element type and a nested type as its outermost one,
        // because folders is keyed by outermost types.
        return made.Append(type).Select(one => one.HasElementType ? one.GetElementType()! : one)
            .Where(one => !one.IsGenericParameter).Select(Outermost);
    }

    /// <summary>What the body of a method names, and where.</summary>
    IEnumerable<(int Offset, MemberInfo Member)> Members(MethodBase method)
    {
        byte[] body = method.GetMethodBody()!.GetILAsByteArray()!;
        // Tokens inside generic code resolve only with the type arguments of their surroundings. A
        // constructor would throw if asked for its own, hence the test for a generic method.
        Type[] ofType = method.DeclaringType!.GetGenericArguments(), ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : [];
        for (int at = 0; at < body.Length;)
        {
            int start = at;
            // A first byte of 0xFE announces a two-byte code: FE 01 becomes 0xFE01. The inner
            // increment leaves the position on the second byte, and the one below moves on to the
            // operand.
            var opCode = opCodes[body[at] == 0xFE ? (short)(0xFE00 | body[++at]) : body[at]];
            at++;
            if (opCode.OperandType
                is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType)
                yield return (start, game.ManifestModule.ResolveMember(BitConverter.ToInt32(body, at), ofType, ofMethod)!);
            // Each width must be exact, or the loop would take operand bytes for instructions. A
            // switch holds a count and that many targets, so three targets take 4 + 4 * 3 = 16
            // bytes.
            at += opCode.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
    }

    MethodBase Resolve(int token) => game.ManifestModule.ResolveMethod(token)!;

    Type TypeOf(int token) => Outermost(Resolve(token).DeclaringType!);

    /// <summary>A constructor may set fields of several files.</summary>
    static IEnumerable<string> FoldersOf(Place[] places) => places.Select(place => place.Folder).Distinct();

    static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    /// <summary>
    /// Matches only rows whose first cell starts with a capitalized name in backticks, which passes
    /// over the heading and the ruler. The groups are the row's folders, the word "all" and the
    /// names after it.
    /// </summary>
    [GeneratedRegex(@"^\| (`[A-Z].*?) \|.*\| (all\b)?(.*) \|$", RegexOptions.Multiline)]
    private static partial Regex TableRow();

    [GeneratedRegex("`(.*?)`")]
    private static partial Regex Name();

    /// <summary>
    /// Takes paths with forward slashes: a file at src/Game/Ui/Panel.cs lies in the folder Ui.
    /// </summary>
    readonly record struct Place(int Offset, string File, int Line)
    {
        /// <summary>Below src/Game; empty for a file that lies elsewhere or directly there.</summary>
        public string Folder => File.Split("src/Game/") is [_, var path] ? Path.GetDirectoryName(path)! : "";
    }
}
