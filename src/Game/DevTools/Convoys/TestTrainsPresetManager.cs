/*
 * Keeps each train as JSON in the preferences, under the class name followed by the train's name,
 * and the set of listed names as a JSON array under the class name alone. The buttons change both
 * and then rebuild the list. The static Load and Save touch a single train and not the set, so
 * TestConvoyPicker can keep its last train as "default" without adding an entry to the list.
 */
namespace Hollowmere.DevTools;

/// <summary>Keeps trains under names, on this machine.</summary>
public sealed class TestTrainsPresetManager : OrvelKestraBehavior<PresentationContext>
{
    const string Key = nameof(TestTrainsPresetManager);

    [Wire] TestConvoyPicker _testConvoyPicker = null!;
    [Wire] TestSceneButtonBehaviour _selectionButtonPrefab = null!;
    [Wire] UiRect _listParent = null!;
    [Wire] TextField _presetName = null!;
    [Wire] Button _saveButton = null!, _deleteButton = null!;
    [Wire] Color _activeColor = Color.White;

    SortedSet<string> _data = [];

    /// <summary>
    /// A name without an entry is read as an empty object, which yields the initial values of
    /// TestComposition, not null.
    /// </summary>
    public static TestComposition? Load(string name) =>
        JsonUtils.TryDeserialize(Preferences.Get(Key + name, "{}"), out TestComposition? kept) ? kept : null;

    public static void Save(string name, TestComposition composition)
    {
        if (JsonUtils.TrySerialize(composition, out string json)) Preferences.Set(Key + name, json);
    }

    public void RefreshUI()
    {
        Context.Pool.ReturnChildren(_selectionButtonPrefab, _listParent);
        foreach (string name in _data)
        {
            var button = Context.Pool.Retrieve(_selectionButtonPrefab, _listParent)!;
            button.Init(name, () => LoadData(name), _activeColor, -1);
            button.Select(name == _presetName.Value.Trim());
        }
    }

    /// <summary>Restores a train that was kept under this name.</summary>
    public void LoadData(string id)
    {
        _testConvoyPicker.LoadData(id);
        // RefreshUI colours the button whose name equals this field, so the field must be set
        // first.
        _presetName.Value = id;
        RefreshUI();
    }

    protected override void WhenCreated()
    {
        if (JsonUtils.TryDeserialize(Preferences.Get(Key, "[]"), out SortedSet<string>? names)) _data = names!;
        _saveButton.SetOnClickListener(OnSaveButtonClick);
        _deleteButton.SetOnClickListener(OnDeleteButtonClick);
    }

    void OnSaveButtonClick()
    {
        // A name of blanks alone ends here. A name that exists already has its train overwritten,
        // and the set still holds it once.
        if (_presetName.Value.Trim() is not { Length: > 0 } name) return;
        _testConvoyPicker.SaveData(name);
        _data.Add(name);
        Store();
    }

    void OnDeleteButtonClick()
    {
        string name = _presetName.Value.Trim();
        // Only a listed name loses its train, so typing "default" leaves the picker's last train
        // alone unless that name was saved here too.
        if (_data.Remove(name)) Preferences.Delete(Key + name);
        Store();
    }

    void Store()
    {
        if (JsonUtils.TrySerialize(_data, out string json)) Preferences.Set(Key, json);
        RefreshUI();
    }
}
