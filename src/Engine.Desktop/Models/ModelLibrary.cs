using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>All models by name. To add one, write a builder and add a row here.</summary>
public static class ModelLibrary
{
    static readonly Dictionary<string, Action<ModelBuilder>> Builders = new()
    {
        // ---- Nature ----

        ["crystals"]       = Crystals.Cluster,
        ["crystal pillar"] = Crystals.Pillar,
        ["small crystal"]  = Crystals.Small,
        ["gold crystal"]   = Crystals.Gold,
        ["green crystal"]  = Crystals.Green,
        ["red crystal"]    = Crystals.Red,
        ["purple crystal"] = Crystals.Purple,

        ["glass hedge"]        = GlassHedges.Hedge,
        ["dull hedge"]         = GlassHedges.DullHedge,
        ["glass hedge side"]   = GlassHedges.HedgeSide,
        ["glass hedge corner"] = GlassHedges.HedgeCorner,
        ["glass cypress"]      = GlassHedges.Cypress,
        ["broken leaves"]      = GlassHedges.BrokenLeaves,

        ["ice arch"]   = Ice.IceArch,
        ["ice fall"]   = Ice.IceFall,
        ["ice cracks"] = Ice.IceCracks,

        ["lava"]       = Lava.Lake,
        ["slag kerb"]  = Lava.SlagKerb,
        ["fire crack"] = Lava.FireCrack,
        ["slag river"] = Lava.SlagRiver,
        ["slag"]       = Lava.Slag,

        ["oak"]         = Oak.Build,
        ["lantern oak"] = Oak.BuildWithLanterns,

        ["ore vein"] = OreVein.Build,

        ["poppies"]      = Plants.Poppy,
        ["azure petals"] = Plants.AzurePetals,
        ["daisies"]      = Plants.Daisies,
        ["mushrooms"]    = Plants.Mushrooms,

        ["leaning rock"]  = Rocks.LeaningRock,
        ["boulder"]       = Rocks.Boulder,
        ["cave mouth"]    = Rocks.CaveMouth,
        ["heavy rock"]    = Rocks.HeavyRock,
        ["rock heap"]     = Rocks.RockHeap,
        ["sorted stones"] = Rocks.SortedStones,
        ["rubble"]        = Rocks.Rubble,

        ["brook"]         = Water.Brook,
        ["river"]         = Water.River,
        ["river bank"]    = Water.RiverBank,
        ["rising water"]  = Water.RisingWater,
        ["water curtain"] = Water.Curtain,
        ["wall trickle"]  = Water.Trickle,

        // ---- Architecture ----

        ["old bridge"]  = Bridges.OldBridge,
        ["lava bridge"] = Bridges.LavaBridge,
        ["slag bridge"] = Bridges.SlagBridge,

        ["chapel"]       = Buildings.Chapel,
        ["shelter"]      = Buildings.Shelter,
        ["garden shed"]  = Buildings.Shed,
        ["roofs below"]  = Buildings.RoofsBelow,
        ["hole in roof"] = Buildings.HoleInRoof,

        ["wooden door"] = Door.BuildWoodenLeaf,
        ["doorway"]     = Door.BuildDoorway,

        ["iron gate"]     = Gates.IronGate,
        ["rock gate"]     = Gates.RockGate,
        ["palisade gate"] = Gates.PalisadeGate,
        ["town gate"]     = Gates.TownGate,
        ["giant gate"]    = Gates.GiantGate,
        ["last gate"]     = Gates.LastGate,
        ["arena gate"]    = Gates.ArenaGate,
        ["arena sand"]    = ArenaFloor.Sand,
        ["garden gate"]   = Gates.GardenGate,
        ["narrow frame"]  = Gates.NarrowFrame,

        ["house"]       = House.BuildDark,
        ["lit house"]   = House.BuildLit,
        ["burnt house"] = House.BuildBurnt,

        ["cell front"] = PrisonCell.Front,

        ["stairs"]            = Stairs.Up,
        ["stairs down"]       = Stairs.Down,
        ["winding stair"]     = Stairs.SpiralUp,
        ["spiral stair down"] = Stairs.SpiralDown,
        ["floor pit"]         = Stairs.FloorPit,
        ["floor lid"]         = Stairs.FloorLid,

        ["porch"]       = TownHouses.Porch,
        ["house door"]  = TownHouses.HouseDoor,
        ["guard house"] = TownHouses.GuardHouse,
        ["window sill"] = TownHouses.WindowSill,

        ["secret wall"]     = Walls.SecretWall,
        ["cracked wall"]    = Walls.CrackedWall,
        ["planks"]          = Walls.Planks,
        ["broken planks"]   = Walls.BrokenPlanks,
        ["sealed tunnel"]   = Walls.SealedTunnel,
        ["iron bars"]       = Walls.Bars,
        ["giant wall"]      = Walls.GiantWall,
        ["giant kerb"]      = Walls.GiantKerb,
        ["chipped wall"]    = Walls.ChippedWall,
        ["air shaft"]       = Walls.AirShaft,
        ["burnt wallpaper"] = Walls.BurntWallpaper,
        ["fence"]           = Walls.Fence,

        ["well"]            = Wells.Well,
        ["well light"]      = Wells.WellLight,
        ["well house"]      = Wells.WellHouse,
        ["fountain"]        = Wells.Fountain,
        ["fountain water"]  = Wells.FountainWater,
        ["stone fish"]      = Wells.StoneFish,
        ["frozen fountain"] = Wells.FrozenFountain,

        // ---- Furniture ----

        ["cot"]   = Beds.Cot,
        ["straw"] = Beds.Straw,

        ["curtain"]      = Fabrics.Curtain,
        ["rug"]          = Fabrics.Rug,
        ["carpet"]       = Fabrics.Carpet,
        ["doormat"]      = Fabrics.Doormat,
        ["washing line"] = Fabrics.WashingLine,
        ["folded tent"]  = Fabrics.FoldedTent,

        ["ice mirror"] = IceMirror.Build,

        ["cauldron"]       = Kitchen.Cauldron,
        ["great cauldron"] = Kitchen.GreatCauldron,
        ["ladle"]          = Kitchen.Ladle,
        ["copper pans"]    = Kitchen.CopperPans,
        ["hearth"]         = Kitchen.Hearth,

        ["market stall"] = MarketStall.Build,

        ["standing mirror"] = Mirrors.Standing,
        ["chest mirror"]    = Mirrors.ChestMirror,
        ["small mirror"]    = Mirrors.Small,

        ["bottle rack"]  = Racks.BottleRack,
        ["house rack"]   = Racks.HouseRack,
        ["shoe rack"]    = Racks.ShoeRack,
        ["weapon rack"]  = Racks.WeaponRack,
        ["trophy rack"]  = Racks.TrophyRack,
        ["hook board"]   = Racks.HookBoard,
        ["helmet hooks"] = Racks.HelmetHooks,

        ["stool"]          = Seats.Stool,
        ["rocking chair"]  = Seats.RockingChair,
        ["reserved chair"] = Seats.ReservedChair,
        ["arena seats"]    = Seats.ArenaSeats,
        ["pew"]            = Seats.Pew,
        ["bench"]          = Seats.Bench,
        ["bench for two"]  = Seats.BenchForTwo,
        ["small chair"]    = Seats.SmallChair,
        ["numbered chair"] = Seats.NumberedChair,
        ["anglers chair"]  = Seats.AnglersChair,

        ["shelf"]           = Shelves.Shelf,
        ["empty shelf"]     = Shelves.EmptyShelf,
        ["shelf with gap"]  = Shelves.ShelfWithGap,
        ["shelf book"]      = Shelves.ShelfBook,
        ["painted shelves"] = Shelves.PaintedShelves,
        ["jar shelf"]       = Shelves.JarShelf,
        ["shelf title"]     = Shelves.ShelfTitle,

        ["table"]          = Tables.Table,
        ["card table"]     = Tables.CardTable,
        ["card table top"] = Tables.CardTableTop,
        ["long table"]     = Tables.LongTable,
        ["guest table"]    = Tables.GuestTable,
        ["lunch table"]    = Tables.LunchTable,
        ["guards table"]   = Tables.GuardsTable,
        ["desk"]           = Tables.Desk,
        ["bar"]            = Tables.Bar,
        ["toll desk"]      = Tables.TollDesk,

        ["wash basins"] = Washroom.WashBasins,
        ["bath tub"]    = Washroom.BathTub,
        ["towels"]      = Washroom.Towels,
        ["wash tub"]    = Washroom.WashTub,
        ["soap dish"]   = Washroom.SoapDish,

        // ---- Lights ----

        ["brazier"] = Brazier.Build,

        ["camp fire"] = Campfire.Build,
        ["rest fire"] = Campfire.BuildIndoors,

        ["candles"]        = Candles.Group,
        ["candle holder"]  = Candles.CandleHolder,
        ["ritual circle"]  = Candles.RitualCircle,
        ["table candles"]  = Candles.TableCandles,
        ["tall candle"]    = Candles.TallCandle,
        ["covered candle"] = Candles.CoveredCandle,

        ["glint"]       = Glows.Glint,
        ["fireflies"]   = Glows.Fireflies,
        ["guide spark"] = Glows.GuideSpark,
        ["blue vein"]   = Glows.BlueVein,
        ["steam"]       = Glows.Steam,
        ["cold breath"] = Glows.ColdBreath,

        ["chair lamp"]     = Lamps.ChairLamp,
        ["reading lamp"]   = Lamps.ReadingLamp,
        ["globe lamp"]     = Lamps.GlobeLamp,
        ["ice chandelier"] = Lamps.Chandelier,
        ["shaft lamp"]     = Lamps.ShaftLamp,
        ["cell lamp"]      = Lamps.CellLamp,
        ["colour lamp"]    = Lamps.ColourLamp,
        ["lamp bulb"]      = Lamps.LampBulb,

        ["lamp post"]       = Lanterns.LampPost,
        ["hanging lantern"] = Lanterns.HangingLantern,
        ["town lantern"]    = Lanterns.TownLantern,
        ["miners lamp"]     = Lanterns.MinersLamp,

        ["torch"] = Torch.Build,

        // ---- Mechanisms ----

        ["cart"]      = Carts.Cart,
        ["ore cart"]  = Carts.OreCart,
        ["rails"]     = Carts.Rails,
        ["mine lift"] = Carts.Lift,
        ["trolley"]   = Carts.Trolley,

        ["floor plate"]    = FloorPlates.SunPlate,
        ["plate sun"]      = FloorPlates.PlateSun,
        ["light plate"]    = FloorPlates.LightPlate,
        ["plate ring"]     = FloorPlates.PlateRing,
        ["teleport plate"] = FloorPlates.TeleportPlate,
        ["broad plate"]    = FloorPlates.BroadPlate,
        ["turning slab"]   = FloorPlates.TurningSlab,
        ["silver star"]    = FloorPlates.SilverStar,

        ["forge"]       = Forges.Forge,
        ["great forge"] = Forges.GreatForge,
        ["arcane box"]  = Forges.ArcaneBox,

        ["lever plate"]  = Levers.LeverPlate,
        ["lever handle"] = Levers.LeverHandle,
        ["stone switch"] = Levers.StoneSwitch,
        ["clean brick"]  = Levers.CleanBrick,
        ["timed plate"]  = Levers.TimedPlate,
        ["push rod"]     = Levers.PushRod,
        ["keyhole"]      = Levers.Keyhole,

        ["target"]     = Puzzles.Target,
        ["skull lock"] = Puzzles.SkullLock,
        ["eye gem"]    = Puzzles.EyeGem,
        ["listener"]   = Puzzles.Listener,

        ["saw wheel"]     = Traps.SawWheel,
        ["blade slot"]    = Traps.BladeSlot,
        ["spikes"]        = Traps.Spikes,
        ["shooter mouth"] = Traps.ShooterMouth,
        ["fire dart"]     = Traps.FireDart,
        ["mouth heat"]    = Traps.MouthHeat,
        ["fire breath"]   = Traps.FireBreath,

        // ---- Containers ----

        ["bundle"]      = Bags.Bundle,
        ["anglers bag"] = Bags.AnglersBag,
        ["purse"]       = Bags.Purse,
        ["basket"]      = Bags.Basket,
        ["buckets"]     = Bags.Buckets,
        ["churn"]       = Bags.Churn,

        ["barrel"] = Barrel.Build,

        ["barrel stack"] = BarrelStack.Build,

        ["chest"]     = Chest.BuildBody,
        ["chest lid"] = Chest.BuildLid,

        ["crate"]        = Crates.Crate,
        ["broken crate"] = Crates.BrokenCrate,
        ["crates"]       = Crates.Stack,

        ["jar"]               = Jars.Jar,
        ["broken jar"]        = Jars.BrokenJar,
        ["memory jar"]        = Jars.MemoryJar,
        ["broken memory jar"] = Jars.BrokenMemoryJar,
        ["urn"]               = Jars.Urn,

        // ---- Decoration ----

        ["banner"] = Banner.Build,

        ["fallen bell"] = Bells.FallenBell,
        ["lunch bell"]  = Bells.LunchBell,
        ["goat bell"]   = Bells.GoatBell,
        ["bell post"]   = Bells.BellPost,

        ["dragon"]      = Dragon.Body,
        ["dragon wing"] = Dragon.Wing,

        ["giant skull"] = GiantSkull.Head,
        ["giant jaw"]   = GiantSkull.Jaw,

        ["maypole"]       = Ornaments.Maypole,
        ["scarecrow"]     = Ornaments.Scarecrow,
        ["nest"]          = Ornaments.Nest,
        ["contest stand"] = Ornaments.ContestStand,
        ["sundial"]       = Ornaments.Sundial,
        ["lily stand"]    = Ornaments.LilyStand,
        ["wooden figure"] = Ornaments.WoodenFigure,
        ["confetti"]      = Ornaments.Confetti,

        ["statue"]         = Statues.Statue,
        ["broken statue"]  = Statues.BrokenStatue,
        ["stone customer"] = Statues.StoneCustomer,
        ["stone knight"]   = Statues.StoneKnight,
        ["fallen giant"]   = Statues.FallenGiant,
        ["stone snake"]    = Statues.StoneSnake,
        ["tongue"]         = Statues.Tongue,

        ["traveller"]        = StoneTravellers.Whole,
        ["broken traveller"] = StoneTravellers.Broken,

        ["straw guard"]      = StrawGuard.Piece,
        ["straw guard pole"] = StrawGuard.Pole,

        // ---- Signs ----

        ["sign"]          = Boards.Sign,
        ["signpost"]      = Boards.Signpost,
        ["board"]         = Boards.Board,
        ["standing sign"] = Boards.StandingSign,
        ["number board"]  = Boards.NumberBoard,
        ["chalk board"]   = Boards.ChalkBoard,
        ["plaque"]        = Boards.Plaque,
        ["map mark"]      = Boards.MapMark,

        ["road stone"]      = Milestones.RoadStone,
        ["long stone"]      = Milestones.LongStone,
        ["giant milestone"] = Milestones.GiantMilestone,

        ["portrait"]       = Portraits.Portrait,
        ["her portraits"]  = Portraits.HerPortraits,
        ["poster"]         = Portraits.Poster,
        ["childs drawing"] = Portraits.ChildsDrawing,

        ["runestone"] = Runestone.Build,

        ["tally"]        = Scratches.Tally,
        ["name plate"]   = Scratches.NamePlate,
        ["wall song"]    = Scratches.WallSong,
        ["soot joke"]    = Scratches.SootJoke,
        ["soot fan"]     = Scratches.SootFan,
        ["old calendar"] = Scratches.Calendar,
        ["footprints"]   = Scratches.Footprints,

        // ---- Graves ----

        ["altar"]            = Altars.Altar,
        ["driftwood shrine"] = Altars.Shrine,

        ["corpse"] = Bones.Corpse,

        ["glass coffin"] = GlassCoffins.Small,
        ["great coffin"] = GlassCoffins.Great,

        ["sarcophagus"]    = Tombs.Sarcophagus,
        ["stone canopy"]   = Tombs.Canopy,
        ["headstone"]      = Tombs.Headstone,
        ["scratched slab"] = Tombs.ScratchedSlab,
        ["dig site"]       = Tombs.DigSite,
        ["dug hole"]       = Tombs.DugHole,

        // ---- Items ----

        ["book"]        = Books.Book,
        ["book stand"]  = Books.BookStand,
        ["open book"]   = Books.OpenBook,
        ["closed book"] = Books.ClosedBook,
        ["parchment"]   = Books.Parchment,
        ["rune slabs"]  = Books.RuneSlabs,
        ["lectern"]     = Books.Lectern,

        ["hung coat"]   = Clothes.HungCoat,
        ["gloves"]      = Clothes.Gloves,
        ["great boots"] = Clothes.GreatBoots,
        ["slippers"]    = Clothes.Slippers,

        ["cheese"]       = Food.Cheese,
        ["cake"]         = Food.Cake,
        ["sausage"]      = Food.Sausage,
        ["ham"]          = Food.HamOnPlate,
        ["soup bowl"]    = Food.SoupBowl,
        ["glasses"]      = Food.Glasses,
        ["straw bottle"] = Food.StrawBottle,
        ["bottles"]      = Food.Bottles,
        ["elixir"]       = Food.Elixir,
        ["mug"]          = Food.Mug,

        ["broom"]         = Tools.Broom,
        ["hung hammers"]  = Tools.HungHammers,
        ["rake"]          = Tools.Rake,
        ["garden shears"] = Tools.Shears,
        ["watering can"]  = Tools.WateringCan,
        ["scale comb"]    = Tools.ScaleComb,
        ["chains"]        = Tools.Chains,
        ["play shield"]   = Tools.PlayShield,

        ["key"]              = Valuables.Key,
        ["hung key"]         = Valuables.HungKey,
        ["garden gem"]       = Valuables.Gem,
        ["lost ring"]        = Valuables.LostRing,
        ["necklace cushion"] = Valuables.CushionOnPillar,
        ["necklace"]         = Valuables.Necklace,
        ["treasure"]         = Valuables.Treasure,
        ["wishes"]           = Valuables.Coins,

        // ---- Stages of the interface ----

        ["stall"]        = Dioramas.Stall,
        ["milestone"]    = Dioramas.Milestone,
        ["window house"] = Dioramas.WindowHouse,
        ["show chest"]   = Dioramas.ShowChest,
        ["flame"]        = Dioramas.Flame,
        ["backcloth"]    = Dioramas.Backcloth,
        ["notice board"] = Dioramas.NoticeBoard,
        ["parcel"]       = Dioramas.Parcel,
    };

