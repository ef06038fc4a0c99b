namespace Utils;

public static class UriUtils
{
    public static string AppendQueryParam(string url, string name, string value) => UriExtensions.AppendQueryParam(url, name, value);
}
