/*
 * Follows music from the events of the game down to the volume of each sound source. The event
 * listener turns events into requests to a music controller, the controller passes them to the
 * player, and the player fades its tracks while Pass lets time go by. Ducking works through the
 * levels, which the player's volumes and the controller share. PlayingTracks shows the final
 * result, so its numbers contain the asset's volume, the fade and the ducking together.
 */
#include "board/view/testing/ILevelTestingEvents.h"
#include "engine/sound/clip.h"
#include "foundation/flows/flow.h"
#include "foundation/text/format.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "mainflow/IMainFlowEvents.h"
#include "mainflow/settings/ClientMusicController.h"
#include "minigames/frame/IMinigameFlowEvents.h"
#include "sound_bench.h"
#include "story/cutscenes/stage.h"
#include "story/media/AudioAssets.h"
#include "story/media/MusicController.h"
#include "story/media/MusicEventListener.h"
#include "story/media/SoundActions.h"
#include "story/media/video/FullScreenVideoActionData.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "ui/sounds/SoundEffectAsset.h"

class MusicTest : public SoundBench {
protected:
    MusicTest() {
        // Both have a volume of 0.8, so a track that is fully faded in shows 0.80, and one that is
        // halfway shows 0.40.
        for (MusicAsset* const asset : {&waltz, &song}) asset->audioData = {{"music/shop", 0.8f}};
    }

    // All tracks that are playing, with their volumes.
    std::string PlayingTracks() const {
        // A track without a source isn't listed. Music other than the waltz is called "song", so
        // this only suits tests with these two.
        std::string heard;
        for (const auto& [music, track] : player.Tracks())
            if (const SoundSource* const source = track->Source())
                heard += Format("{0}{1} {2:F2}", heard.empty() ? "" : " ",
                                music == &waltz ? "waltz" : "song", source->Settings().volume);
        return heard;
    }

    MusicAsset waltz, song;
    // The controller refers to the player and has to be declared after it.
    ManagedMusicPlayer player{factory};
    MusicController controller{player, levels};
};

TEST_F(MusicTest, OneTrackFadesIntoTheNext) {
    player.Play(&waltz, 0.5f);
    EXPECT_EQ(PlayingTracks(), "waltz 0.00") << "otherwise it would be loud for a frame";
    Pass(0.25);
    EXPECT_EQ(PlayingTracks(), "waltz 0.40");
    Pass(1);
    // Null asks for silence. No time passes before the waltz is requested again, so the fade out
    // never lowers the volume.
    player.Play(nullptr, 0.5f);
    player.Play(&waltz, 0.5f);
    EXPECT_EQ(PlayingTracks(), "waltz 0.80") << "it's already playing";
    player.Play(&song, 0.5f);
    Pass(0.25);
    EXPECT_EQ(PlayingTracks(), "waltz 0.40 song 0.40");
    Pass(0.5);
    EXPECT_EQ(PlayingTracks(), "song 0.80");
    // A duration of 0 replaces the track at once, without a moment in which both are heard.
    player.Play(&waltz, 0);
    EXPECT_EQ(PlayingTracks(), "waltz 0.80");
    player.Stop();
    EXPECT_EQ(PlayingTracks(), "");
}

TEST_F(MusicTest, RequestingAFadingTrackFadesItInAgain) {
    player.Play(&waltz, 0);
    // The waltz has to be far into its clip, so that the last check can tell continuing from
    // starting over.
    Pass(10);
    player.Play(&song, 0.5f);
    Pass(0.4);
    EXPECT_EQ(PlayingTracks(), "waltz 0.16 song 0.64");
    // The fade starts from the present volume and takes its full duration. After half of 0.4
    // seconds the waltz is halfway from 0.16 to 0.80, which is 0.48, and the song halfway from
    // 0.64 to 0.
    player.Play(&waltz, 0.4f);
    Pass(0.2);
    EXPECT_EQ(PlayingTracks(), "waltz 0.48 song 0.32");
    Pass(0.5);
    EXPECT_EQ(PlayingTracks(), "waltz 0.80");
    EXPECT_GT(player.Tracks()[0].player->Source()->Time(), 10) << "it continued where it was";
}

