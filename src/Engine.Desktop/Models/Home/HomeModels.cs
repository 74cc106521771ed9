namespace Engine.Desktop;

/// <summary>Models for the player's house. Those that the player can place are also listed in content/templates/House/houseElements.xml.</summary>
static class HomeModels
{
    public static readonly Dictionary<string, Action<ModelBuilder>> Builders = new()
    {
        ["home chair"]      = HomeFurniture.Chair,
        ["home stool"]      = HomeFurniture.Stool,
        ["home table"]      = HomeFurniture.Table,
        ["home bed"]        = HomeFurniture.Bed,
        ["home bookcase"]   = HomeFurniture.Bookcase,
        ["globe"]           = HomeFurniture.Globe,

        ["home carpet"]     = HomeCloth.Carpet,
        ["home pillow"]     = HomeCloth.Pillow,
        ["home blanket"]    = HomeCloth.Blanket,
        ["home curtain"]    = HomeCloth.Curtain,

        ["home window"]     = HomeWalls.Window,
        ["home wall"]       = HomeWalls.Wall,
        ["home pillar"]     = HomeWalls.Pillar,
        ["home archway"]    = HomeWalls.Archway,
        ["home alcove"]     = HomeWalls.Alcove,
        ["home painting"]   = HomePaintings.Painting,

        ["home candles"]    = HomeLights.Candles,
        ["home lantern"]    = HomeLights.Lantern,
        ["glass ball"]      = HomeLights.GlassBall,
        ["paper star"]      = HomeLights.Star,
        ["home air"]        = HomeLights.BuildEffect,

        ["home barrel"]     = HomeObjects.Barrel,
        ["fruit stand"]     = HomeObjects.FruitStand,
        ["sleigh"]          = HomeObjects.Sleigh,
        ["potted fir"]      = HomeObjects.PottedFir,
        ["gift box"]        = HomeObjects.GiftBox,
        ["sugar cane"]      = HomeObjects.CandyCane,
        ["home pumpkin"]    = HomeObjects.Pumpkin,
        ["music box"]       = HomeObjects.MusicBox,

        ["home statue"]     = HomeStatues.Statue,
        ["watcher"]         = HomeStatues.Watcher,
        ["old friend"]      = HomeBones.PosedSkeleton,
        ["home gravestone"] = HomeBones.Gravestone,

        // Part of the house from the start.
        ["place ring"]      = HomeFixtures.PlaceRing,
        ["ready glint"]     = HomeFixtures.ReadyGlint,
        ["home hearth"]     = HomeFixtures.Hearth,
        ["pond"]            = HomeFixtures.Pond,
        ["gold fish"]       = HomeFixtures.GoldFish,
        ["low fence"]       = HomeFixtures.LowFence,
        ["stump"]           = HomeFixtures.StumpWithLetter,
        ["name board"]      = HomeFixtures.NameBoard,
        ["pencil marks"]    = HomeFixtures.PencilMarks,
        ["nail"]            = HomeFixtures.NailInWall,
        ["wall map"]        = HomeFixtures.WallMap,
        ["hung sword"]      = HomeFixtures.HungSword,
    };
}
