/*
 * Two views, one for the setup of this run and one for badge counts, each fill a shared kind of
 * table whenever they are enabled, so the figures are a snapshot from that moment. Both clear the
 * table first, then add headers, each followed by its rows. The table takes its rows from a pool,
 * which means that a row may have shown something else before and has to be set up completely each
 * time. A value that is still loading is handed over as a task, and the row fills itself in once
 * the task ends.
 */
using System.Net.NetworkInformation;
using System.Reflection;

namespace Hollowmere.DevTools;

/// <summary>A table with a name and a value in each row.</summary>
public sealed class DebugTable : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DebugRow _rowPrefab = null!;

    /// <summary>
    /// Counts the rows since the last header, so the shading below each header starts again with
    /// the even colour.
    /// </summary>
    int _index;

    /// <summary>
    /// Has to run before a view is filled again, or the rows of the previous time would stay above
    /// the new ones.
    /// </summary>
    public void Clear()
    {
        Context.Pool.ReturnChildren(_rowPrefab, Transform);
        _index = 0;
    }

    public void AddHeader(string name)
    {
        Context.Pool.Retrieve(_rowPrefab, Transform)!.InitHeader(name);
        _index = 0;
    }

    /// <summary>
    /// A null value becomes empty text, so the row still appears and shows that there is nothing
    /// for this name.
    /// </summary>
    public void AddRow(string name, string? value) => Context.Pool.Retrieve(_rowPrefab, Transform)!.Init(name, value ?? "", _index++);

    /// <summary>Adds a row whose value comes later.</summary>
    public void AddRow(string name, Task<string> value) => Context.Pool.Retrieve(_rowPrefab, Transform)!.Init(name, value, _index++);
}

/// <summary>Shows how this run of the game is set up.</summary>
public sealed class DebugValuesTable : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// Leaves out static members and those inherited from a base type.
    /// </summary>
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    [Wire] DebugTable _table = null!;

    /// <summary>Adds a header with the name of the object's type, and a row for each of its public members.</summary>
    public void GenerateRows(object record)
    {
        var type = record.GetType();
        _table.AddHeader(type.Name);
        foreach (var field in type.GetFields(Declared)) _table.AddRow(field.Name, $"{field.GetValue(record)}");
        foreach (var property in type.GetProperties(Declared)) _table.AddRow(property.Name, $"{property.GetValue(record)}");
    }

    protected override void WhenEnabled()
    {
        var (main, config) = (Context.CommonApplication!.GetContext<MainContext>(), Context.AppConfig);
        // Keeps only scheme, host and port of the command address. It stands in below for an
        // address that the configuration leaves empty.
        string local = new Uri(main.Backend.GetUrl(OrvelEndpoints.CommandProcessing)).GetLeftPart(UriPartial.Authority);
        _table.Clear();
        _table.AddHeader("Game");
        _table.AddRow("Player Id:", main.SessionInfo.LoginData?.Profile?.PlayerId);
        _table.AddRow("Api Url:", config.ApiUrl == "" ? local : config.ApiUrl);
        _table.AddRow("Cdn Url:", config.CdnUrl == "" ? local : config.CdnUrl);
        // Takes the part after the last slash, so "a/b/c" gives "c". If the data or its address is
        // null, the whole chain gives null and the value stays empty.
        _table.AddRow("Definitions:", main.SessionInfo.DefinitionsData?.Url?.Split('/')[^1]);
        _table.AddRow("App Id:", RuntimeData.ProjectCode);
        _table.AddRow("Device Id:", config.DeviceId);
        // Passes the task itself, not its result, so the rows below do not wait for the
        // identifier.
        _table.AddRow("Ad Id:", GetAdvertisingIdentifier());
        _table.AddRow("FCM Token:", main.Backend.NotificationToken);
        _table.AddRow("Connection:", NetworkInterface.GetIsNetworkAvailable() ? "Wifi/LAN" : "No connection");
        _table.AddRow("Data folder:", Device.DataFolder);
        _table.AddRow("Resolution:", $"{Device.Size.X}x{Device.Size.Y}");
        _table.AddRow("Graphics:", $"{Device.Gpu.Name}, {Device.Gpu.Version}");
        _table.AddRow("Safe area:", $"{Device.SafeArea.Min} to {Device.SafeArea.Max}");
        GenerateRows(main.Backend.Configuration);
        foreach (var one in RuntimeData.GetRuntimeDataObject<QorinRuntimeData>()?.Configs ?? []) GenerateRows(one);
    }

    static async Task<string> GetAdvertisingIdentifier()
    {
        var (id, isTrackingEnabled, error) = await AdvertisingIdentifierManager.GetAdvertisingIdentifier();
        return $"{id} {isTrackingEnabled} {AdvertisingIdentifierManager.TrackingAuthorizationStatus} {error}";
    }
}

/// <summary>Shows the count of every badge.</summary>
public sealed class DebugNotificationsTable : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DebugTable _table = null!;

    protected override void WhenEnabled()
    {
        var badges = new List<(string Identifier, int Value)>();
        Context.GameNotifications.GetAll(badges);
        _table.Clear();
        _table.AddHeader("Badges");
        foreach (var (name, count) in badges) _table.AddRow(name, $"{count}");
    }
}

public sealed class DebugRow : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Color _odd, _even, _header;
    [Wire] Image _background = null!;
    [Wire] Text _nameText = null!, _valueText = null!;
    [Wire] Button _copyButton = null!;

    /// <summary>
    /// Empties the value and hides the copy button, because a pooled row may have been an ordinary
    /// one before.
    /// </summary>
    public void InitHeader(string name)
    {
        (_nameText.Value, _valueText.Value, _background.Color) = (name, "", _header);
        _copyButton.SetActive(false);
    }

    public void Init(string name, Task<string> value, int index)
    {
        // Goes first because Show compares the name set here, and because a task that has already
        // ended lets Show write its text at once, which this empty value would otherwise
        // overwrite.
        Init(name, "", index);
        Show(name, value, index).Forget();
    }

    public void Init(string name, string value, int index)
    {
        (_nameText.Value, _valueText.Value, _background.Color) = (name, value, index % 2 == 0 ? _even : _odd);
        _copyButton.SetActive(true);
        // The listener captures this value, so the second Init after loading is what makes the
        // button copy the loaded text.
        _copyButton.SetOnClickListener(() =>
        {
            Device.Clipboard = value;
            Log.Debug($"{name} {value}");
            Context.Notifications.Show("Copied to clipboard!");
        });
    }

    /// <summary>Shows a value as soon as it is there, unless the row has another use by then.</summary>
    async Task Show(string name, Task<string> value, int index)
    {
        string text = await value;
        // During the wait the row may have been destroyed, or returned to the pool and given
        // another name. The late text is then dropped.
        if (this.Alive() && _nameText.Value == name) Init(name, text, index);
    }
}
