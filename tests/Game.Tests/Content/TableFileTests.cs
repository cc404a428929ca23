/*
 * Tests the reader of table files from the single row up to the finished database. The row and
 * formula tests work on plain text. Most of the others call Compile, which writes a schema, a Cat
 * table with one row and the given Bowl table into the user folder and completes them. Faults in
 * the content are collected in build.Errors, so a test can look at both the tables and the
 * messages.
 */
using Lampshore.ContentCompiler;
using Lampshore.ContentCompiler.Data;

namespace Lampshore.Tests.Content;

/// <summary>The format of table files, the schema and the order of rules, on two small tables.</summary>
public sealed class TableFileTests : EngineTest
{
    /// <summary>
    /// A semicolon separates alternatives, a tilde joins the ends of a range, and ".." after a
    /// separator allows a list. Guests is therefore 0 or a list such as 1-2,1-3, where the first
    /// number is a row of Cat and the second lies from 1 to 3.
    /// </summary>
    const string SchemaText = """
        forms
            gift  1,0,1~999; 4,Cat,1~999
        Cat ID
            int           ID
            text<=4       Name
        Bowl ID
            int           ID
            real          Depth
            text:Cat      Owner
            Cat-1~3,..;0  Guests
            gift/..;empty Gifts
        """;

    const string BowlHeader = "ID | Depth | Owner | Guests | Gifts\n";

    /// <summary>
    /// Set by Compile, so a test may read the errors only after calling it.
    /// </summary>
    Build build = null!;

    /// <summary>
    /// A default holds for the rows below it until it is set again, and fills empty cells too. Two
    /// ranges in one row give every pair, with the left one changing slowest. Words are counted
    /// from 1, and {0} without a dollar sign is left as text.
    /// </summary>
    [Theory]
    [InlineData("A | B\n x\\ny |  a\\|b ", "x\ny,a|b")]
    [InlineData("B = 7\nA\n1\nB = 8\n2", "1,7 2,8")]
    [InlineData("B = 7\nA | B\n1 |\n| 2", "1,7 ,2")]
    [InlineData("# A | B\nA | B\n1 | 2\n\n> B | A\n3 | 4", "1,2 4,3")]
    [InlineData("A | B\n1..2 | 5..6", "1,5 1,6 2,5 2,6")]
    [InlineData("B = {0}:${words[A]}\nwords = 甲 乙${A}\nA\n1..2", "1,{0}:甲 2,{0}:乙2")]
    public void RowsAreReadWithDefaultsRangesAndEscapes(string file, string rows) =>
        Assert.Equal(rows, string.Join(' ', new Table("t.txt", file, null).Select(row => $"{row["A"]},{row["B"]}")));

    /// <summary>
    /// Halves round up here: 2.5 gives 3 and 11.5 gives 12, so 15, where rounding to even would
    /// give 14. In binary 0.1 * 3 * 10 comes out just above 3 and ceil would make it 4; the
    /// expected 2 is 3 - 1.
    /// </summary>
    [Theory]
    [InlineData("2 + 3 * -(1 - 5)", "14")]
    [InlineData("10 - 4 - 3 + 7 % 4 / 2", "4.5")]
    [InlineData("round(2.5) + round(1.15 * 10)", "15")]
    [InlineData("round(203, 5) + round(0.56, 0.1)", "205.6")]
    [InlineData("ceil(0.1 * 3 * 10) + floor(-0.5)", "2")]
    [InlineData("max(1, min(9, 4, 6))", "4")]
    [InlineData("-0.0000001", "0")]
    public void FormulasAreFreeOfBinaryDust(string formula, string value) => Assert.Equal(value, Formula.Fill($"${{{formula}}}", _ => ""));

    /// <summary>
    /// The bar at the end of most rows supplies the empty fifth cell for Gifts; the first case
    /// lacks it and so has only four.
    /// </summary>
    [Theory]
    [InlineData("1 | 1 | 1 | 0", "4 cells for 5 columns")]
    [InlineData("1.5 | 1 | 1 | 0 |", "Bowl.ID: expected a whole number, found '1.5'")]
    [InlineData("1 | | 1 | 0 |", "Bowl.Depth: expected a number, found ''")]
    [InlineData("1 | 1 | 2 | 0 |", "Bowl.Owner: Cat has no row '2'")]
    [InlineData("1 | 1 | 1 | 1-4 |", "Bowl.Guests: expected 1 to 3, found 4")]
    [InlineData("1 | 1 | 1 | 1-1, |", "Bowl.Guests: expected Cat-1~3, found ''")]
    [InlineData("1 | 1 | 1 | 0 | 1,0,5/4,9,1", "Bowl.Gifts: Cat has no row '9'")]
    [InlineData("1 | 1 | 1 | 0 | 3,0,5", "Bowl.Gifts: expected 1,0,1~999;4,Cat,1~999, found '3,0,5'")]
    [InlineData("9 | 1 | 1 | 0 |", "Bowl has a second row with ID 9")]
    [InlineData("1 | ${Depth} | 1 | 0 |", "Depth depends on itself")]
    [InlineData("1 | ${width} | 1 | 0 |", "width is missing")]
    [InlineData("1 | ${(1 + 2} | 1 | 0 |", "Depth: ')' is missing")]
    [InlineData("1 | ${Owner[2]} | 1 | 0 |", "Depth: 'Owner' has no word number 2")]
    [InlineData("3..1 | 1 | 1 | 0 |", "ID: the range 3..1 runs backwards")]
    public void AFaultyRowIsNamedByFileAndLine(string row, string problem)
    {
        Compile($"{BowlHeader}9 | 1 | 1 | 0 |\n{row}");
        Assert.Equal($"data/Bowl.txt:3: {problem}", Assert.Single(build.Errors).Message);
    }

