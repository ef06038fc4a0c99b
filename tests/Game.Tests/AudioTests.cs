using Definitions;
using Hollowmere.Presentation;

namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class AudioTests
{
    [Fact]
    public void Sounds_and_music_follow_the_players_wish()
    {
        using var game = new RunningGame();
        game.Start();
        var (settings, music) = (game.Context.Settings, RunningGame.Find<MusicManagerBehaviour>()!.Get<AudioSource>()!);
        game.Until(() => music.Playing);
        Assert.Equal("station_day", music.Clip!.Name);
        Assert.Equal((true, true), (settings.IsMusicOn(), settings.IsSoundOn()));
        Assert.All(Enum.GetValues<GenericAudioClip>(), key => Assert.NotNull(Assets.Find<AudioClip>(game.Context.Sounds.GetClipFileName(key) ?? "")));

        game.Context.Music.SetAdOverlayMute(true);
        Assert.False(music.Playing);
        settings.SetMusic(false);
        game.Context.Music.SetAdOverlayMute(false);
        settings.SetSound(false);
        settings.SoundVolume = 0.4f;
        Assert.Equal((false, false), (settings.IsMusicOn(), settings.IsSoundOn()));

        game.Restart();
        settings = game.Context.Settings;
        Assert.Equal((false, false, 0.4f), (settings.IsMusicOn(), settings.IsSoundOn(), settings.SoundVolume));
    }
}
