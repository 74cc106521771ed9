namespace Engine;

/// <summary>Shortcuts to the running scene.</summary>
public static class World
{
    static ObjectTree Tree => Runtime.Current.Tree;

    public static string sceneName => Runtime.Current.Scenes.current;
    public static SceneLoad LoadScene(string name) => Runtime.Current.Scenes.Load(name);

    /// <summary>The first active object with exactly this name.</summary>
    public static GameObject? Find(string name) => Tree.Find(name);
    public static List<GameObject> FindAllTags(string tag) => Tree.FindAllTags(tag);
    public static T? FindFirst<T>() where T : class => Tree.FindFirst<T>();
    public static List<T> FindAll<T>(bool includeInactive = false) where T : class => Tree.FindAll<T>(includeInactive);
}
