namespace Utils;

/// <summary>Reads and writes JSON with the serializer's default settings. Errors are logged instead of thrown.</summary>
public static class JsonUtils
{
    const string LogTag = "JsonUtils";

    public static bool TrySerialize(object value, out string json)
    {
        json = "";
        if (!IsSerializable(value.GetType()))
        {
            Log.Error($"Can't serialize type '{value.GetType().Name}' to json. Type is not serializable!", LogTag);
            return false;
        }
        try
        {
            json = JsonConvert.SerializeObject(value);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"Failed to serialize object '{value}'. Reason: {error.Message}\n\n{error.StackTrace}", LogTag);
            return false;
        }
    }

    public static bool TryDeserialize<T>(string json, out T? value)
    {
        try
        {
            value = JsonConvert.DeserializeObject<T>(json);
            return true;
        }
        catch (Exception error)
        {
            value = default;
            Log.Error($"Failed to deserialize object of type '{typeof(T).Name}'. Reason: {error.Message} | Json: {json}");
            return false;
        }
    }

    /// <summary>Delegates, pointers and streams cannot be represented as JSON.</summary>
    static bool IsSerializable(Type type) =>
        !type.IsPointer && !type.IsAssignableTo(typeof(Delegate)) && !type.IsAssignableTo(typeof(Stream));
}
