/*
 * Checks how the tile game's audio service fades, pauses, mutes and stops looped sounds, and which
 * music it may stop. The fixture puts one sound and one playlist into the assets under the names
 * that the tests play. Results are read back from the running loop's settings and from the first
 * music track.
 */
#include "minigames/tilematch/view/AudioService.h"
#include "story/media/MusicController.h"
#include "story/media/sound_bench.h"
#include "ui/sounds/SoundEffectAsset.h"

struct TileSounds : SoundBench {
    TileSounds() {
        click.audioData = {{"board/win", 0.8f}};
        night.audioData = {{"music/shop"}};
        assets.PushObject("Click", &click);
        assets.PushObject("Night", &night);
    }
    // Needs a running loop for Click, because the result of FindLoop is used without a check.
    float Volume() const { return service.FindLoop("Click")->Settings().volume; }
    bool IsMusicOn() const {
        return !tracks.Tracks().empty() && tracks.Tracks()[0].player->IsPlaying();
    }

    SoundEffectAsset click;
    MusicAsset night;
    tiles::GameDataAsset assets;
    ManagedSoundEffectPlayer effects{factory};
    ManagedMusicPlayer tracks{factory};
    MusicController music{tracks, levels};
    tiles::AudioService service{assets, {effects, music, loader, levels}};
};

TEST_F(TileSounds, LoopUntilTheyAreStopped) {
    service.LoopSound("Click", 0.5f, 1);
    EXPECT_EQ(Volume(), 0);
    Pass(0.5);
    // The target is the call's 0.5 times the asset's 0.8, so 0.4. Half of the one-second fade
    // gives 0.2.
    EXPECT_NEAR(Volume(), 0.2f, 0.03f);
    service.LoopSound("Click", 1, 0);
    Pass(30);
    EXPECT_NEAR(Volume(), 0.4f, 0.001f) << "the second call did nothing";
    EXPECT_TRUE(service.FindLoop("Click")->IsPlaying());

    service.PauseEverything();
    EXPECT_FALSE(service.FindLoop("Click")->IsPlaying());
    service.ResumeEverything();
    EXPECT_TRUE(service.FindLoop("Click")->IsPlaying());
    settings.SetAllowedToPlaySoundEffects(false);
    Pass(0.1);
    EXPECT_EQ(Volume(), 0);

    service.StopAllSound();
    EXPECT_FALSE(service.FindLoop("Click"));
    EXPECT_THROW(service.LoopSound("Clack", 1, 0), std::runtime_error);
}

TEST_F(TileSounds, StopOnlyTheirOwnMusic) {
    // This music is started past the service, so the service's StopPlayList has to leave it alone.
    music.Play(&night, 0);
    service.StopPlayList();
    EXPECT_TRUE(IsMusicOn());
    service.PlayPlayList("Night", 0);
    EXPECT_TRUE(IsMusicOn());
    service.StopPlayList();
    EXPECT_FALSE(IsMusicOn());
}
