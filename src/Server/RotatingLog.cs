using System.Text;

namespace Hollowmere.Server;

/// <summary>A text file that begins again when it is full; the previous one is kept. What cannot be written is lost.</summary>
sealed class RotatingLog(string path, long mostBytes) : TextWriter
{
    readonly Lock _writing = new();

    public override Encoding Encoding => Encoding.UTF8;

    public override void Write(char value) => Write(value.ToString());

    public override void WriteLine(string? value) => Write(value + "\n");

    public override void Write(string? value)
    {
        lock (_writing)
        {
            try
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length > mostBytes) file.MoveTo(path + ".old", overwrite: true);
                File.AppendAllText(path, value);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // There is nowhere else to report it.
            }
        }
    }
}
