#include "engine/sound/clip.h"

#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/sound/source.h"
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

// Many clips are heard together, so none may be loud or long, and none may click.
TEST(SoundClips, TheGamesOwnAreShortAndSoft) {
    for (const std::string folder : {"board", "interface"}) {
        const auto files =
            FileSystem::EnumerateFiles(sounds + folder, "*.ogg", FileSystem::PathMode::FullPath,
                                       FileSystem::SearchOption::AllDirectories);
        ASSERT_FALSE(files.empty());
        for (const std::string& file : files) {
            SCOPED_TRACE(file);
            const auto clip = ReadSoundClip(file);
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
}

TEST(SoundClips, BrokenFilesReturnAnErrorAndPlayNothing) {
    const TemporaryFolder folder;
    const std::string whole = *FileSystem::ReadAllBytes(sounds + "board/swap.ogg");
    std::string damaged = whole;
    damaged.replace(damaged.size() - 1000, 500, 500, 'x');
    const auto faultOf = [&](std::string_view bytes) {
        const std::string path = folder.path + "/sound.ogg";
        EXPECT_TRUE(FileSystem::WriteAllBytes(path, bytes));
        const auto clip = ReadSoundClip(path);
        return clip ? "" : clip.error();
    };
    EXPECT_EQ(faultOf(whole), "");
    EXPECT_EQ(faultOf(""), "this isn't a Vorbis file");
    EXPECT_EQ(faultOf(whole.substr(0, 100)), "this isn't a Vorbis file");
    EXPECT_NE(faultOf(damaged), "");

    fileRoots.content = CONTENT_FOLDER;
    EXPECT_EQ(FindSoundClip("board/whistle"), nullptr);
    EXPECT_EQ(FindSoundClip("../fonts/swap"), nullptr);
    const SoundClip* const swap = FindSoundClip("board/swap");
    ASSERT_TRUE(swap);
    EXPECT_EQ(FindSoundClip("board/swap"), swap);
}

TEST(SoundClips, SongsGoRoundWithoutAGapOrAClick) {
    fileRoots.content = CONTENT_FOLDER;
    for (const std::string name : {"harbour", "shop", "sewing-box", "story"}) {
        SCOPED_TRACE(name);
        const SoundClip* const song = FindSoundClip("music/" + name);
        ASSERT_TRUE(song && song->IsStreamed());
        EXPECT_TRUE(song->samples.empty()) << "they would take ten megabytes a minute";
        EXPECT_GT(song->Length(), name == "harbour" ? 10 : 60);
        EXPECT_LT(song->Length(), 130);

        Mixer mixer(Mixer::Target::Memory);
        SoundSource source;
        source.SetClip(song);
        source.SetLoop(true);
        source.SetTime(song->Length() - 1);
        source.Play();
        const std::vector<float> heard = mixer.Render(2 * 44100);
        const auto steepest = [&heard](int from, int to) {
            float most = 0;
            for (int i = from + 1; i < to; ++i)
                most = std::max(most, std::abs(heard[std::size_t(i)] - heard[std::size_t(i - 1)]));
            return most;
        };
        EXPECT_GT(steepest(43900, 44300), 0) << "a gap";
        EXPECT_LT(steepest(43900, 44300), 1.5f * steepest(10000, 43900)) << "a click";
    }
}
