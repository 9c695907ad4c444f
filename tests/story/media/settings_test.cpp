/*
 * Checks that the music and sound switches raise their events on each load, but only on a real
 * change when set, and that a change outlives a kill one frame later. A second settings object on
 * the reopened store plays the next start of the game.
 */
#include "persistence/store/opened_store.h"
#include "story/media/AudioSettings.h"

#include <gtest/gtest.h>

TEST(AudioSettings, SwitchesAreSavedAndRaiseEvents) {
    OpenedStore store;
    PersistedAudioSettings persisted;
    AudioSettings settings(persisted);
    std::string told;
    const Connection connections[] = {
        settings.MusicOn.Connect([&told] { told += "music on, "; }),
        settings.MusicOff.Connect([&told] { told += "music off, "; }),
        settings.SoundEffectsOn.Connect([&told] { told += "sounds on, "; }),
        settings.SoundEffectsOff.Connect([&told] { told += "sounds off, "; })};
    settings.Load();
    settings.Load();
    EXPECT_EQ(std::exchange(told, ""), "music on, sounds on, music on, sounds on, ");
    // An unrelated change is saved first, so the music switch below can't simply ride along with
    // it.
    KorvanePlayerPrefs::SetInt("other", 1);
    KorvanePlayerPrefs::OnFrameEnd();  // from now on, other changes are saved some seconds later
    settings.SetAllowedToPlayMusic(false);
    settings.SetAllowedToPlayMusic(false);
    EXPECT_EQ(std::exchange(told, ""), "music off, ");

    KorvanePlayerPrefs::OnFrameEnd();
    Workers::Finish();
    store.Reopen();  // the game was killed a frame later
    AudioSettings next(persisted);
    next.Load();
    EXPECT_FALSE(next.IsAllowedToPlayMusic());
    EXPECT_TRUE(next.IsAllowedToPlaySoundEffects());
}
