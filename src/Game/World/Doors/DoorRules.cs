using static Pell2.Door;

namespace Pell2;

public enum DoorTapResult { Ignored, Opens, OpensWithKey, NeedsKey, Locked }

public static class DoorRules
{
    /// <summary>What a tap on a door does.</summary>
    public static DoorTapResult Tap(OpenType openType, bool isOpened, int keysInBag) => openType switch
    {
        _ when isOpened                         => DoorTapResult.Ignored,
        OpenType.CLICK                          => DoorTapResult.Opens,
        OpenType.KEY when keysInBag > 0         => DoorTapResult.OpensWithKey,
        OpenType.KEY                            => DoorTapResult.NeedsKey,
        OpenType.MULTIPLE_KEY or OpenType.MAGIC => DoorTapResult.Ignored,
        _                                       => DoorTapResult.Locked,
    };
}
