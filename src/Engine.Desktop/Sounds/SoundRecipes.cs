namespace Engine.Desktop;

/// <summary>
/// Sounds as text, one voice on a line: wave, start, length, pitch from>to, gain, attack, lowpass from>to, highpass.
/// Times are seconds, pitches and filters Hz. "room" gives the share of echo.
/// </summary>
static class SoundRecipes
{
    public const float Loud = 0.8f;
    public const float Quiet = 0.45f;

    public static readonly Dictionary<string, (float peak, string text)> All = new()
    {
        ["step_stone"] = (Quiet, """
            sine  0    .10  105>52  .75 .002 9000>9000
            noise 0    .055 0>0     .50 .001 2600>500
            noise .045 .06  0>0     .16 .008 5200>2200 900
            room .16
            """),
        ["hit_sword"] = (Loud, """
            noise 0    .13  0>0       .30 .09   1500>7000  700
            noise .11  .035 0>0       .9  .0005 12000>3000 600
            metal .11  .62  1730>1715 .34 .0005 12000>5000
            metal .113 .35  2680>2660 .16 .0005 14000>6000
            sine  .11  .14  170>58    .8  .001  9000>9000
            room .14
            """),
        ["chest_open"] = (Loud, """
            wood  0    .07  820>800   .6  .001 6000>3000
            metal .015 .10  2900>2900 .10 .001 9000>6000
            creak .10  .62  38>74     .42 .06  2300>3300 350
            wood  .74  .22  190>170   .85 .002 2500>900
            noise .74  .05  0>0       .25 .001 3000>800
            bell  .86  .9   1175>1175 .10 .003 9000>7000
            bell  .95  .9   1760>1760 .09 .003 9000>7000
            bell  1.04 1.1  2349>2349 .08 .003 9000>7000
            room .24
            """),
        ["spell_frost"] = (Loud, """
            noise 0    .55  0>0         .34 .34  900>7500 500
            saw   0    .50  147>294     .16 .30  500>2600
            saw   0    .50  148.2>296.5 .16 .30  500>2600
            sine  .48  .45  130>44      .7  .002 9000>9000
            noise .48  .30  0>0         .38 .001 9000>1200 400
            bell  .50  1.2  1568>1568   .14 .002 12000>9000
            bell  .56  1.2  2093>2093   .12 .002 12000>9000
            bell  .62  1.3  2637>2637   .11 .002 12000>9000
            bell  .70  1.4  3136>3136   .09 .002 12000>9000
            room .34
            """),
        ["ui_click"] = (Quiet, """
            wood  0    .045 1350>1300 .55 .0005 7000>3000
            sine  0    .03  620>480   .25 .001  9000>9000
            room .03
            """),
        ["coin"] = (Loud, """
            metal 0    .42  3720>3715 .26 .0005 16000>9000
            metal .065 .50  4480>4475 .24 .0005 16000>9000
            metal .15  .36  3960>3955 .13 .0005 16000>9000
            noise 0    .006 0>0       .3  .0005 12000>9000 3000
            room .08
            """),
    };
}
