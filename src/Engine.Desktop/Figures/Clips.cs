namespace Engine.Desktop;

static class Clips
{
    /// <summary>Some kinds have their own way to move, the others share one.</summary>
    public static Clip For(BodyKind kind, string name) =>
        All.TryGetValue($"{kind}/{name}", out Clip? own) ? own : All[name];

    public static readonly Dictionary<string, Clip> All = new()
    {
        ["idle"] = new(2.8f, isLoop: true, """
            spine.x   0:2   .5:5    1:2
            head.x    0:-2  .5:-4   1:-2
            head.y    0:-5  .4:6    1:-5
            armR.z    0:-9  .5:-13  1:-9
            armL.z    0:9   .5:13   1:9
            armR.x    0:-4  .5:2    1:-4
            foreR.x   0:-22 .5:-27  1:-22
            foreL.x   0:-18 .5:-24  1:-18
            hips.lift 0:0   .5:-.008 1:0
            """),
        ["walk"] = new(1.0f, isLoop: true, """
            thighL.x  0:-28 .5:26  1:-28
            thighR.x  0:26  .5:-28 1:26
            shinL.x   0:6   .25:8  .5:12 .75:52 1:6
            shinR.x   0:12  .25:52 .5:6  .75:8  1:12
            armL.x    0:24  .5:-24 1:24
            armR.x    0:-24 .5:24  1:-24
            foreL.x   0:-14 .5:-34 1:-14
            foreR.x   0:-34 .5:-14 1:-34
            spine.y   0:-7  .5:7   1:-7
            hips.lift 0:-.014 .25:.010 .5:-.014 .75:.010 1:-.014
            """),
        ["attack"] = new(0.9f, isLoop: false, """
            armR.x    0:-4  .34:-165 .42:-168 .54:-38 .7:-30 1:-4
            foreR.x   0:-22 .34:-62  .54:-6   .7:-10  1:-22
            spine.x   0:2   .34:-14  .54:26   .7:22   1:2
            spine.y   0:0   .34:-24  .54:20   .7:16   1:0
            thighL.x  0:0   .34:6    .54:-26  .7:-24  1:0
            thighR.x  0:0   .54:16   1:0
            """),
        ["slash"] = new(0.9f, isLoop: false, """
            armR.x    0:-4  .30:-78 .38:-80 .56:-74 .7:-60 1:-4
            armR.y    0:0   .30:-95 .38:-98 .56:58  .7:50  1:0
            foreR.x   0:-22 .30:-70 .38:-70 .56:-8  .7:-20 1:-22
            weapon.x  0:0   .30:60  .56:70  .7:40   1:0
            armL.x    0:0   .30:-30 .56:24  1:0
            foreL.x   0:-18 .30:-50 .56:-30 1:-18
            spine.y   0:0   .30:-36 .38:-38 .56:40  .7:34  1:0
            spine.x   0:2   .30:-4  .56:12  1:2
            thighL.x  0:0   .38:-6  .56:-24 .7:-20  1:0
            thighR.x  0:0   .56:14  1:0
            """),
        ["cast"] = new(1.2f, isLoop: false, """
            armR.x    0:-4  .35:-158 .48:-164 .60:-86 .85:-82 1:-4
            armL.x    0:-4  .35:-158 .48:-164 .60:-86 .85:-82 1:-4
            armR.z    0:-9  .35:-24  .60:10   1:-9
            armL.z    0:9   .35:24   .60:-10  1:9
            foreR.x   0:-22 .35:-34  .60:-4   1:-22
            foreL.x   0:-18 .35:-34  .60:-4   1:-18
            spine.x   0:2   .48:-14  .60:14   .85:12 1:2
            head.x    0:-2  .48:-18  .60:-8   1:-2
            thighL.x  0:0   .48:4    .60:-20  .85:-18 1:0
            thighR.x  0:0   .60:12   1:0
            """),
        ["knockdown"] = new(2.8f, isLoop: false, """
            root.x    0:0  .14:-10 .33:-86 .37:-80 .41:-88 .55:-88 .74:-14 .86:0 1:0
            hips.lift 0:0  .55:0   .74:-.21 .82:-.18 1:0
            spine.x   0:2  .14:18  .37:-8  .55:-4  .70:46  .82:34  1:2
            head.x    0:0  .55:0   .70:-20 .82:-24 1:-2
            thighL.x  0:0  .14:-38 .37:-12 .55:-8  .74:-86 .82:-78 1:0
            shinL.x   0:0  .14:60  .37:20  .55:14  .74:92  .82:82  1:0
            thighR.x  0:0  .55:0   .74:-52 .82:-44 1:0
            shinR.x   0:0  .55:0   .74:112 .82:96  1:0
            armL.z    0:9  .32:70  .55:62  .74:16  1:9
            armR.z    0:-9 .32:-80 .55:-70 .74:-16 1:-9
            armL.x    0:0  .55:0   .70:-40 .82:-30 1:0
            armR.x    0:0  .55:0   .70:-20 .82:-20 1:-4
            """),
        ["hit"] = new(0.45f, isLoop: false, """
            spine.x   0:2  .2:-24 .5:-10 1:2
            head.x    0:0  .2:-22 .6:8   1:0
            armL.z    0:9  .2:38  1:9
            armR.z    0:-9 .2:-38 1:-9
            """),
        ["die"] = new(1.3f, isLoop: false, """
            root.x    0:0  .3:-10 .72:-86 .8:-80 .9:-88 1:-88
            spine.x   0:2  .3:18  .8:-8   1:-4
            thighL.x  0:0  .3:-38 .8:-12  1:-8
            shinL.x   0:0  .3:60  .8:20   1:14
            armL.z    0:9  .7:70  1:62
            armR.z    0:-9 .7:-80 1:-70
            """),

        ["Wolf/idle"] = new(2.6f, isLoop: true, """
            neck.x    0:0   .5:6   1:0
            tail.y    0:-12 .25:12 .5:-12 .75:12 1:-12
            body.lift 0:0   .5:-.01 1:0
            """),
        ["Wolf/walk"] = new(0.8f, isLoop: true, """
            upperFrontR.x 0:-26 .5:26  1:-26
            upperBackL.x  0:-26 .5:26  1:-26
            upperFrontL.x 0:26  .5:-26 1:26
            upperBackR.x  0:26  .5:-26 1:26
            lowerFrontR.x 0:0   .5:10  .75:-44 1:0
            lowerBackL.x  0:0   .5:30  .75:50  1:0
            lowerFrontL.x 0:10  .25:-44 .5:0   1:10
            lowerBackR.x  0:30  .25:50  .5:0   1:30
            neck.x        0:4   .25:-3  .5:4   .75:-3 1:4
            tail.x        0:10  .5:20   1:10
            """),
        ["Spider/idle"] = new(2.0f, isLoop: true, """
            body.lift 0:0 .5:-.03 1:0
            leg0.z    0:0 .3:3    1:0
            leg5.z    0:0 .6:-3   1:0
            """),
        ["Elemental/idle"] = new(2.4f, isLoop: true, """
            root.lift 0:0   .5:.06 1:0
            armL.z    0:18  .5:30  1:18
            armR.z    0:-18 .5:-30 1:-18
            body.y    0:-8  .5:8   1:-8
            """),
    };
}
