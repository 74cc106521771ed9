using System.Reflection;
using Engine.Desktop;

namespace Varnholt;

/// <summary>
/// Makes a static method <c>int Name(Options options)</c> a command of the program. Usage: its arguments, as in "--items SEED LEVEL COUNT".
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class CommandAttribute(string usage, string help) : Attribute
{
    public readonly string Name = usage.Split(' ')[0], Usage = usage, Help = help;
}

/// <summary>Command line arguments: options such as "--seed 7" by name, the rest in order.</summary>
sealed class Options
{
    readonly Dictionary<string, string> named = [];
    public readonly List<string> Rest = [];

    static readonly string[] Switches = ["--developer", "--windowless", "--help"];

    public Options(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
            if (!arguments[i].StartsWith("--"))
                Rest.Add(arguments[i]);
            else if (Switches.Contains(arguments[i]) || i + 1 == arguments.Length || arguments[i + 1].StartsWith("--"))
                named[arguments[i]] = "";
            else
                named[arguments[i]] = arguments[++i];
    }

    /// <summary>Throws if there is any other option, so that a misspelt one isn't ignored.</summary>
    public void AllowOnly(params string[] allowed)
    {
        if (named.Keys.FirstOrDefault(name => !allowed.Contains(name)) is { } unknown)
            throw new UsageException($"Unknown option {unknown}.{SceneProblems.Suggest(unknown, allowed)} See --help.");
    }

    public bool Has(string name) => named.ContainsKey(name);
    public string? Text(string name) => named.GetValueOrDefault(name) is { Length: > 0 } text ? text : null;
    public int? Number(string name) => Text(name) is not { } text ? null
        : int.TryParse(text, out int number) ? number : throw new UsageException($"{name} {text}: write a whole number.");
}

/// <summary>Thrown for wrong arguments. The message says how to correct them.</summary>
sealed class UsageException(string message) : Exception(message);

static class CommandLine
{
    static IEnumerable<(CommandAttribute command, Func<Options, int> run)> Commands =>
        from type in typeof(CommandLine).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let command = method.GetCustomAttribute<CommandAttribute>()
        where command != null
        orderby command.Name
        select (command, method.CreateDelegate<Func<Options, int>>());

    public static int Run(string[] arguments)
    {
        try
        {
            var options = new Options(arguments);
            if (options.Has("--help"))
                return Help();
            var chosen = Commands.FirstOrDefault(entry => options.Has(entry.command.Name));
            return chosen.run != null ? chosen.run(options) : Play.Run(options);
        }
        catch (Exception error) when (error is UsageException or FormatException or SceneFileException or PlayException or DirectoryNotFoundException)
        {
            FatalError.Report(error.Message);
            return 2;
        }
    }

    static int Help()
    {
        Console.WriteLine("""
            ./play                 starts Varnholt
              --data DIR           folder for saves and settings
              --scene NAME         starts with this scene
              --script FILE        runs a play script, see docs/scripts.md; - reads commands from the keyboard
              --windowless         runs the script without a window
              --speed N            runs the script faster: draws only every Nth frame
              --picture FILE.png   takes a screenshot and ends
              --size 1920x1080     size of the window
              --seed N             seed for random numbers
              --developer          enables the developer tools, see docs/levels.md
              --language German    language of the game; scripts stay in English

            Developer commands. With --seed N, their results are the same every time.
            """);
        foreach (var (command, _) in Commands)
            Console.WriteLine($"  {command.Usage,-21}{(command.Usage.Length < 21 ? "" : $"\n{"",-23}")}{command.Help}");
        return 0;
    }
}
