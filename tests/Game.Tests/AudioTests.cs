using Definitions;

namespace Hollowmere.GameTests;

public sealed class AudioTests
{
    [Fact]
    public void Sounds_and_music_follow_the_players_wish()
    {
        using var game = new RunningGame();
        game.Start();
        var (settings, music) = (game.Context.Settings, RunningGame.Find<MusicManagerBehaviour>()!);
        game.Until(() => music.Clip != null);
        Assert.Equal("station_day", music.Clip!.Name);
        game.Until(() =>                                                 // each time that a clip ends, another one follows
        {
            music.Object.Components.OfType<AudioSource>().FirstOrDefault(static source => source.Playing)?.Stop();
            game.Run(1 / 30f);
            return music.Clip?.Name == "region_map";
        });
        Assert.Equal((true, true), (settings.IsMusicOn(), settings.IsSoundOn()));
        Assert.All(Enum.GetValues<GenericAudioClip>(), key =>
            Assert.NotNull(Assets.Find<AudioClip>(game.Context.Sounds.GetClipFileName(key) ?? "")));

        game.Context.Music.SetAdOverlayMute(true);
        Assert.Null(music.Clip);
        settings.SetMusic(false);
        game.Context.Music.SetAdOverlayMute(false);
        settings.SetSound(false);
        settings.SoundVolume = 0.4f;
        Assert.Equal((false, false), (settings.IsMusicOn(), settings.IsSoundOn()));

        game.Restart();
        settings = game.Context.Settings;
        Assert.Equal((false, false, 0.4f), (settings.IsMusicOn(), settings.IsSoundOn(), settings.SoundVolume));
    }

    [Fact]
    public void Each_place_has_its_music_also_when_it_was_off_on_the_way()
    {
        using var game = new RunningGame();
        game.Start();
        var (ways, music) = (game.Context.ScreenNavigator, RunningGame.Find<MusicManagerBehaviour>()!);
        var region = game.Context.Definitions.Get<RegionDefinition>(1);
        ways.NavigateToRegion(region);
        game.Until(() => music.Clip?.Name == "region_map");
        ways.NavigateToStationWithoutTransition();
        Assert.Equal("station_day", music.Clip!.Name);

        game.Context.Settings.SetMusic(false);
        ways.NavigateToRegion(region, UseTransition.No);
        game.Context.Settings.SetMusic(true);
        game.Run(2);
        Assert.Equal("region_map", music.Clip!.Name);
        Assert.Equal(1, Assert.Single(music.Object.Components.OfType<AudioSource>(), static source => source.Playing).Volume);
    }

    [Fact]
    public void Clicks_and_motions_are_heard_unless_sounds_are_off()
    {
        using var game = new RunningGame();
        game.Start();
        var sounds = game.Context.Sounds.ActiveBehaviour!;
        game.Play("tap Player");
        var heard = sounds.Latest;
        Assert.Equal("click", heard.Clip?.Name);
        var card = EngineObject.Clone(Assets.Load<SceneObject>("IntroCard")).Get<MotionGraph>()!;
        card.Send("StartInput");
        heard = sounds.Latest;
        Assert.Equal("popup_open", heard.Clip?.Name);
        game.Context.Settings.SetSound(false);
        game.Play("tap Player");
        card.Send("StartInput");
        Assert.Equal(heard, sounds.Latest);
    }
}
