using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>All models by name. To add one, write a builder and add a row here.</summary>
public static class ModelShelf
{
    static readonly Dictionary<string, Action<ModelBuilder>> Builders = new()
    {
        ["stall"]        = Dioramas.Stall,
        ["milestone"]    = Dioramas.Milestone,
        ["window house"] = Dioramas.WindowHouse,
        ["show chest"]   = Dioramas.ShowChest,
        ["flame"]        = Dioramas.Flame,
        ["backcloth"]    = Dioramas.Backcloth,
        ["notice board"] = Dioramas.NoticeBoard,
        ["parcel"]       = Dioramas.Parcel,
        ["torch"]       = Torch.Build,
        ["brazier"]     = Brazier.Build,
        ["banner"]      = Banner.Build,
        ["barrel"]      = Barrel.Build,
        ["rubble"]      = Rubble.Build,
        ["runestone"]   = Runestone.Build,
        ["crystals"]    = Crystals.Cluster,
        ["ice mirror"]  = IceMirror.Build,
        ["ore vein"]    = OreVein.Build,
        ["chest"]       = Chest.BuildBody,
        ["chest lid"]   = Chest.BuildLid,
        ["wooden door"] = Door.BuildWoodenLeaf,
        ["doorway"]     = Door.BuildDoorway,

        ["lever plate"]    = Devices.LeverPlate,
        ["lever handle"]   = Devices.LeverHandle,
        ["stone switch"]   = Devices.StoneSwitch,
        ["iron gate"]      = Devices.IronGate,
        ["secret wall"]    = Devices.SecretWall,
        ["stairs"]         = Devices.Stairs,
        ["stairs down"]    = Devices.StairsDown,
        ["teleport plate"] = Devices.TeleportPlate,
        ["arcane box"]     = Devices.ArcaneBox,
        ["forge"]          = Devices.Forge,

        ["light plate"]    = PuzzleThings.LightPlate,
        ["plate ring"]     = PuzzleThings.PlateRing,
        ["target"]         = PuzzleThings.Target,
        ["saw wheel"]      = PuzzleThings.SawWheel,
        ["blade slot"]     = PuzzleThings.BladeSlot,
        ["spikes"]         = PuzzleThings.Spikes,
        ["heavy rock"]     = PuzzleThings.HeavyRock,
        ["rock heap"]      = PuzzleThings.RockHeap,
        ["shelf with gap"] = PuzzleThings.ShelfWithGap,
        ["empty shelf"]    = PuzzleThings.EmptyShelf,
        ["shelf book"]     = PuzzleThings.ShelfBook,
        ["skull lock"]     = PuzzleThings.SkullLock,
        ["eye gem"]        = PuzzleThings.EyeGem,
        ["timed plate"]    = PuzzleThings.TimedPlate,
        ["push rod"]       = PuzzleThings.PushRod,
        ["listener"]       = PuzzleThings.Listener,
        ["mouth heat"]     = PuzzleThings.MouthHeat,
        ["fire breath"]    = PuzzleThings.FireBreath,
        ["shooter mouth"]  = PuzzleThings.ShooterMouth,
        ["fire dart"]      = PuzzleThings.FireDart,
        ["guide spark"]    = PuzzleThings.GuideSpark,

        ["ritual circle"]  = ChapelThings.RitualCircle,
        ["candles"]        = ChapelThings.Candles,
        ["candle holder"]  = ChapelThings.CandleHolder,
        ["altar"]          = ChapelThings.Altar,
        ["pew"]            = ChapelThings.Pew,
        ["fallen bell"]    = ChapelThings.FallenBell,
        ["hole in roof"]   = ChapelThings.HoleInRoof,
        ["shelf"]          = ChapelThings.Shelf,

        ["cot"]            = Furniture.Cot,
        ["table"]          = Furniture.Table,
        ["card table"]     = Furniture.CardTable,
        ["card table top"] = Furniture.CardTableTop,
        ["table candles"]  = Furniture.TableCandles,
        ["crates"]         = Furniture.Crates,
        ["straw"]          = Furniture.Straw,
        ["chains"]         = Furniture.Chains,
        ["cauldron"]       = Furniture.Cauldron,
        ["curtain"]        = Furniture.Curtain,

        ["book"]           = SmallThings.Book,
        ["book stand"]     = SmallThings.BookStand,
        ["open book"]      = SmallThings.OpenBook,
        ["closed book"]    = SmallThings.ClosedBook,
        ["parchment"]      = SmallThings.Parchment,
        ["elixir"]         = SmallThings.Elixir,
        ["bottles"]        = SmallThings.Bottles,
        ["mushrooms"]      = SmallThings.Mushrooms,
        ["rune slabs"]     = SmallThings.RuneSlabs,
        ["jar"]            = SmallThings.Jar,
        ["broken jar"]     = SmallThings.BrokenJar,
        ["corpse"]         = Bones.Corpse,
        ["key"]            = SmallThings.Key,
        ["bundle"]         = SmallThings.Bundle,
        ["glint"]          = SmallThings.Glint,
        ["sign"]           = SmallThings.Sign,

        ["portrait"]       = Decor.Portrait,
        ["tally"]          = Decor.Tally,
        ["keyhole"]        = Decor.Keyhole,
        ["plaque"]         = Decor.Plaque,
        ["dig site"]       = Decor.DigSite,
        ["dug hole"]       = Decor.DugHole,
        ["map mark"]       = Decor.MapMark,
        ["well light"]     = ForestThings.WellLight,
        ["bottle rack"]    = Decor.BottleRack,
        ["urn"]            = Decor.Urn,

        ["statue"]         = BreakableThings.Statue,
        ["broken statue"]  = BreakableThings.BrokenStatue,
        ["cracked wall"]   = BreakableThings.CrackedWall,
        ["planks"]         = BreakableThings.Planks,
        ["broken planks"]  = BreakableThings.BrokenPlanks,

        ["rock gate"]      = ForestThings.RockGate,
        ["palisade gate"]  = ForestThings.PalisadeGate,
        ["leaning rock"]   = ForestThings.LeaningRock,
        ["boulder"]        = ForestThings.Boulder,
        ["camp fire"]      = Campfire.Build,
        ["rest fire"]      = Campfire.BuildIndoors,
        ["house"]          = House.BuildDark,
        ["lit house"]      = House.BuildLit,
        ["burnt house"]    = House.BuildBurnt,
        ["lamp post"]      = VillageThings.LampPost,
        ["fence"]          = VillageThings.Fence,
        ["cart"]           = VillageThings.Cart,
        ["chapel"]         = VillageThings.Chapel,
        ["oak"]            = ForestThings.Oak,
        ["maypole"]        = ForestThings.Maypole,
        ["washing line"]   = ForestThings.WashingLine,
        ["well"]           = ForestThings.Well,
        ["fireflies"]      = ForestThings.Fireflies,
        ["poppies"]        = ForestThings.Poppy,
        ["azure petals"]   = ForestThings.AzurePetals,
        ["cave mouth"]     = MountainThings.CaveMouth,
        ["wooden figure"]  = MountainThings.WoodenFigure,
        ["brook"]          = ForestThings.Brook,
        ["signpost"]       = ForestThings.Signpost,
        ["board"]          = ForestThings.Board,

        ["fountain"]       = TownThings.Fountain,
        ["fountain water"] = TownThings.FountainWater,
        ["stone fish"]     = TownThings.StoneFish,
        ["well house"]     = TownThings.WellHouse,
        ["buckets"]        = TownThings.Buckets,
        ["market stall"]   = TownThings.MarketStall,
        ["bench"]          = TownThings.Bench,
        ["number board"]   = TownThings.NumberBoard,
        ["stone customer"] = TownThings.StoneCustomer,
        ["nest"]           = TownThings.Nest,
        ["daisies"]        = TownThings.Daisies,
        ["churn"]          = TownThings.Churn,
        ["scarecrow"]      = TownThings.Scarecrow,
        ["straw guard"]      = StrawGuard.Piece,
        ["straw guard pole"] = StrawGuard.Pole,
        ["dragon"]           = Dragon.Body,
        ["dragon wing"]      = Dragon.Wing,
        ["wash tub"]       = TownThings.WashTub,
        ["lantern oak"]    = TownThings.LanternOak,
        ["stone knight"]   = TownThings.StoneKnight,
        ["bar"]            = TownThings.Bar,
        ["hearth"]         = TownThings.Hearth,
        ["trophy rack"]    = TownThings.TrophyRack,
        ["play shield"]    = TownThings.PlayShield,
        ["ham"]            = TownThings.HamOnPlate,
        ["purse"]          = TownThings.Purse,
        ["soap dish"]      = TownThings.SoapDish,
        ["folded tent"]    = TownThings.FoldedTent,
        ["contest stand"]  = TownThings.ContestStand,
        ["desk"]           = TownThings.Desk,
        ["window sill"]    = TownThings.WindowSill,
        ["standing sign"]  = TownThings.StandingSign,
        ["shelf title"]    = TownThings.ShelfTitle,
        ["her portraits"]  = TownThings.HerPortraits,
        ["porch"]          = TownHouses.Porch,
        ["house door"]     = TownHouses.HouseDoor,
        ["guard house"]    = TownHouses.GuardHouse,
        ["town gate"]      = TownHouses.TownGate,
        ["giant wall"]      = MountainThings.GiantWall,
        ["giant gate"]      = MountainThings.GiantGate,
        ["giant kerb"]      = MountainThings.GiantKerb,
        ["giant milestone"] = MountainThings.GiantMilestone,
        ["goat bell"]       = MountainThings.GoatBell,
        ["bell post"]       = MountainThings.BellPost,
        ["last gate"]       = MountainThings.LastGate,
        ["fallen giant"]    = MountainThings.FallenGiant,
        ["roofs below"]     = MountainThings.RoofsBelow,
        ["broom"]           = MountainThings.Broom,

        ["glass hedge"]       = GlassGarden.Hedge,
        ["glass hedge side"]  = GlassGarden.HedgeSide,
        ["glass hedge corner"] = GlassGarden.HedgeCorner,
        ["dull hedge"]        = GlassGarden.DullHedge,
        ["garden gem"]        = GlassGarden.Gem,
        ["lost ring"]         = GlassGarden.LostRing,
        ["glass cypress"]     = GlassGarden.Cypress,
        ["colour lamp"]       = GlassGarden.ColourLamp,
        ["lamp bulb"]         = GlassGarden.LampBulb,
        ["giant skull"]       = GlassGarden.Skull,
        ["giant jaw"]         = GlassGarden.Jaw,
        ["spiral stair down"] = GlassGarden.StairDown,
        ["garden gate"]       = GlassGarden.Gate,
        ["sundial"]           = GlassGarden.Sundial,
        ["garden shears"]     = GlassGarden.Shears,
        ["bench for two"]     = GlassGarden.BenchForTwo,
        ["lily stand"]        = GlassGarden.LilyStand,
        ["watering can"]      = GlassGarden.WateringCan,
        ["rake"]              = GlassGarden.Rake,
        ["gloves"]            = GlassGarden.Gloves,
        ["garden shed"]       = GlassGarden.Shed,
        ["broken leaves"]     = GlassGarden.BrokenLeaves,

        ["standing mirror"] = MirrorThings.Standing,
        ["chest mirror"]    = MirrorThings.ChestMirror,
        ["small mirror"]    = MirrorThings.Small,
        ["globe lamp"]      = MirrorThings.GlobeLamp,
        ["turning slab"]    = MirrorThings.TurningSlab,
        ["silver star"]     = MirrorThings.SilverStar,
        ["ice chandelier"]  = MirrorThings.Chandelier,
        ["stone snake"]     = MirrorThings.StoneSnake,
        ["scale comb"]      = MirrorThings.ScaleComb,
        ["town lantern"]    = MirrorThings.TownLantern,
        ["anglers chair"]   = MirrorThings.AnglersChair,
        ["anglers bag"]     = MirrorThings.AnglersBag,
        ["frozen fountain"] = MirrorThings.FrozenFountain,

        ["mine lift"]       = MineThings.Lift,
        ["lunch bell"]      = MineThings.LunchBell,
        ["iron bars"]       = MineThings.Bars,
        ["ore cart"]        = MineThings.OreCart,
        ["lunch table"]     = MineThings.LunchTable,
        ["helmet hooks"]    = MineThings.HelmetHooks,
        ["shaft lamp"]      = MineThings.ShaftLamp,
        ["miners lamp"]     = MineThings.MinersLamp,

        ["cell front"]     = PrisonThings.CellFront,
        ["name plate"]     = PrisonThings.NamePlate,
        ["wall song"]      = PrisonThings.WallSong,
        ["floor pit"]      = PrisonThings.FloorPit,
        ["floor lid"]      = PrisonThings.FloorLid,
        ["guards table"]   = PrisonThings.GuardsTable,
        ["hook board"]     = PrisonThings.HookBoard,
        ["poster"]         = PrisonThings.Poster,
        ["treasure"]       = PrisonThings.Treasure,
        ["wash basins"]    = PrisonThings.WashBasins,
        ["towels"]         = PrisonThings.Towels,
        ["winding stair"]  = PrisonThings.WindingStair,
        ["steam"]          = PrisonThings.Steam,
        ["cell lamp"]      = PrisonThings.CellLamp,
        ["bath tub"]       = PrisonThings.BathTub,

        ["great cauldron"] = LairThings.GreatCauldron,
        ["ladle"]          = LairThings.Ladle,
        ["shoe rack"]      = LairThings.ShoeRack,
        ["great boots"]    = LairThings.GreatBoots,
        ["doormat"]        = LairThings.Doormat,
        ["rug"]            = LairThings.Rug,
        ["copper pans"]    = LairThings.CopperPans,
        ["small chair"]    = LairThings.SmallChair,
        ["soup bowl"]      = LairThings.SoupBowl,
        ["burnt wallpaper"] = LairThings.BurntWallpaper,

        ["rising water"]     = WellThings.RisingWater,
        ["water curtain"]    = WellThings.Curtain,
        ["wall trickle"]     = WellThings.Trickle,
        ["blue vein"]        = WellThings.Vein,
        ["footprints"]       = WellThings.Footprints,
        ["driftwood shrine"] = WellThings.Shrine,
        ["covered candle"]   = WellThings.CoveredCandle,
        ["basket"]           = WellThings.Basket,
        ["wishes"]           = WellThings.Wishes,

        ["lava"]           = CavernThings.Lava,
        ["slag kerb"]      = CavernThings.SlagKerb,
        ["lava bridge"]    = CavernThings.LavaBridge,
        ["sealed tunnel"]  = CavernThings.SealedTunnel,
        ["old calendar"]   = CavernThings.Calendar,
        ["hung hammers"]   = CavernThings.HungHammers,
        ["hung coat"]      = CavernThings.HungCoat,
        ["fire crack"]     = CavernThings.FireCrack,
        ["tongue"]         = CavernThings.Tongue,

        ["numbered chair"]    = LaboratoryThings.NumberedChair,
        ["chair lamp"]        = LaboratoryThings.ChairLamp,
        ["reading lamp"]      = LaboratoryThings.ReadingLamp,
        ["memory jar"]        = LaboratoryThings.MemoryJar,
        ["broken memory jar"] = LaboratoryThings.BrokenMemoryJar,
        ["jar shelf"]         = LaboratoryThings.JarShelf,
        ["trolley"]           = LaboratoryThings.Trolley,

        ["arena seats"]    = ArenaThings.Seats,
        ["arena gate"]     = ArenaThings.Gate,
        ["reserved chair"] = ArenaThings.ReservedChair,
        ["chalk board"]    = ArenaThings.ChalkBoard,
        ["stool"]          = ArenaThings.Stool,
        ["cake"]           = ArenaThings.Cake,
        ["tall candle"]    = ArenaThings.TallCandle,
        ["long table"]     = ArenaThings.LongTable,
        ["weapon rack"]    = ArenaThings.WeaponRack,
        ["lectern"]        = ArenaThings.Lectern,
        ["rocking chair"]  = ArenaThings.RockingChair,
        ["slag"]           = ArenaThings.Slag,
        ["confetti"]       = ArenaThings.Confetti,

        ["sarcophagus"]    = GraveThings.Sarcophagus,
        ["stone canopy"]   = GraveThings.Canopy,
        ["headstone"]      = GraveThings.Headstone,
        ["scratched slab"] = GraveThings.ScratchedSlab,
        ["floor plate"]    = GraveThings.Plate,
        ["plate sun"]      = GraveThings.PlateSun,
        ["crystal pillar"] = Crystals.Pillar,
        ["small crystal"]  = Crystals.Small,
        ["gold crystal"]   = Crystals.Gold,
        ["green crystal"]  = Crystals.Green,
        ["red crystal"]    = Crystals.Red,
        ["purple crystal"] = Crystals.Purple,

        ["barrel stack"]    = CellarThings.BarrelStack,
        ["house rack"]      = CellarThings.HouseRack,
        ["straw bottle"]    = CellarThings.StrawBottle,
        ["guest table"]     = CellarThings.GuestTable,
        ["painted shelves"] = CellarThings.PaintedShelves,
        ["glasses"]         = CellarThings.Glasses,
        ["cheese"]          = CellarThings.Cheese,
        ["crate"]           = CellarThings.Crate,
        ["broken crate"]    = CellarThings.BrokenCrate,
        ["hung key"]        = CellarThings.HungKey,
        ["hanging lantern"] = CellarThings.HangingLantern,

        ["river"]            = RoadThings.River,
        ["river bank"]       = RoadThings.RiverBank,
        ["old bridge"]       = RoadThings.OldBridge,
        ["ice arch"]         = RoadThings.IceArch,
        ["ice fall"]         = RoadThings.IceFall,
        ["ice cracks"]       = RoadThings.IceCracks,
        ["traveller"]        = RoadThings.Traveller,
        ["broken traveller"] = RoadThings.BrokenTraveller,
        ["road stone"]       = RoadThings.RoadStone,
        ["long stone"]       = RoadThings.LongStone,
        ["shelter"]          = RoadThings.Shelter,

        ["glass coffin"]    = CoffinThings.GlassCoffin,
        ["great coffin"]    = CoffinThings.GreatCoffin,
        ["slippers"]        = CoffinThings.Slippers,
        ["cold breath"]     = CoffinThings.ColdBreath,

        ["slag river"]      = TollThings.SlagRiver,
        ["slag bridge"]     = TollThings.SlagBridge,
        ["great forge"]     = TollThings.GreatForge,
        ["broad plate"]     = TollThings.BroadPlate,
        ["chipped wall"]    = TollThings.ChippedWall,
        ["soot joke"]       = TollThings.SootJoke,
        ["soot fan"]        = TollThings.SootFan,
        ["clean brick"]     = TollThings.CleanBrick,
        ["toll desk"]       = TollThings.TollDesk,
        ["air shaft"]       = TollThings.AirShaft,
        ["narrow frame"]    = TollThings.NarrowFrame,
        ["sorted stones"]   = TollThings.SortedStones,
        ["sausage"]         = TollThings.Sausage,
        ["necklace"]        = TollThings.Necklace,
        ["necklace cushion"] = TollThings.CushionOnPillar,
        ["childs drawing"]  = TollThings.ChildsDrawing,
        ["mug"]             = TollThings.Mug,
    };