TEST_F(MusicTest, KeepsPlayingSilentlyWhileSwitchedOff) {
    settings.SetAllowedToPlayMusic(false);
    player.Play(&waltz, 0.5f);
    Pass(5);
    EXPECT_EQ(PlayingTracks(), "waltz 0.00");
    settings.SetAllowedToPlayMusic(true);
    Pass(0.05);
    // The fade went on while the music was off, so it's back at full volume at once. The clip has
    // run on as well, for 5 and 0.05 seconds.
    EXPECT_EQ(PlayingTracks(), "waltz 0.80");
    EXPECT_NEAR(player.Tracks()[0].player->Source()->Time(), 5.05, 0.01);
}

TEST_F(MusicTest, TakesItsNextClipWithEachStart) {
    waltz.audioData = {{"music/shop"}, {"music/sewing-box"}, {"music/story"}};
    std::string clips;
    for (int start = 0; start < 4; ++start) {
        player.Play(&waltz, 0);
        clips += player.Tracks()[0].player->Source()->Clip()->name + ' ';
        // Without this the next Play would find the track already playing and leave it alone. The
        // fourth start goes back to the first clip.
        player.Stop();
    }
    EXPECT_EQ(clips, "music/shop music/sewing-box music/story music/shop ");
}

TEST_F(MusicTest, MissingFileCausesSilence) {
    player.Play(&waltz, 0);
    song.audioData = {{"music/none"}};
    // The song can't be heard, but the waltz must still fade out as if it had been replaced.
    player.Play(&song, 0.5f);
    Pass(1);
    EXPECT_EQ(PlayingTracks(), "");
}

TEST_F(MusicTest, DuckingLowersTheVolumeForAWhile) {
    player.Play(&waltz, 0);
    controller.DuckVolume(2, 0.5f);
    EXPECT_EQ(levels.MusicVolume(), 0.5f);
    // The volume comes back within the two seconds, not after them: it is still low at 1.7, on its
    // way at 1.85 and restored at 2.05.
    Pass(1.7);
    EXPECT_EQ(levels.MusicVolume(), 0.5f);
    EXPECT_EQ(PlayingTracks(), "waltz 0.40");
    Pass(0.15);
    EXPECT_GT(levels.MusicVolume(), 0.6f);
    EXPECT_LT(levels.MusicVolume(), 0.9f);
    Pass(0.2);
    EXPECT_EQ(levels.MusicVolume(), 1);

    controller.DuckVolume(9, 0.1f);
    controller.DuckVolume(1, 0.5f);
    EXPECT_EQ(levels.MusicVolume(), 0.5f) << "the later call wins";
    // A duration of 0 ends the ducking immediately.
    controller.DuckVolume(0, 0.5f);
    EXPECT_EQ(levels.MusicVolume(), 1);
}

TEST_F(MusicTest, BootMusicNeverReplacesRequestedMusic) {
    controller.PlayInitialMusic(&song, 0);
    EXPECT_EQ(PlayingTracks(), "song 0.80");
    // This controller hasn't had a request yet, even though the player they share is busy. What
    // counts for the initial music is whether this controller was asked for something, and Stop is
    // such a request too.
    MusicController quick(player, levels);
    quick.Play(&waltz, 0);
    quick.PlayInitialMusic(&song, 0);
    EXPECT_EQ(PlayingTracks(), "waltz 0.80");
    quick.Stop();
    quick.PlayInitialMusic(&song, 0);
    EXPECT_EQ(PlayingTracks(), "") << "silence was requested";
}

TEST_F(MusicTest, IsSilencedWithoutThePlayersSwitch) {
    ClientMusicController ads(levels);
    // A resume without a pause before it must not be saved up, or the next pause would have no
    // effect.
    ads.ResumeMusic();
    ads.PauseMusic();
    EXPECT_FALSE(ads.IsAllowedToPlayMusic());
    EXPECT_TRUE(settings.IsAllowedToPlayMusic());
    ads.ResumeMusic();
    EXPECT_TRUE(ads.IsAllowedToPlayMusic());
    settings.SetAllowedToPlayMusic(false);
    ads.PauseMusic();
    ads.ResumeMusic();
    EXPECT_FALSE(ads.IsAllowedToPlayMusic()) << "the player has switched it off";
}

