/*
 * Tests how sound assets are played, with a player built directly on fake switches. Time stands
 * still until a test moves the clock, so limits, pitch and cooldown can be checked without
 * waiting; volume is read from samples that a mixer renders into memory. The last tests use the
 * game's own content for its clips and for the sound of a button.
 */
#include "engine/canvas/button.h"
#include "engine/files/roots.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"
#include "engine/sound/clip.h"
#include "engine/sound/mixer.h"
#include "foundation/files/file_system.h"
#include "foundation/time/clock.h"
#include "story/media/ButtonSounds.h"
#include "story/media/ISoundLevels.h"
#include "story/media/SoundEffectAsset.h"
#include "story/media/SoundEffectPlayer.h"

#include <algorithm>
#include <gtest/gtest.h>

class SoundEffects : public testing::Test {
protected:
    struct Settings final : ISoundLevels {
        bool IsAllowedToPlaySoundEffects() const override { return allowed; }
        bool IsAllowedToPlayMusic() const override { return allowed; }
        float MusicVolume() const override { return 1; }
        void SetMusicVolume(float) override {}
        void SetMusicSilenced(bool) override {}
        bool allowed = true;
    };

    SoundEffects() {
        frameClock = {};
        fileRoots.content = CONTENT_FOLDER;
        sound.audioData = {{"board/win"}};
    }
    static void Pass(double seconds) {
        frameClock.time += seconds;
        frameClock.unscaledTime += seconds;
    }
    // How much faster than its clip a play is over.
    float PitchOfNextPlay() {
        const auto played = player.Play(&sound);
        const float length = played->CurrentClip()->Length();
        // Time moves by a millisecond until the play is over, so the result is the ratio of both
        // lengths: a one-second clip that ends after 0.5 seconds gives 2.
        const double start = frameClock.unscaledTime;
        while (played->IsPlaying()) Pass(0.001);
        return length / float(frameClock.unscaledTime - start);
    }

    Settings settings;
    SoundEffectAsset sound;
    ManagedSoundEffectPlayer player{settings};
};

TEST_F(SoundEffects, PlayWhenThereIsOneAndThePlayerWantsIt) {
    EXPECT_EQ(player.Play(&sound)->CurrentClip(), FindSoundClip("board/win"));
    // Even where nothing is heard, a player comes back and not null, so the result can be used
    // unchecked.
    EXPECT_FALSE(player.Play(nullptr)->IsPlaying());
    const SoundEffectAsset empty;
    EXPECT_FALSE(player.Play(&empty)->IsPlaying());
    settings.allowed = false;
    EXPECT_FALSE(player.Play(&sound)->IsPlaying());
}

TEST_F(SoundEffects, AreHeardSoManyTimesAtOnceAsTheirAssetAllows) {
    const auto first = player.Play(&sound);
    Pass(0.1);
    const auto second = player.Play(&sound);
    Pass(0.1);
    // An untouched asset allows two plays at once. The third cuts off the first, which has run for
    // 0.2 seconds against the second's 0.1.
    const auto third = player.Play(&sound);
    EXPECT_FALSE(first->IsPlaying()) << "it was nearest its end";
    EXPECT_TRUE(second->IsPlaying());
    EXPECT_TRUE(third->IsPlaying());
    first->Stop();
    EXPECT_TRUE(third->IsPlaying()) << "it isn't the first one's";

    // Now a play over the limit is refused and cuts nothing off, until stopping one makes room.
    sound.ignoreAtMaxPoolSize = true;
    EXPECT_FALSE(player.Play(&sound)->IsPlaying());
    second->Stop();
    EXPECT_TRUE(player.Play(&sound)->IsPlaying());
}

