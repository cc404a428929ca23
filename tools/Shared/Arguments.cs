/*
 * Splits a command line into leading plain words and options, which are looked up by scanning the
 * array, and reports misuse as UsageException.
 */
namespace Lampshore.Tools;

sealed class UsageException(string message) : Exception(message);

/// <summary>A command's words: plain ones first, then options as "--name value" or "--name".</summary>
sealed class Arguments
{
    readonly string[] all;

    public Arguments(string[] all)
    {
        this.all = all;
        Words = [.. all.TakeWhile(word => !IsOption(word))];
        // Words.Length is the first option and the next word may be its value, so checking starts
        // at + 2. In "run --seed 5 fast", "fast" follows the plain "5" and is refused.
        for (int i = Words.Length + 2; i < all.Length; i++)
        {
            if (!IsOption(all[i]) && !IsOption(all[i - 1])) throw new UsageException($"'{all[i]}' has to come before the options");
        }
    }

    public string[] Words { get; }

    public string Word(int index) => index < Words.Length ? Words[index] : throw new UsageException("An argument is missing");

    public string Word(int index, string fallback) => index < Words.Length ? Words[index] : fallback;

    public bool Has(string option) => all.Contains("--" + option);

    /// <summary>
    /// Null if the option is absent or has no value. Of a repeated option the first occurrence
    /// counts.
    /// </summary>
    public string? Text(string option) =>
        all.SkipWhile(word => word != "--" + option).Skip(1).TakeWhile(word => !IsOption(word)).FirstOrDefault();

    public float Number(string option, float fallback) =>
        !Has(option) ? fallback
        : float.TryParse(Text(option), out float number) ? number
        : throw new UsageException($"--{option} needs a number");

    static bool IsOption(string word) => word.StartsWith("--", StringComparison.Ordinal);
}
