using Newtonsoft.Json;

namespace Pell2;

// What a saved game keeps of the house. Names and order of the fields are the format of saves and of shared codes.
public partial class PlayerHousingManager
{
    public class PlayerHousingSaveData
    {
        public string name = "";
        public int musicIndex = -1;
        public LightColour lightColor;
        public List<PlayerHousingElementData> elements = [];

        /// <summary>What a saved list holds takes the place of these, or they would be there once more after each start.</summary>
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<string>? unlockedElements =
        [
            "Fat02", "Fat01", "Dust01", "Fire1", "Wall1", "Pillar1", "Pillar01_b", "Pillar02_b", "Chair02", "Chair01", "Chair03", "Table01",
            "Bed01", "Carpet01", "Carpet02", "Building16_b", "Curtain02_b", "Sword03", "Candle03", "MusicSelection",
        ];

        /// <summary>When something was last taken from each kind of thing that grows back.</summary>
        public Dictionary<string, CollectibleIngredientData>? collectibleIngredients = [];
    }

    /// <summary>One thing that stands in the house. Codes are long enough with short names.</summary>
    public struct PlayerHousingElementData
    {
        public string? n;
        public float pX, pY, pZ;

        /// <summary>Its yaw.</summary>
        public float rY;

        /// <summary>Its size.</summary>
        public float s;
    }

    /// <summary>Each part from 0 to 255. Four zeros are no colour but the house's own light.</summary>
    public readonly record struct LightColour(byte r, byte g, byte b, byte a);
}