TEST_F(SoundEffects, HaveThePitchOfTheirAsset) {
    // Pitches lie between 0.9 and 1.1, and the outer bounds add 0.01 for measuring. The inner ones
    // ask for real variety: were the pitches evenly spread, 20 plays would miss the lowest quarter
    // about once in 300 runs.
    sound.pitchVariance = 0.1f;
    float lowest = 9, highest = 0;
    for (int i = 0; i < 20; ++i) {
        const float pitch = PitchOfNextPlay();
        lowest = std::min(lowest, pitch);
        highest = std::max(highest, pitch);
    }
    EXPECT_GT(lowest, 0.89f);
    EXPECT_LT(lowest, 0.95f);
    EXPECT_GT(highest, 1.05f);
    EXPECT_LT(highest, 1.11f);

    sound.pitchVariance = 0;
    // Step 1 is the normal pitch, so step 13 lies twelve semitones higher: 2^(12/12) = 2.
    sound.pitchForAllVariations = 13;
    sound.pitchMode = PitchMode::Tonal;
    EXPECT_NEAR(PitchOfNextPlay(), 2, 0.01f);
}

TEST_F(SoundEffects, AreSofterTheMoreIsHeard) {
    Mixer mixer(Mixer::Target::Memory);
    const auto loudest = [&mixer] { return std::ranges::max(mixer.Render(4096)); };
    const auto first = player.Play(&sound);
    const float one = loudest();
    first->Stop();
    mixer.Render(4096);  // it fades out
    sound.lowerVolumePerPlayingSound = 0.75f;
    // Both start at the same moment, so their peaks add up: 1 for the first and 1 - 0.75 = 0.25
    // for the second would make the 1.25 expected here.
    const std::shared_ptr<ISoundEffectPlayer> both[] = {player.Play(&sound), player.Play(&sound)};
    EXPECT_NEAR(loudest(), 1.25f * one, 0.02f);
}

TEST_F(SoundEffects, ArentRepeatedByTheirPlayerBeforeTheyHaveCooledDown) {
    sound.cooldown = 0.5f;
    const auto played = player.Play(&sound);
    EXPECT_TRUE(played->IsPlaying()) << "also when the game has just begun";
    played->Stop();
    // 0.4 seconds are too few, 0.6 are enough. The refused attempt in between must not restart the
    // cooldown, or only 0.2 seconds would have passed at the last one.
    Pass(0.4);
    played->Play();
    EXPECT_FALSE(played->IsPlaying());
    Pass(0.2);
    played->Play();
    EXPECT_TRUE(played->IsPlaying());
}

TEST_F(SoundEffects, OfTheGameHaveAllTheirClips) {
    const std::string folder = SOURCE_FOLDER "/content/";
    Templates templates(ReadFilesBelow(folder));
    const auto files = FileSystem::EnumerateFiles(folder + "SoundEffects", "*.json",
                                                  FileSystem::PathMode::FullPath,
                                                  FileSystem::SearchOption::AllDirectories);
    EXPECT_FALSE(files.empty());
    for (const std::string& file : files) {
        // Cuts off the folder and the five characters of ".json", which leaves a path such as
        // SoundEffects/interface/back.
        const std::string path = file.substr(folder.size(), file.size() - folder.size() - 5);
        const auto* const effect = templates.FindData<SoundEffectAsset>(path);
        ASSERT_TRUE(effect);
        EXPECT_FALSE(effect->audioData.empty()) << path;
        for (const ClipEntry& entry : effect->audioData)
            EXPECT_TRUE(FindSoundClip(entry.audioClip)) << path << ": " << entry.audioClip;
    }
}

TEST(ButtonSounds, AreThoseOfTheirKind) {
    struct Recorder final : IManagedSoundEffectPlayer {
        std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) override {
            played = sound;
            return nullptr;
        }
        const SoundEffectAsset* played = nullptr;
    } recorder;
    static const bool registered =
        (RegisterComponent<Button>("Button"),
         RegisterComponent<ButtonSoundTrigger>("ButtonSoundTrigger"), true);
    static_cast<void>(registered);
    Templates templates([](const std::string& path) -> std::expected<std::string, std::string> {
        // Only the button is made up; other paths come from the game's content, so the real sound
        // asset is found.
        if (path == "Button") return "{ Button: {}, ButtonSoundTrigger: { soundType: \"Back\" } }";
        return ReadFilesBelow(SOURCE_FOLDER "/content/")(path);
    });
    ButtonSoundTriggerController controller(recorder);
    NodeTree tree;
    templates.Copy("Button", tree.Root())->Find<Button>()->Press();
    EXPECT_EQ(recorder.played, templates.FindData<SoundEffectAsset>("SoundEffects/interface/back"));
}
