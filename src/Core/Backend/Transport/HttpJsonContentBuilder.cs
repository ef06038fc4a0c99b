using System.IO.Compression;
using System.Net.Http.Headers;
using System.Text;

namespace Hollowmere.Backend;

/// <summary>Makes the bodies of requests.</summary>
public sealed class HttpJsonContentBuilder(JsonSerializerSettings settings)
{
    const string Json = "application/json";

    static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    public bool RequestGzipCompression { get; set; }

    public HttpContent? CreateHttpContent(object? content) => content switch
    {
        null => null,
        string text => new StringContent(text, Encoding.UTF8, Json),
        _ => Serialize(content),
    };

    StreamContent Serialize(object content)
    {
        var buffer = new MemoryStream();
        if (RequestGzipCompression)
            using (var compressor = new GZipStream(buffer, CompressionLevel.Optimal, leaveOpen: true)) Write(content, compressor);
        else Write(content, buffer);
        buffer.Position = 0;

        var body = new StreamContent(buffer) { Headers = { ContentType = new MediaTypeHeaderValue(Json) } };
        if (RequestGzipCompression) body.Headers.ContentEncoding.Add("gzip");
        return body;
    }

    void Write(object content, Stream target)
    {
        using var writer = new StreamWriter(target, Utf8, leaveOpen: true);
        JsonSerializer.Create(settings).Serialize(writer, content);
    }
}
