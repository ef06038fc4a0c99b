using System.Reflection;

namespace Hollowmere.DevTools;

/// <summary>Names and values in rows, read anew whenever the table is shown.</summary>
public abstract class DebugTable : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DebugRow _rowPrefab = null!;

    int _index;

    protected abstract void Fill();

    protected override void WhenEnabled()
    {
        Context.Pool.ReturnChildren(_rowPrefab, Transform);
        Fill();
    }

    protected void AddHeader(string name)
    {
        Context.Pool.Retrieve(_rowPrefab, Transform)!.InitHeader(name);
        _index = 0;
    }

    protected void AddRow(string name, object? value) => Context.Pool.Retrieve(_rowPrefab, Transform)!.Init(name, $"{value}", _index++);
}

public sealed class DebugValuesTable : DebugTable
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    protected override void Fill()
    {
        var (main, config) = (Context.CommonApplication!.GetContext<MainContext>(), Context.AppConfig);
        AddHeader("Game");
        AddRow("Player Id:", main.SessionInfo.LoginData?.Profile?.PlayerId);
        string local = new Uri(main.Backend.GetUrl(OrvelEndpoints.CommandProcessing)).GetLeftPart(UriPartial.Authority);
        AddRow("Api Url:", config.ApiUrl == "" ? local : config.ApiUrl);
        AddRow("Cdn Url:", config.CdnUrl == "" ? local : config.CdnUrl);
        AddRow("Definitions:", main.SessionInfo.DefinitionsData?.Url?.Split('/')[^1]);
        AddRow("Device Id:", config.DeviceId);
        AddRow("Data folder:", Device.DataFolder);
        AddRow("Resolution:", $"{Device.Size.X}x{Device.Size.Y}");
        AddRow("Safe area:", $"{Device.SafeArea.Min} to {Device.SafeArea.Max}");
        GenerateRows(main.Backend.Configuration);
    }

    void GenerateRows(object record)
    {
        AddHeader(record.GetType().Name);
        foreach (var field in record.GetType().GetFields(Declared)) AddRow(field.Name, field.GetValue(record));
        foreach (var property in record.GetType().GetProperties(Declared)) AddRow(property.Name, property.GetValue(record));
    }
}

/// <summary>Shows the count of every badge.</summary>
public sealed class DebugNotificationsTable : DebugTable
{
    protected override void Fill()
    {
        var badges = new List<(string Identifier, int Value)>();
        Context.GameNotifications.GetAll(badges);
        AddHeader("Badges");
        foreach (var (name, count) in badges) AddRow(name, count);
    }
}

public sealed class DebugRow : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Color _odd, _even, _header;
    [Wire] Image _background = null!;
    [Wire] Text _nameText = null!, _valueText = null!;
    [Wire] Button _copyButton = null!;

    public void InitHeader(string name)
    {
        (_nameText.Value, _valueText.Value, _background.Color) = (name, "", _header);
        _copyButton.SetActive(false);
    }

    public void Init(string name, string value, int index)
    {
        (_nameText.Value, _valueText.Value, _background.Color) = (name, value, index % 2 == 0 ? _even : _odd);
        _copyButton.SetActive(true);
        _copyButton.SetOnClickListener(() =>
        {
            Device.Clipboard = value;
            Context.Notifications.Show("Copied to clipboard!");
        });
    }
}
