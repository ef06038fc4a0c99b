using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Hollowmere.Services;

[DwhEvent("device_ad_id_obtained")]
public sealed record AdvertisingIdEvent(string Platform, string? Id, bool TrackingEnabled) : DwhEventBase;

[DwhEvent("capabilities")]
public sealed record CapabilitiesEvent(
    string Os, string OsVersion, int ResolutionX, int ResolutionY, int Dpi, string Language, string DeviceModel, int SystemMemorySize)
    : DwhEventBase;

[DwhEvent("device_info")]
public sealed record DeviceInfoEvent(
    string KestraVersion, string? DefinitionVersion, string ConnectionType, DeviceInfo Device, ScreenInfo Screen, CpuInfo Cpu, GpuInfo Gpu)
    : DwhEventBase;

public sealed record DeviceInfo(string Model, string OperatingSystem, string? Language);

public sealed record ScreenInfo(string Size, int Dpi, int RefreshRate);

public sealed record CpuInfo(string ProcessorType, int ProcessorCount, int MemorySize);

/// <summary>What kind of machine the game runs on. Nothing here names the machine or its user.</summary>
public partial class DwhEventTracking
{
    protected static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    static string System => RuntimeInformation.OSDescription;
    static string Model => RuntimeInformation.RuntimeIdentifier;
    static string Processor => RuntimeInformation.ProcessArchitecture.ToString();
    static string ConnectionType => NetworkInterface.GetIsNetworkAvailable() ? "wifi/lan" : "none";
    static int Megabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public void SendCapabilities() =>
        Send(new CapabilitiesEvent(
            Platform, System, Device.Size.X, Device.Size.Y, Device.Dpi, CultureInfo.CurrentUICulture.EnglishName, Model, Megabytes));

    public void SendDeviceInfo(string? language, string? definitionVersion) => Send(new DeviceInfoEvent(
        RuntimeInformation.FrameworkDescription, definitionVersion, ConnectionType, new(Model, System, language),
        new($"{Device.Size.X}x{Device.Size.Y}", Device.Dpi, Device.TargetFps), new(Processor, Environment.ProcessorCount, Megabytes),
        Device.Gpu));

    public void SendSystemInfo() => DwhService.SendEvent("system_info", new
    {
        deviceModel = Model,
        operatingSystem = System,
        processorType = Processor,
        processorCount = Environment.ProcessorCount,
        systemMemorySize = Megabytes,
        graphicsDeviceName = Device.Gpu.Name,
        graphicsDeviceVersion = Device.Gpu.Version,
        maxTextureSize = Device.Gpu.MaxTextureSize,
    });
}
