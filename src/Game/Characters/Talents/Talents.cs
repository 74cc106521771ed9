namespace Pell2;

// The texts of the first six contain their numbers. If you change a bonus there, change it in all languages.
//                                            cost, value in the description, required talent
public class FortuneT1() :         BaseTalent(1, bonus: 1);    // action points
public class FortuneT2() :         BaseTalent(2, 0, nameof(FortuneT1), bonus: 2);
public class GuidanceT1() :        BaseTalent(1, bonus: 1);    // action points that can be saved
public class GuidanceT2() :        BaseTalent(2, 0, nameof(GuidanceT1), bonus: 2);          // also starts with one more
public class ShieldOfNatureT1() :  BaseTalent(1, bonus: 50);   // % of the first hit
public class ShieldOfNatureT2() :  BaseTalent(2, 0, nameof(ShieldOfNatureT1), bonus: 100);
public class WillpowerT1() :       BaseTalent(1, 2);
public class WillpowerT2() :       BaseTalent(2, 5, nameof(WillpowerT1));
public class WillpowerT3() :       BaseTalent(3, 12, nameof(WillpowerT2));
public class ResilienceT1() :      BaseTalent(1, 3);
public class ResilienceT2() :      BaseTalent(2, 7, nameof(ResilienceT1));
public class ResilienceT3() :      BaseTalent(3, 15, nameof(ResilienceT2));
public class MarksmanT1() :        BaseTalent(1, 5);
public class MarksmanT2() :        BaseTalent(2, 10, nameof(MarksmanT1));
public class MarksmanT3() :        BaseTalent(3, 15, nameof(MarksmanT2));
public class SwordMasteryT1() :    BaseTalent(1, 5);
public class SwordMasteryT2() :    BaseTalent(2, 10, nameof(SwordMasteryT1));
public class SwordMasteryT3() :    BaseTalent(3, 15, nameof(SwordMasteryT2));
public class WandMasteryT1() :     BaseTalent(1, 5);
public class WandMasteryT2() :     BaseTalent(2, 10, nameof(WandMasteryT1));
public class WandMasteryT3() :     BaseTalent(3, 15, nameof(WandMasteryT2));
public class DemolisherT1() :      BaseTalent(1, 15);
public class DemolisherT2() :      BaseTalent(2, 25, nameof(DemolisherT1));
public class DemolisherT3() :      BaseTalent(3, 35, nameof(DemolisherT2));
public class SecretSenseT1() :     BaseTalent(1, 5);
public class SecretSenseT2() :     BaseTalent(2, 10, nameof(SecretSenseT1));