    static ModelLibrary()
    {
        foreach (var (name, build) in HomeModels.Builders)
            Builders.Add(name, build);
    }

    /// <summary>Models that are already built. If several threads need the same model, one builds it and the others wait.</summary>
    static readonly ConcurrentDictionary<(string name, DungeonLook look, int variant), Lazy<ModelBuilder>> Built = [];

    public static IReadOnlyCollection<string> Names => Builders.Keys;

    /// <summary>Builds the models that don't exist yet, on all cores.</summary>
    internal static void Prepare(IEnumerable<(string name, int variant)> models, DungeonLook look)
    {
        var missing = models.Distinct()
            .Where(model => !(Built.TryGetValue((model.name, look, model.variant), out var existing) && existing.IsValueCreated)).ToArray();
        DedicatedThreads.For(missing.Length, i => Find(missing[i].name, look, missing[i].variant));
    }

    /// <summary>If the builder fails, the parts added so far remain. Without any, a box replaces the model, because the player may need it.</summary>
    internal static ModelBuilder Build(string name, Action<ModelBuilder> build, DungeonLook look, int variant)
    {
        var model = new ModelBuilder(look, variant);
        if (!ErrorGuard.Run($"The model '{name}'", () => build(model)) && model.Parts.Count == 0)
            model.Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.4f, 0), new(0.4f)));
        return model;
    }

    /// <summary>Bounding box in the coordinates of game objects: x points to the right, z ahead. Smoke and light don't count.</summary>
    public static (Vector3 min, Vector3 max) Measure(string name, int variant)
    {
        Vector3[] positions = [.. (Find(name, DungeonLooks.Crypt, variant)?.Parts ?? []).SelectMany(part => part.Mesh.Vertices)
            .Select(vertex => vertex.Position * new Vector3(-1, 1, 1))];
        return positions.Length == 0 ? (new(-0.5f, 0, -0.5f), new(0.5f, 1, 0.5f))
            : (positions.Aggregate(Vector3.Min), positions.Aggregate(Vector3.Max));
    }

    /// <summary>Equal models share their meshes. An unknown name is logged and returns null.</summary>
    internal static ModelBuilder? Find(Model model, DungeonLook look)
    {
        ModelBuilder? built = Find(model.model, look, model.variant);
        if (built == null)
            Log.Error($"{model.gameObject.source}: '{model.name}' uses the model '{model.model}', which doesn't exist.");
        return built;
    }

    internal static ModelBuilder? Find(string name, DungeonLook look, int variant)
    {
        if (!Builders.TryGetValue(name, out var build))
            return null;
        ModelBuilder model = Built.GetOrAdd((name, look, variant),
            static (key, build) => new(() => Build(key.name, build, key.look, key.variant)), build).Value;
        model.LastVisit = CacheGeneration.Number;
        return model;
    }

    public static void UnloadUnused()
    {
        foreach (var (key, model) in Built)
            if (model.IsValueCreated && model.Value.LastVisit != CacheGeneration.Number && Built.TryRemove(key, out _))
                foreach (ModelPart part in model.Value.Parts)
                    part.FreeBuffers();
    }
}
