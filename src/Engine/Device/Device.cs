namespace Engine;

/// <summary>The machine on which the game of this thread runs.</summary>
public static class Device
{
    const string IdFile = "device";

    /// <summary>The folder of the player's files.</summary>
    public static string DataFolder => Host.Current.DataFolder;

    /// <summary>Tells installations apart. No secret, and no trace of the machine or its user.</summary>
    public static string Id
    {
        get
        {
            string path = Path.Combine(DataFolder, IdFile);
            if (!File.Exists(path)) WholeFile.Write(path, Guid.NewGuid().ToString());
            return File.ReadAllText(path);
        }
    }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => Host.Current.Quits = true;

    public static void OpenUrl(string url) => Host.Current.MachineDevice.OpenUrl(url);
}
