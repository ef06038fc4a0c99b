namespace Hollowmere.Backend;

/// <summary>One instance of every service class.</summary>
public sealed class ServiceProvider
{
    readonly Dictionary<Type, ServiceBase> _services = [];

    public void CreateServices(IEnumerable<Assembly> assemblies, BackendFacade backend)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetClassesAssignableTo<ServiceBase>()))
        {
            var service = (ServiceBase)Activator.CreateInstance(type)!;
            service.Init(backend);
            _services[type] = service;
        }
    }

    public T? Get<T>() where T : class => _services.GetValueOrDefault(typeof(T)) as T;
}
