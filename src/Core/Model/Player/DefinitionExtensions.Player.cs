namespace Definitions;

public static partial class DefinitionExtensions
{
    public static AvatarDefinition GetOrDefaultAvatar(this GameDefinitions definitions, int avatarId) =>
        definitions.Find<AvatarDefinition>(avatarId)
        ?? definitions.Get<AvatarDefinition>(definitions.GetSetting("player", GameSettingKey.DefaultAvatarId));
}
