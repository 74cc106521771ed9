using Newtonsoft.Json;

namespace Pell2;

// Saved data of the house. Names and order of the fields are part of the format of save files and house codes.
public partial class PlayerHousingManager
{
    public class PlayerHousingSaveData
    {
        public string name = "";
        public int musicIndex = -1;
        public LightColour lightColor;
        public List<PlayerHousingElementData> elements = [];

        /// <summary>A loaded list replaces these default values. Otherwise they would be added again with every load.</summary>
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<string>? unlockedElements =
        [
            "Fat02", "Fat01", "Dust01", "Fire1", "Wall1", "Pillar1", "Pillar01_b", "Pillar02_b", "Chair02", "Chair01", "Chair03", "Table01",
            "Bed01", "Carpet01", "Carpet02", "Building16_b", "Curtain02_b", "Sword03", "Candle03", "MusicSelection",
        ];

        /// <summary>Time of the last harvest, by name of the furniture.</summary>
        public Dictionary<string, CollectibleIngredientData>? collectibleIngredients = [];
    }

    /// <summary>One piece of furniture in the house. The names are short to keep house codes short.</summary>
    public struct PlayerHousingElementData
    {
        public string? n;
        public float pX, pY, pZ;

        /// <summary>Yaw in degrees.</summary>
        public float rY;

        /// <summary>Scale.</summary>
        public float s;
    }

    /// <summary>Channels from 0 to 255. All zeros stand for the default light of the house.</summary>
    public readonly record struct LightColour(byte r, byte g, byte b, byte a);
}
