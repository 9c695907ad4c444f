/*
 * Tests sound effects through the whole chain that the bench sets up: settings, levels, bundle
 * loader and player factory. Plays are timed on a clock that is moved by hand, and loudness is
 * read from a mixer that renders into memory. Further tests check that the game's sound and music
 * assets find their clips, and which sound a button makes, for both the current and the older
 * button class.
 */
#include "engine/canvas/button.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/sound/clip.h"
#include "engine/sound/mixer.h"
#include "foundation/files/file_system.h"
#include "sound_bench.h"
#include "story/media/AudioAssets.h"
#include "story/media/ButtonSounds.h"
#include "ui/sounds/SoundEffectAsset.h"
#include "ui/toolkit/input/UIButton.h"

#include <algorithm>
#include <gtest/gtest.h>

class SoundEffects : public SoundBench {
protected:
    SoundEffects() { sound.audioData = {{"board/win"}}; }

    // Returns the clip's length divided by the time that the sound lasts.
    static float PitchOf(const ISoundEffectPlayer& played) {
        // Only the unscaled clock is moved, in steps of a millisecond, so this has to be called
        // right after the sound has started. A clip of one second that is over after 0.5 seconds
        // gives 2.
        const float length = played.CurrentClip()->Length();
        const double start = frameClock.unscaledTime;
        while (played.IsPlaying()) frameClock.unscaledTime += 0.001;
        return length / float(frameClock.unscaledTime - start);
    }
    float PitchOfNextPlay() { return PitchOf(*player.Play(&sound)); }

    SoundEffectAsset sound;
    ManagedSoundEffectPlayer player{factory};
};

TEST_F(SoundEffects, MissingAndDisabledSoundsDontPlay) {
    EXPECT_EQ(player.Play(&sound)->CurrentClip(), FindSoundClip("board/win"));
    EXPECT_FALSE(player.Play(nullptr)->IsPlaying());
    const SoundEffectAsset empty;
    EXPECT_FALSE(player.Play(&empty)->IsPlaying());
    // The player reaches these settings through the factory and its levels, so the switch counts
    // from the next play on.
    settings.SetAllowedToPlaySoundEffects(false);
    EXPECT_FALSE(player.Play(&sound)->IsPlaying());
}

TEST_F(SoundEffects, AssetLimitsSimultaneousPlays) {
    const auto first = player.Play(&sound);
    Pass(0.1);
    const auto second = player.Play(&sound);
    Pass(0.1);
    // Two plays at once are allowed by default. The third takes the place of the first, which has
    // run for 0.2 seconds against the second's 0.1.
    const auto third = player.Play(&sound);
    EXPECT_FALSE(first->IsPlaying()) << "it was nearest its end";
    EXPECT_TRUE(second->IsPlaying());
    EXPECT_TRUE(third->IsPlaying());
    first->Stop();
    EXPECT_TRUE(third->IsPlaying()) << "it has a source of its own";

    sound.ignoreAtMaxPoolSize = true;
    EXPECT_FALSE(player.Play(&sound)->IsPlaying());
    second->Stop();
    EXPECT_TRUE(player.Play(&sound)->IsPlaying());
}

TEST_F(SoundEffects, HaveThePitchOfTheirAsset) {
    // The pitch may differ by 0.1 either way, and 0.01 more is granted for measuring. The bounds
    // at 0.95 and 1.05 make sure that the 20 pitches really spread to both sides.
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
    sound.pitchForAllVariations = 13;
    sound.pitchMode = PitchMode::Tonal;
    EXPECT_NEAR(PitchOfNextPlay(), 2, 0.01f);
}

TEST_F(SoundEffects, SequentialPitchRestartsAfterTheLastClip) {
    // Twelve copies of one clip have the same length, so the measured time depends on pitch alone.
    sound.audioData.resize(12, sound.audioData[0]);
    sound.pitchMode = PitchMode::Tonal;
    sound.sequentialPitch = 1;
    const auto series = factory.CreateSoundEffectPlayer(sound);
    const auto next = [&series] {
        series->PlaySequential();
        return PitchOf(*series);
    };
    float last = next();
    EXPECT_NEAR(last, 1, 0.01f);
    // Each step raises the pitch by a semitone, a factor of about 1.06; asking for 1.04 leaves
    // room for the measuring. The first play has pitch 1, the thirteenth 2^(12/12) = 2, and the
    // fourteenth starts again at 1.
    for (int i = 1; i <= 12; ++i) {
        const float pitch = next();
        EXPECT_GT(pitch, last * 1.04f) << i;
        last = pitch;
    }
    EXPECT_NEAR(last, 2, 0.02f);
    EXPECT_NEAR(next(), 1, 0.01f);
}