// ---------------------------------------------------------------- music for each part of the game
TEST_F(MusicTest, EachPartOfTheGameHasItsMusic) {
    // Notes the names in the order of the requests. It reads the name without a check, so the
    // listener must not pass null here.
    struct Recorder final : IMusicController {
        void Play(const MusicAsset* music, float fadeDuration) override {
            played += music->Name() + ' ';
            EXPECT_EQ(fadeDuration, 0.5f);
        }
        void Stop() override {}
        void DuckVolume(float, float) override {}
        std::string played;
    } recorder;
    const AudioAssets assets;
    ILevelTestingEvents listedLevels;
    IPlayCutsceneEvents cutscenes;
    IMainFlowEvents mainFlow;
    IMinigameFlowEvents minigames;
    ILevelSessionEvents levelSessions;
    const MusicEventListener listener(recorder, assets, levelSessions, listedLevels, cutscenes,
                                      mainFlow, minigames);
    struct Flow : IFlow {
        Routine Run() override { co_return; }
    };
    mainFlow.MainFlowResumed.Raise();
    listedLevels.LevelStarted.Raise();
    minigames.FlowStarted.Raise(Flow());
    EXPECT_EQ(std::exchange(recorder.played, ""), "shop sewing-box night ");

    LevelSessionIdContainer ids;
    const LevelSessionData session(ids);
    levelSessions.SessionStarted.Raise(session);
    // Before the first attempt, leaving brings back the music of the shop. After an attempt it
    // doesn't, as the next part shows.
    levelSessions.LevelWillBeDestroyed.Raise();  // the player leaves before the first attempt
    EXPECT_EQ(std::exchange(recorder.played, ""), "sewing-box shop ");
    levelSessions.SessionStarted.Raise(session);
    levelSessions.AttemptStarted.Raise(session);
    levelSessions.LevelWillBeDestroyed.Raise();
    EXPECT_EQ(std::exchange(recorder.played, ""), "sewing-box sewing-box ");

    const SceneStage stage;
    // Runs the events around a cutscene with a single action. Completing it always asks for the
    // shop's music here, but starting it asks for the story's music only if the action brings
    // neither music nor a video of its own.
    const auto play = [&](std::unique_ptr<ActionData> action) {
        const auto data = std::make_shared<CutsceneData>();
        data->ActionGroups.emplace_back().Actions.push_back(std::move(action));
        const auto cutscene = stage.system.factory.Create(data);
        cutscenes.CutsceneStarted.Raise({cutscene});
        cutscenes.CutsceneCompleted.Raise({cutscene});
        return std::exchange(recorder.played, "");
    };
    EXPECT_EQ(play(std::make_unique<PlaySoundActionData>()), "story shop ");
    EXPECT_EQ(play(std::make_unique<MusicActionData>()), "shop ");
    EXPECT_EQ(play(std::make_unique<FullScreenVideoActionData>()), "shop ");
    cutscenes.CutsceneStarted.Raise({});
    EXPECT_EQ(recorder.played, "");
}

TEST_F(MusicTest, ScenesCanPlayMusicAndSounds) {
    ManagedSoundEffectPlayer effects(factory);
    SoundActionUtility utility(effects, controller, loader);
    MusicActionLogic music(utility);
    PlaySoundActionLogic sound(utility);
    const auto run = [](Routine routine) { Fiber(std::move(routine)).StepUntilTerminated(); };

    MusicActionData waltzData;
    waltzData.MusicId = "story";
    // Without a fade there is just the one track to look at.
    waltzData.XFadeDuration = 0;
    SceneStage stage;
    ActionRun musicRun = stage.RunOf(waltzData);
    run(music.Run(waltzData, musicRun));
    ASSERT_EQ(player.Tracks().size(), 1u);
    EXPECT_EQ(player.Tracks()[0].music->Name(), "story");

    PlaySoundActionData win;
    win.AssetId = "board/win";
    ActionRun soundRun = stage.RunOf(win);
    run(sound.Run(win, soundRun));
    // A sound leaves the music alone unless its data asks for ducking.
    EXPECT_EQ(levels.MusicVolume(), 1);
    win.DuckMusicVolume = true;
    run(sound.Run(win, soundRun));
    EXPECT_EQ(levels.MusicVolume(), 0.4f);

    // A name that isn't found must not stop the music, not even if it belongs to a sound effect.
    for (const char* const unknown : {"", "nothing", "board/win"}) {
        waltzData.MusicId = unknown;
        run(music.Run(waltzData, musicRun));
    }
    EXPECT_TRUE(player.Tracks()[0].player->IsPlaying());
}