    [Theory]
    [InlineData("AttributeAddValueType", "89", "95")]
    [InlineData("AttributeAddValueType", "1", "0")]
    [InlineData("JumpType;0", "0", "3")]
    [InlineData("BuffType", "8", "9")]
    [InlineData("Quality.Green~Orange", "4", "5")]
    public void KindsAreThoseThatTheCodeKnows(string form, string known, string unknown)
    {
        var tables = Compile("");
        // The names refer to enums in the game's code, so the allowed numbers follow that code. A
        // form may add an alternative, as ";0" does, or narrow the range, as Green~Orange does;
        // the message leaves out the alternative.
        var kinds = tables.Schema.ParseForm(form, new("schema.txt"));
        Assert.Null(kinds.Fault(known, tables));
        Assert.Equal($"{form.Split(';')[0]} has no value '{unknown}'", kinds.Fault(unknown, tables));
    }

    [Fact]
    public void MisspeltFilesAndColumnsAreNotPassedOver()
    {
        Write("Bowls.txt", "");
        // The empty default for Gifts keeps the missing column from being a fault of its own, so
        // only the misspelt Gift is reported. The column note passes without an error.
        Compile("Gifts =\nID | Depth | Owner | Guests | Gift | note\n1 | 1 | 1 | 0 | 1,0,5 | mine");
        Assert.Equal(
            ["data/Bowls.txt: the schema has no such table", "data/Bowl.txt:3: Bowl has no column 'Gift'"],
            build.Errors.Select(error => error.Message));
    }

    [Fact]
    public void TheDatabaseKeepsTheOrderOfRowsAndTheClassOfCells()
    {
        string path = Path.Join(Host.UserFolder, "test.db");
        DataStep.Write(Compile($"{BowlHeader}7 | 2 | 1 | 0 |\n3 | 0.5 | 1 | 1-2 | 4,1,5"), path);

        using var database = Database.Open(path);
        // Joins the values and their storage classes into one text per row. A whole Depth such as
        // 2 must still be stored as real, and empty Gifts as empty text, since a NULL would make
        // the whole joined text NULL.
        var rows = database.Query("SELECT ID || typeof(ID) || typeof(Depth) || typeof(Owner) || typeof(Guests) || Gifts AS Row FROM Bowl");
        Assert.Equal(["7integerrealtexttext", "3integerrealtexttext4,1,5"], rows.Select(row => row.Text("Row")));
    }

    [Fact]
    public void ARuleSeesOtherTablesCompleteAndItsRowsAreValidated()
    {
        // Given first, but it asks for Cat, so the rule that makes Cat has to run before it goes
        // on. It then sees cats 1 and 2, and the default Depth gives 2 and 4.
        var bowls = new Deriving("Bowl", tables =>
        {
            foreach (var cat in tables["Cat"]) tables["Bowl"].Add(cat, ("ID", cat["ID"]), ("Owner", cat["ID"]));
        });
        var kitten = new Deriving("Cat", tables => tables["Cat"].AddCopy(tables["Cat"][0], ("ID", 2), ("Name", "far too long")));

        var tables = Compile("Depth = ${ID * 2}\nGuests = 0\nGifts =", bowls, kitten);
        Assert.Equal(["2", "4"], tables["Bowl"].Select(bowl => bowl["Depth"]));
        Assert.Equal("data/Cat.txt:2: Cat.Name: 'far too long' has 12 characters, its place holds 4", Assert.Single(build.Errors).Message);
    }

    /// <summary>
    /// A circle among the rules is a mistake in the program and not in the content, so the
    /// exception must leave Compile and not end up among the errors.
    /// </summary>
    [Fact]
    public void RulesThatWaitForEachOtherAreRefused() => Assert.Throws<InvalidOperationException>(() =>
        Compile("", new Deriving("Bowl", tables => _ = tables["Cat"]), new Deriving("Cat", tables => _ = tables["Bowl"])));

    Tables Compile(string bowls, params Rule[] rules)
    {
        // The files must be on disk before Tables is made from them. Cat gets only row 1, which is
        // why the tests can use 2 and 9 as missing cats.
        Write("schema.txt", SchemaText);
        Write("Cat.txt", "ID | Name\n1 | 阿橘");
        Write("Bowl.txt", bowls);
        build = new(Host.UserFolder, Host.UserFolder);
        var tables = new Tables(build, rules);
        build.Try(() => tables.Complete([]));
        return tables;
    }

    /// <summary>
    /// Creating a folder that exists does no harm, so a test can add files of its own before it
    /// calls Compile.
    /// </summary>
    void Write(string file, string text) =>
        File.WriteAllText(Path.Join(Directory.CreateDirectory(Path.Join(Host.UserFolder, "content/data")).FullName, file), text);

    /// <summary>
    /// Turns a delegate into a rule. Makes names the table that it fills, and from this Tables can
    /// tell which rule to run when another asks for that table.
    /// </summary>
    sealed class Deriving(string table, Action<Tables> apply) : Rule
    {
        public override string[] Makes => [table];

        public override void Apply(Tables tables) => apply(tables);
    }
}
