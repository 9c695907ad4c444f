// The game's sounds, their switches and a clock.
#pragma once
#include "cloud/content/BuiltContent.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "story/media/AudioAssetLoaderForAssetBundles.h"
#include "story/media/AudioPlayerFactory.h"
#include "story/media/AudioSettings.h"

#include <gtest/gtest.h>

struct SoundBench : testing::Test {
    // Keeps both switches in memory, on from the start, so that tests need no store behind their
    // settings.
    struct Switches final : IPersistedAudioSettings {
        void SaveMusicState(bool isMusicOn) override { music = isMusicOn; }
        void SaveSoundEffectsState(bool isOn) override { soundEffects = isOn; }
        bool LoadMusicState() const override { return music; }
        bool LoadSoundEffectsState() const override { return soundEffects; }
        bool music = true, soundEffects = true;
    };

    SoundBench() {
        frameClock = {};
        FiberCtrl::Begin();
        Pass(0.05);
        fileRoots.content = CONTENT_FOLDER;
        settings.Load();
        // The fiber is stepped here until each routine is over, so a test begins with its clips
        // loaded. Initialize has to come before the preloading.
        Fiber loading(FiberBucket::Manual);
        loading.Start(loader.Initialize());
        loading.StepUntilTerminated();
        loading.Start(loader.PreloadAllAudioBundles());
        loading.StepUntilTerminated();
    }

    static void Pass(double seconds) {
        constexpr double frame = 0.05;
        // Time goes by in whole frames. The 0.001 absorbs rounding: Pass(0.4) takes eight steps,
        // even if their sum comes out just below 0.4.
        for (double passed = 0; passed < seconds - 0.001; passed += frame) {
            frameClock.step = frameClock.unscaledStep = float(frame);
            frameClock.time += frame;
            frameClock.unscaledTime += frame;
            FiberCtrl::Step();
        }
    }

    // The order matters: later members are built from earlier ones, such as the factory from
    // levels and loader.
    Templates templates{ReadFilesBelow(CONTENT_FOLDER)};
    Switches switches;
    AudioSettings settings{switches};
    LumoraAudioAudioSettings levels{settings};
    BuiltContent content;
    AudioAssetLoaderForAssetBundles loader{content, content, content};
    AudioPlayerFactory factory{levels, loader};
};