TEST_F(SoundEffects, AreSofterWhileOthersPlay) {
    Mixer mixer(Mixer::Target::Memory);
    const auto loudest = [&mixer] { return std::ranges::max(mixer.Render(4096)); };
    const auto first = player.Play(&sound);
    const float one = loudest();
    first->Stop();
    mixer.Render(4096);  // the first sound fades out
    sound.lowerVolumePerPlayingSound = 0.75f;
    // No time passes between the two, so their peaks coincide. Full volume for one and 1 - 0.75 =
    // 0.25 for the other add up to 1.25.
    const std::shared_ptr<ISoundEffectPlayer> both[] = {player.Play(&sound), player.Play(&sound)};
    EXPECT_NEAR(loudest(), 1.25f * one, 0.02f);
}

TEST_F(SoundEffects, ArentRepeatedDuringTheirCooldown) {
    sound.cooldown = 0.5f;
    // The returned player is dropped at once, so the cooldown can't depend on the caller keeping
    // it. The refused play after 0.4 seconds mustn't renew it: after 0.6 seconds the sound is free
    // again.
    EXPECT_TRUE(player.Play(&sound)->IsPlaying()) << "even if the game has only just begun";
    Pass(0.4);
    EXPECT_FALSE(player.Play(&sound)->IsPlaying());
    Pass(0.2);
    EXPECT_TRUE(player.Play(&sound)->IsPlaying());
}

TEST_F(SoundEffects, AllGameAssetsHaveTheirClips) {
    const std::string folder = SOURCE_FOLDER "/content/";
    // The null pointer passed in only tells the type of asset; it is never read.
    const auto check = [&]<class Asset>(const Asset*) {
        const auto files = FileSystem::EnumerateFiles(folder + Asset::folder, "*.json",
                                                      FileSystem::PathMode::FullPath,
                                                      FileSystem::SearchOption::AllDirectories);
        EXPECT_FALSE(files.empty());
        for (const std::string& file : files) {
            const std::string path = file.substr(folder.size(), file.size() - folder.size() - 5);
            const auto* const asset = templates.FindData<Asset>(path);
            ASSERT_TRUE(asset);
            EXPECT_FALSE(asset->audioData.empty()) << path;
            for (const auto& clip : loader.LoadAudioClips(*asset).clips)
                EXPECT_TRUE(clip.audioClip) << path << ": " << clip.definition->audioClip;
        }
    };
    check(static_cast<const SoundEffectAsset*>(nullptr));
    check(static_cast<const MusicAsset*>(nullptr));
}

TEST(ButtonSounds, AreThoseOfTheirKind) {
    struct Recorder final : IManagedSoundEffectPlayer {
        std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) override {
            // Keeps a copy of the name, which outlives the templates and assets that soundOf makes
            // for a single case.
            played = sound->EffectName();
            return nullptr;
        }
        std::string played;
    } recorder;
    // Static, so that the classes are registered only once, even if the test is repeated in one
    // process.
    static const bool registered =
        (RegisterComponent<Button>("Button"), RegisterComponent<UIButton>("UIButton"),
         RegisterComponent<ButtonSoundTrigger>("ButtonSoundTrigger"),
         RegisterComponent<ZenthraUIButtonSoundTrigger>("ZenthraUIButtonSoundTrigger"), true);
    static_cast<void>(registered);
    std::string button;
    const auto soundOf = [&](std::string text) {
        button = std::move(text);
        const Templates templates(
            [&button](const std::string& path) -> std::expected<std::string, std::string> {
                if (path == "Button") return button;
                return ReadFilesBelow(SOURCE_FOLDER "/content/")(path);
            });
        const AudioAssets assets;
        ButtonSoundTriggerController controller(recorder, assets);
        NodeTree tree;
        // The copy is asked of the current templates, which have to be the ones just made, as only
        // those know the button.
        const Node& node = *Templates::Current().Copy("Button", tree.Root());
        if (auto* const older = node.Find<UIButton>())
            older->FireEvent();
        else
            node.Find<Button>()->Press();
        return recorder.played;
    };
    EXPECT_EQ(soundOf("{ Button: {}, ButtonSoundTrigger: {} }"), "interface/button");
    EXPECT_EQ(soundOf("{ Button: {}, ButtonSoundTrigger: { soundType: \"Back\" } }"),
              "interface/back");
    EXPECT_EQ(soundOf("{ UIButton: {}, ZenthraUIButtonSoundTrigger: {} }"), "interface/button");
    // The older trigger is given no sound type: a button that also answers to the Escape key gets
    // the back sound.
    EXPECT_EQ(soundOf("{ UIButton: { clickOnEscapeKey: true }, ZenthraUIButtonSoundTrigger: {} }"),
              "interface/back");
}
