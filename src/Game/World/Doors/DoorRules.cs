using static Pell2.Door;

namespace Pell2;

public enum DoorAnswer { Ignored, Opens, OpensWithKey, NeedsKey, Locked }

public static class DoorRules
{
    /// <summary>What a tap on a door does.</summary>
    public static DoorAnswer Tap(OpenType openType, bool isOpened, int keysInBag) => openType switch
    {
        _ when isOpened                         => DoorAnswer.Ignored,
        OpenType.CLICK                          => DoorAnswer.Opens,
        OpenType.KEY when keysInBag > 0         => DoorAnswer.OpensWithKey,
        OpenType.KEY                            => DoorAnswer.NeedsKey,
        OpenType.MULTIPLE_KEY or OpenType.MAGIC => DoorAnswer.Ignored,
        _                                       => DoorAnswer.Locked,
    };
}
