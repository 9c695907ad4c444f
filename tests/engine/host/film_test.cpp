#include "engine/files/temporary_folder.h"
#include "engine/host/frame_strip.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>

TEST(Film, HasTheRequestedNumberOfPicturesOrReturnsAnError) {
    const TemporaryFolder folder;
    const std::string file = folder / "film.png";
    const Vector2 size{540, 960};
    FrameStrip film;
    EXPECT_EQ(film.Start(file, 1000, 1, size),
              "With frames of this size, the count must be from 1 to 129, not 1000");
    EXPECT_EQ(film.Start(file, 0, 1, size),
              "With frames of this size, the count must be from 1 to 129, not 0");
    EXPECT_EQ(film.Start(file, 40, 2, size), "");
    EXPECT_EQ(film.Start(folder / "other.png", 8, 1, size), "\"" + file + "\" isn't finished yet");
    int frames = 0;
    for (; film.IsRunning(); ++frames)
        if (film.IsFrameDue())
            EXPECT_EQ(film.Add(Bitmap(3, 2, 0xFF000000u + std::uint32_t(frames))), "");
    EXPECT_EQ(frames, 79);
    const Bitmap strip = ReadImage(FileSystem::ReadAllBytes(file).value()).value();
    EXPECT_EQ(strip.width, 40 * 3);
    EXPECT_EQ(strip.At(0, 0), 0xFF000000u);
    EXPECT_EQ(strip.At(strip.width - 1, 1), 0xFF000000u + 78);
}
