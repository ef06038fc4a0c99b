namespace Hollowmere.Models;

/// <summary>Writes a reward as an object with the member "Items". The metadata is not written.</summary>
public sealed class RewardConverter : JsonConverter<Reward>
{
    public override Reward ReadJson(
        JsonReader reader, Type objectType, Reward existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        serializer.Deserialize<SerializedReward?>(reader) ?? Reward.Empty;

    public override void WriteJson(JsonWriter writer, Reward value, JsonSerializer serializer) =>
        serializer.Serialize(writer, new SerializedReward { Items = value.Items ?? [] });
}
