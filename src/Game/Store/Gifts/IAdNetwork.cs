namespace Pell2;

/// <summary>Has something to watch.</summary>
public interface IAdNetwork
{
    /// <summary>Only who stays to the end is told so.</summary>
    void Show(Action whenWatched);
}
