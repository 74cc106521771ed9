using System.Diagnostics;

namespace Play.Tests;

/// <summary>The real program, started as a player starts it.</summary>
static class Game
{
    public static (int code, string output) Run(params string[] words)
    {
        string file = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Varnholt.exe" : "Varnholt");
        using Process process = Process.Start(new ProcessStartInfo(file, words) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output + errors.Result);
    }
}

public class CommandLineTests
{
    [TestCase("--help", 0, "--check")]
    [TestCase("--seed x", 2, "--seed x: write a whole number.")]
    [TestCase("--sheet Varnholt.dll", 2, "Varnholt.dll is no saved game")]
    public void TheProgramAnswersInOneSentence(string words, int code, string sentence)
    {
        var answer = Game.Run(words.Split(' '));
        Assert.That(answer.output, Does.Contain(sentence));
        Assert.That(answer.code, Is.EqualTo(code));
    }
}
