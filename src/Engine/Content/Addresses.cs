namespace Engine;

/// <summary>Folders that code asks for by another name than they have: <c>settings/addresses.xml</c>.</summary>
public sealed class Addresses : DataAsset
{
    [Wire]
    sealed class Folder
    {
        public string From = "", To = "";
    }

    [Wire] List<Folder> _folder = [];

    /// <summary>The address as the content folder has it.</summary>
    internal string Translate(string address)
    {
        foreach (var folder in _folder)
        {
            if (address.StartsWith(folder.From, StringComparison.Ordinal)) return folder.To + address[folder.From.Length..];
        }
        return address;
    }
}
