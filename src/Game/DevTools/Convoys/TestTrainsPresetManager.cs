namespace Hollowmere.DevTools;

/// <summary>Keeps trains under names, on this machine.</summary>
public sealed class TestTrainsPresetManager : OrvelKestraBehavior<PresentationContext>
{
    const string Key = nameof(TestTrainsPresetManager);

    [Wire] TextField _presetName = null!;
    [Wire] Button _saveButton = null!, _deleteButton = null!;
    [Wire] UiRect _listParent = null!;
    [Wire] ToggleBehaviour _selectionButtonPrefab = null!;

    SortedSet<string> _names = [];

    public static TestComposition? Load(string name) =>
        JsonUtils.TryDeserialize(Preferences.Get(Key + name, "{}"), out TestComposition? kept) ? kept : null;

    public static void Save(string name, TestComposition composition)
    {
        if (JsonUtils.TrySerialize(composition, out string json)) Preferences.Set(Key + name, json);
    }

    /// <param name="compose">Returns the train to save.</param>
    /// <param name="show">Receives the train that was chosen.</param>
    public void Init(Func<TestComposition> compose, Action<TestComposition> show)
    {
        _names = JsonUtils.TryDeserialize(Preferences.Get(Key, "[]"), out SortedSet<string>? names) ? names! : [];
        _saveButton.SetOnClickListener(() => Change(name =>
        {
            Save(name, compose());
            _names.Add(name);
        }));
        _deleteButton.SetOnClickListener(() => Change(name =>
        {
            if (_names.Remove(name)) Preferences.Delete(Key + name);
        }));
        RefreshUI(show);

        void Change(Action<string> change)
        {
            if (_presetName.Value.Trim() is not { Length: > 0 } name) return;
            change(name);
            if (JsonUtils.TrySerialize(_names, out string json)) Preferences.Set(Key, json);
            RefreshUI(show);
        }
    }

    void RefreshUI(Action<TestComposition> show)
    {
        Context.Pool.ReturnChildren(_selectionButtonPrefab, _listParent);
        foreach (string name in _names)
        {
            Context.Pool.Retrieve(_selectionButtonPrefab, _listParent)!.Init(name == _presetName.Value.Trim(), name, _ =>
            {
                _presetName.Value = name;
                show(Load(name)!);
                ScheduleOnNextTick(() => RefreshUI(show));
            });
        }
    }
}
