namespace Engine;

/// <summary>
/// Folders that code asks for by another name than they have: <c>settings/addresses.xml</c>. Where things differ only in their
/// model, one template serves for all of them.
/// </summary>
public sealed class Addresses : DataAsset
{
    [Wire]
    sealed class Folder
    {
        public string From = "", To = "", Template = "";
    }

    [Wire] List<Folder> _folder = [];

    /// <summary>The address as the content folder has it.</summary>
    internal string Translate(string address) =>
        Find(address) is { To: not "" } folder ? folder.To + address[folder.From.Length..] : address;

    /// <summary>What wears the model of that name, where no template has it; empty for nothing.</summary>
    internal string TemplateFor(string address) => Find(address)?.Template ?? "";

    Folder? Find(string address) => _folder.Find(folder => address.StartsWith(folder.From, StringComparison.Ordinal));
}
