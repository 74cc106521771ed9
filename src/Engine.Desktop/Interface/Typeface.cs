namespace Engine.Desktop;

enum Typeface
{
    Text,
    Number,
    Heading,
    Quote,

    /// <summary>For the game's name only: it has no Cyrillic letters.</summary>
    Title,
}
