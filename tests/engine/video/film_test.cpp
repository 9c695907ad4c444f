#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"
#include "engine/files/temporary_folder.h"
#include "engine/node/node_tree.h"
#include "engine/sound/sound_reader.h"
#include "engine/video/film_file.h"
#include "engine/video/film_player.h"
#include "foundation/files/file_system.h"
#include "foundation/threads/workers.h"
#include "foundation/time/clock.h"
#include "small_film.h"

#include <algorithm>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {
struct FilmTest : testing::Test {
    FilmTest() {
        frameClock = {};
        filmClock = {.waitsForPictures = true};
        EXPECT_TRUE(FileSystem::WriteAllBytes(film, SmallFilm()));
        player.SetFile(film);
    }
    ~FilmTest() override {
        tree.Close();
        filmClock = {};
    }

    void Pass(double seconds) {
        frameClock.unscaledStep = float(seconds);
        frameClock.unscaledTime += seconds;
        tree.Update();
    }

    const TemporaryFolder folder;
    const std::string film = folder / "small.mp4";
    NodeTree tree;
    FilmPlayer& player = tree.CurrentScene().AddChild("Film").Add<FilmPlayer>();
};

bool IsHeard(Mixer& mixer, int samples) {
    return std::ranges::any_of(mixer.Render(samples), [](float s) { return std::abs(s) > 0.1f; });
}
}  // namespace

TEST_F(FilmTest, PicturesAndSoundChangeTogether) {
    auto file = FilmFile::Open(film).value();
    EXPECT_EQ(file.Width(), 32);
    EXPECT_NEAR(file.Length(), 1, 0.05);
    Bitmap picture;
    double white = 0;
    int pictures = 0;
    for (std::optional<double> time; (time = file.Read(picture, 0).value()); ++pictures)
        if (white == 0 && (picture.At(16, 24) & 255) > 200) white = *time;
    EXPECT_EQ(pictures, 20);
    EXPECT_NEAR(white, 0.5, 0.001);

    const auto sound = OpenSoundOfFilm(film).value();
    std::vector<std::int16_t> samples(filmSoundRate * 3);
    std::size_t count = 0;
    while (const std::size_t more = sound->Read(std::span(samples).subspan(count)).value())
        count += more;
    const auto tone = std::ranges::find_if(samples, [](int sample) { return sample > 8000; });
    EXPECT_NEAR(double(tone - samples.begin()) / 2 / filmSoundRate, white, 0.01);
}

TEST_F(FilmTest, GoesByTheClockAndStandsStillWithTheGame) {
    player.Prepare();
    ASSERT_TRUE(player.IsPrepared());
    EXPECT_FALSE(player.IsPlaying());
    player.Play();
    Pass(0.25);
    EXPECT_NEAR(player.Time(), 0.25, 0.001);
    filmClock.isPaused = true;
    Pass(0);
    Pass(5);
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_NEAR(player.Time(), 0.25, 0.001);
    filmClock.isPaused = false;
    Pass(0);
    Pass(0.5);
    EXPECT_NEAR(player.Time(), 0.75, 0.001);
    Pass(0.5);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(player.Time(), player.Length());
}

TEST_F(FilmTest, IsHeardAtTheRightMoment) {
    Mixer mixer(Mixer::Target::Memory);
    player.Prepare();
    player.Play();
    EXPECT_FALSE(IsHeard(mixer, int(0.45 * filmSoundRate)));
    EXPECT_TRUE(IsHeard(mixer, int(0.1 * filmSoundRate)));
    player.Stop();
    mixer.Render(4096);
    EXPECT_FALSE(IsHeard(mixer, 4096));
}

TEST_F(FilmTest, KeepsItsShapeInTheMiddle) {
    Window window("Test", 64, 64, WindowPlace::OffScreen);
    Renderer renderer;
    const auto target = std::make_shared<Target>(96, 48);
    player.SetTarget(target);
    EXPECT_EQ(target->Read().At(48, 24), 0u);
    player.Prepare();
    player.Play();
    Pass(0.1);
    EXPECT_EQ(target->Read().At(48, 24) >> 24, 255u);
    EXPECT_LT(target->Read().At(48, 24) & 255, 20u);
    Pass(0.6);  // skips many pictures
    const Bitmap picture = target->Read();
    EXPECT_GT(picture.At(33, 1) & 255, 230u);
    EXPECT_GT(picture.At(62, 46) & 255, 230u);
    EXPECT_EQ(picture.At(30, 24), 0u);
    EXPECT_EQ(picture.At(65, 24), 0u);
    player.Destroy();
    tree.DeleteDestroyed();
}

TEST_F(FilmTest, FailsIfItIsNeverReady) {
    filmClock.waitsForPictures = false;
    const std::string slow = folder / "slow.mp4";
    ASSERT_EQ(mkfifo(slow.c_str(), 0600), 0);  // a worker blocks until it's opened for writing
    player.SetFile(slow);
    player.Prepare();
    Pass(30);
    EXPECT_FALSE(player.IsPrepared() || player.HasFailed()) << "the whole game had stalled";
    for (int i = 0; i < 50; ++i) Pass(0.1);
    EXPECT_TRUE(player.HasFailed());
    close(open(slow.c_str(), O_WRONLY));
    Workers::Finish();
}

TEST_F(FilmTest, BrokenFilesFailAtOnce) {
    const std::string whole = FileSystem::ReadAllBytes(film).value();
    const std::string contents[] = {"", "This is a letter", whole.substr(0, whole.size() / 2)};
    for (const std::string& content : contents) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(film, content));
        player.Prepare();
        EXPECT_TRUE(player.HasFailed()) << content.size();
        player.Play();
        EXPECT_FALSE(player.IsPlaying());
    }
    player.SetFile(folder / "nowhere.mp4");
    player.Prepare();
    EXPECT_TRUE(player.HasFailed());
}
