/*
 * Runs the FilledLater analyzer over a small sample class and checks which members the compiler
 * still reports as uninitialized. The sample is compiled in memory with nullable checks on, so its
 * constructor, which fills nothing, draws warning CS8618. The test then compares the names of the
 * members still reported.
 */
using Lampshore.Analyzer;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Lampshore.Tests.Core;

public sealed class FilledLaterTests
{
    /// <summary>
    /// Accepted are bound, set directly in Init; first and second, set by the Bind that Init calls;
    /// chosen, set by the static Open; and Read, for its attribute. An assignment under a
    /// condition, in a lambda or in the uncalled Click does not count.
    /// </summary>
    const string Screen = """
        class FieldAttribute : System.Attribute;

        partial class Screen
        {
            string bound, first, second, chosen, sometimes, clicked, forgotten;
            [Field] public string Read { get; set; }
            public string Forgotten { get; set; }

            public void Init(bool isMember)
            {
                bound = "";
                Bind();
                if (isMember) sometimes = "";
                System.Action click = () => clicked = "";
            }

            void Click() => clicked = "";
        }

        partial class Screen
        {
            public Screen(int number) { }
            public static void Open(string choice) => new Screen(1).chosen = choice;
            void Bind() => (first, second) = ("", "");
        }
        """;

    [Fact]
    public async Task The_compiler_reports_what_no_method_is_sure_to_fill()
    {
        var game = CSharpCompilation.Create("Game", [CSharpSyntaxTree.ParseText(Screen)],
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)],
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));

        var reports = await game.WithAnalyzers([new FilledLater()]).GetAllDiagnosticsAsync();

        Assert.DoesNotContain(reports, report => report.Severity == DiagnosticSeverity.Error);
        // The member is found at the additional location, from which its name is cut out of the
        // source.
        var members = reports.Where(report => report.Id == "CS8618").Select(report => report.AdditionalLocations[0])
            .Select(place => Screen.Substring(place.SourceSpan.Start, place.SourceSpan.Length));
        Assert.Equal(["Forgotten", "clicked", "forgotten", "sometimes"], members.Order(StringComparer.Ordinal));
    }
}
