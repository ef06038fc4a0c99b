namespace Engine;

/// <summary>
/// Maps folder names that code uses to those of the content folder: <c>settings/addresses.xml</c>. If the things of a folder differ only in
/// their model, one template serves for all of them.
/// </summary>
public sealed class Addresses : DataAsset
{
    [Wire]
    sealed class Folder
    {
        public string From = "", To = "", Template = "";
    }

    [Wire] List<Folder> _folder = [];

    /// <summary>Returns the address under which the content folder has this thing.</summary>
    internal string Translate(string address) =>
        Find(address) is { To: not "" } folder ? folder.To + address[folder.From.Length..] : address;

    /// <summary>
    /// Returns the template that shows the model of that name if the address has no template of its own; empty if there is none.
    /// </summary>
    internal string TemplateFor(string address) => Find(address)?.Template ?? "";

    Folder? Find(string address) => _folder.Find(folder => address.StartsWith(folder.From, StringComparison.Ordinal));
}
