/*
 * Checks how long clips play when no sound card is there, and that a looped tone is mixed without
 * jumps. Wave makes a sound file that is only a header, which is enough for a length. The second
 * test hands the device its own samples in place of decoded ones, then calls FillSound block by
 * block as a sound card would and looks at the numbers it gets.
 */
using System.Buffers.Binary;

namespace Engine.Tests;

public sealed class SoundTests
{
    [Fact]
    public void Without_a_sound_card_clips_end_when_they_would()
    {
        using var content = new ContentFolder();
        content.Write("sounds/horn.wav", Wave(seconds: 2));
        var source = new SceneObject().Add<AudioSource>();
        source.Clip = Assets.Load<AudioClip>("horn");
        Assert.Equal(2, source.Clip.Length, 0.01f);

        source.Play();
        // The clip lasts 2 seconds: after 1.5 it still plays, and after 1.5 + 0.7 = 2.2 it has
        // ended by itself.
        content.Game.Run(1.5f);
        Assert.True(source.Playing);
        content.Game.Run(0.7f);
        Assert.False(source.Playing);

        (source.Loop, source.Pitch) = (true, 2);
        source.Play();
        // At pitch 2 one pass takes a second, so five seconds hold several passes and only the
        // loop keeps the source playing.
        content.Game.Run(5);
        Assert.True(source.Playing);
        source.Object.Active = false;
        Assert.False(source.Playing);
    }

    [Fact]
    public void A_loop_has_no_seam_and_starts_and_stops_without_a_click()
    {
        short[] hum = new short[441];                                    // one period of a tone of 100 Hz
        for (int i = 0; i < hum.Length; i++) hum[i] = (short)(10000 * MathF.Sin(MathF.Tau * i / hum.Length));
        using var content = new ContentFolder();
        content.Write("sounds/hum.wav", Wave(seconds: 1));
        content.Game.Device.Sounds = _ => new(hum, 1, 44100);
        var source = new SceneObject().Add<AudioSource>();
        (source.Clip, source.Loop) = (Assets.Load<AudioClip>("hum"), true);
        source.Play();

        // Six blocks of 1024 frames, with left and right in turn, so a block is 2048 numbers and
        // the same channel comes back every second index.
        float[] heard = new float[1024 * 2 * 6];
        // Block 0 is filled over and over until sound reaches index 2000, near its end, so that it
        // holds the start of the tone.
        SpinWait.SpinUntil(() => { Hear(0); return heard[2000] != 0; }, TimeSpan.FromMinutes(1));       // decoded on another thread
        for (int block = 1; block < 6; block++)
        {
            // Stopped before the last block is filled, so the fade to silence has to fit into that
            // block.
            if (block == 5) source.Stop();
            Hear(block);
        }
        // The peak of 10000 out of 32768 is about 0.305.
        Assert.InRange(heard.Max(), 0.29f, 0.31f);
        // Compares neighbours in one channel. The tone itself moves by at most about 0.0044 a
        // frame at 44100 frames a second, so a seam or a hard start would stand out.
        for (int i = 2; i < heard.Length; i++) Assert.InRange(heard[i] - heard[i - 2], -0.01f, 0.01f);
        Assert.InRange(heard[^2], -0.001f, 0.001f);

        void Hear(int block) => content.Game.Device.FillSound!(heard.AsSpan(block * 2048, 2048));
    }

    /// <summary>
    /// Returns the 44 bytes of the header with no samples after it. The data size is 8 bytes for
    /// each second, so up to 15 seconds (120) stay below 128.
    /// </summary>
    static string Wave(int seconds)
    {
        byte[] head = new byte[44];
        "RIFF"u8.CopyTo(head);
        "WAVEfmt "u8.CopyTo(head.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(28), 8);     // bytes a second; all below 128, since it is written as text
        "data"u8.CopyTo(head.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(40), 8 * seconds);
        return System.Text.Encoding.ASCII.GetString(head);
    }
}
