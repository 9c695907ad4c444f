#include "engine/sound/clip.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <span>

namespace {
const std::string sounds = CONTENT_FOLDER "/sounds/";

float Loudest(std::span<const std::int16_t> samples) {
    int loudest = 0;
    for (const std::int16_t sample : samples) loudest = std::max(loudest, std::abs(int(sample)));
    return float(loudest) / 32768;
}
}  // namespace

// Many are heard together, so none may be loud or long, and none may click.
TEST(SoundClips, TheGamesOwnAreShortAndSoft) {
    const auto files = FileSystem::EnumerateFiles(sounds, "*.ogg", FileSystem::PathMode::FullPath,
                                                  FileSystem::SearchOption::AllDirectories);
    ASSERT_FALSE(files.empty());
    for (const std::string& file : files) {
        SCOPED_TRACE(file);
        const auto clip = DecodeVorbis(*FileSystem::ReadAllBytes(file));
        ASSERT_TRUE(clip) << clip.error();
        EXPECT_GT(clip->Length(), 0.04f);
        EXPECT_LT(clip->Length(), 2);
        const std::span samples(clip->samples);
        EXPECT_GT(Loudest(samples), 0.1f);
        EXPECT_LT(Loudest(samples), 0.8f);
        EXPECT_LT(Loudest(samples.first(4)), 0.05f);
        EXPECT_LT(Loudest(samples.last(64)), 0.01f);
    }
}

TEST(SoundClips, BrokenFilesAreToldAndPlayNothing) {
    const std::string whole = *FileSystem::ReadAllBytes(sounds + "board/swap.ogg");
    EXPECT_EQ(DecodeVorbis("").error(), "this is no Vorbis file");
    EXPECT_EQ(DecodeVorbis(whole.substr(0, 100)).error(), "this is no Vorbis file");
    std::string damaged = whole;
    damaged.replace(damaged.size() - 1000, 500, 500, 'x');
    EXPECT_FALSE(DecodeVorbis(damaged));

    fileRoots.content = CONTENT_FOLDER;
    EXPECT_EQ(FindSoundClip("board/whistle"), nullptr);
    EXPECT_EQ(FindSoundClip("../fonts/swap"), nullptr);
    const SoundClip* const swap = FindSoundClip("board/swap");
    ASSERT_TRUE(swap);
    EXPECT_EQ(FindSoundClip("board/swap"), swap);
}
