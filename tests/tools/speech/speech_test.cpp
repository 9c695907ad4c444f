/*
 * Makes speech from text and reads it back with the game's own reader, then checks how spoken
 * lines get file names.
 */
#include "tools/speech/speech.h"

#include "engine/video/sound_in_memory.h"

#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>

TEST(SpeechTool, CreatesSoundsThatTheGameCanPlay) {
    const std::string bytes = MakeSpeech({"Solenne", "All cups are full again."});
    EXPECT_EQ(bytes, MakeSpeech({"Solenne", "All cups are full again."}));
    const auto clip = ReadSoundInMemory(bytes);
    ASSERT_TRUE(clip) << clip.error();
    EXPECT_GT(clip->Length(), 1);
    EXPECT_LT(clip->Length(), 4);
    // The projection only steers the comparison: max returns the sample with its sign, so abs is
    // needed again below.
    const auto loudest = std::ranges::max(clip->samples, {}, [](int s) { return std::abs(s); });
    EXPECT_GT(std::abs(int(loudest)), 8000);
    EXPECT_FALSE(ReadSoundInMemory("noise"));
}

TEST(SpeechTool, RefusesTwoLinesWithOneName) {
    EXPECT_EQ(LinesByFileName({{{"a", "b", 1}, {"a", "b", 2}}}).size(), 2u);
    // Joined without separators, both lines read a1b1.
    EXPECT_THROW(LinesByFileName({{{"a", "1b", 1}, {"a1", "b", 1}}}), std::runtime_error);
}
