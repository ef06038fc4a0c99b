namespace Definitions;

/// <summary>Lookups in the definitions that several features share.</summary>
public static partial class DefinitionExtensions
{
    /// <summary>Never returns null: if the setting is missing, its getters return the caller's default.</summary>
    public static GameSettingDefinition GetSetting(this GameDefinitions definitions, string module, string key) =>
        definitions.FindSetting(module, key) ?? GameSettingDefinition.Empty;
}
