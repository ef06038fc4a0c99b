namespace Definitions;

/// <summary>Questions to the definitions that several features share.</summary>
public static partial class DefinitionExtensions
{
    /// <summary>Never null: a missing setting gives each reader its own default.</summary>
    public static GameSettingDefinition GetSetting(this GameDefinitions definitions, string module, string key) =>
        definitions.FindSetting(module, key) ?? GameSettingDefinition.Empty;
}