    static ModelShelf()
    {
        foreach (var (name, build) in HomeShelf.Builders)
            Builders.Add(name, build);
    }

    /// <summary>Models that are already built. If several threads need the same model, one builds it and the others wait.</summary>
    static readonly ConcurrentDictionary<(string name, DungeonLook look, int variant), Lazy<ModelBuilder>> Built = [];

    public static IReadOnlyCollection<string> Names => Builders.Keys;

    /// <summary>Builds the models that don't exist yet, on all cores.</summary>
    internal static void Prepare(IEnumerable<(string name, int variant)> models, DungeonLook look)
    {
        var missing = models.Distinct().Where(model => !(Built.TryGetValue((model.name, look, model.variant), out var known) && known.IsValueCreated)).ToArray();
        OwnThreads.For(missing.Length, i => Find(missing[i].name, look, missing[i].variant));
    }

    /// <summary>If the builder fails, the parts that it has added remain, or else a box replaces the model: the player may need it.</summary>
    internal static ModelBuilder Build(string name, Action<ModelBuilder> build, DungeonLook look, int variant)
    {
        var model = new ModelBuilder(look, variant);
        if (!Guard.Run($"The model '{name}'", () => build(model)) && model.Parts.Count == 0)
            model.Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.4f, 0), new(0.4f)));
        return model;
    }

    /// <summary>Bounding box in the coordinates of game objects: x points to the right, z ahead. Smoke and light don't count.</summary>
    public static (Vector3 low, Vector3 high) Measure(string name, int variant)
    {
        Vector3[] corners = [.. (Find(name, DungeonLooks.OldKeep, variant)?.Parts ?? []).SelectMany(part => part.Mesh.Vertices)
            .Select(vertex => vertex.Place * new Vector3(-1, 1, 1))];
        return corners.Length == 0 ? (new(-0.5f, 0, -0.5f), new(0.5f, 1, 0.5f)) : (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
    }

    /// <summary>Equal models share their meshes. An unknown name is logged and returns null.</summary>
    internal static ModelBuilder? Find(Model model, DungeonLook look)
    {
        ModelBuilder? built = Find(model.model, look, model.variant);
        if (built == null)
            Log.Error($"{model.gameObject.source}: '{model.name}' should look like '{model.model}', but there is no such model.");
        return built;
    }

    internal static ModelBuilder? Find(string name, DungeonLook look, int variant)
    {
        if (!Builders.TryGetValue(name, out var build))
            return null;
        ModelBuilder model = Built.GetOrAdd((name, look, variant), static (key, build) => new(() => Build(key.name, build, key.look, key.variant)), build).Value;
        model.LastVisit = Visit.Number;
        return model;
    }

    public static void GiveBackUnused()
    {
        foreach (var (key, model) in Built)
            if (model.IsValueCreated && model.Value.LastVisit != Visit.Number && Built.TryRemove(key, out _))
                foreach (ModelPart part in model.Value.Parts)
                    part.GiveBackBuffers();
    }
}
