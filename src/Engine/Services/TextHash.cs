namespace Engine;

/// <summary>A hash that is the same on every machine and in every run, unlike <c>GetHashCode</c>.</summary>
public static class TextHash
{
    public static int Of(string text)
    {
        uint hash = 2166136261;
        foreach (char letter in text)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
