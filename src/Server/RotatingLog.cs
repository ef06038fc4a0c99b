using System.Text;

namespace Hollowmere.Server;

/// <summary>A text file that begins anew when it is full; the one before is kept.</summary>
sealed class RotatingLog(string path, long mostBytes) : TextWriter
{
    readonly Lock _writing = new();
    StreamWriter? _file;

    public override Encoding Encoding => Encoding.UTF8;

    public override void Write(char value) => Write(value.ToString());

    public override void WriteLine(string? value) => Write(value + "\n");

    public override void Write(string? value)
    {
        lock (_writing)
        {
            if (_file is { BaseStream.Length: var length } && length > mostBytes) Turn();
            _file ??= new StreamWriter(path, append: true) { AutoFlush = true };
            _file.Write(value);
        }
    }

    protected override void Dispose(bool disposing)
    {
        lock (_writing) _file?.Dispose();
        base.Dispose(disposing);
    }

    void Turn()
    {
        _file!.Dispose();
        _file = null;
        File.Move(path, path + ".old", overwrite: true);
    }
}
