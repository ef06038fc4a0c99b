namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public SharedMaterialManager SharedMaterials => GetManager<SharedMaterialManager>()!;
}
