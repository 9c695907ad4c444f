/*
 * Writes a small film with its drawing and music into a temporary folder, then paints single
 * pictures or makes the whole film from it. The fixture builds a valid film for each test, and a
 * test that needs another drawing overwrites film.json before reading it.
 */
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "tools/videos/film.h"

#include <gtest/gtest.h>

namespace {
struct FilmSources : testing::Test {
    FilmSources() {
        Write("box.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40">
            <g id="lid"><circle id="lid-pivot" cx="10" cy="20" r="1" fill="none"/>
            <rect x="10" y="10" width="20" height="20" fill="#ff0000"/></g></svg>)");
        Write("music.json", R"({ voices: { Harp: { instrument: "Harp" } },
            phrases: { One: { Harp: "5*3" } }, order: ["One"] })");
        WriteFilm("box");
    }
    // ASSERT_TRUE returns from its function, which a constructor doesn't allow, so the check sits
    // here. A failure leaves only this call.
    void Write(const std::string& name, const std::string& text) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / name, text));
    }
    // The lid jumps to the right after half a second, and turns a quarter about its left edge.
    void WriteFilm(const std::string& drawing) {
        Write("film.json", R"({ size: "64 32", picturesPerSecond: 10, length: 1,
            camera: { width: { keys: [{ value: 64 }] } },
            movements: { jump: { parts: [{ name: "lid" }], animations: { plays: { length: 1, moves: [
                { part: "lid", x: { keys: [{}, { time: 0.5 }, { time: 0.51, value: 20 }] },
                  turn: { keys: [{}, { time: 0.5 }, { time: 0.51, value: 90 }] } }] } } } },
            actors: [{ drawing: ")" +
                               drawing + R"(", place: "-10 0", movement: "jump" }] })");
    }
    // As a member it exists before the constructor's body runs, which already writes into it.
    const TemporaryFolder folder;
};
}  // namespace

TEST_F(FilmSources, PartsMoveAboutTheirPivots) {
    const FilmPainter painter = ReadFilm(folder / "film.json");
    const auto red = [](const Bitmap& picture, int x, int y) {
        return (picture.At(x, y) & 255) > 200;
    };
    // The camera is as wide as the picture, so a unit is a pixel. The box first covers x 12 to 32
    // and y 6 to 26. Its pivot moves from 12 16 to 32 16, and after the turn it covers x 22 to 42
    // and ends at y 16. At 0.6 the jump, over at 0.51, is complete.
    const Bitmap before = painter.Paint(0), after = painter.Paint(0.6f);
    EXPECT_TRUE(red(before, 14, 8) && red(before, 30, 24));
    EXPECT_FALSE(red(before, 10, 16) || red(before, 34, 16));
    EXPECT_TRUE(red(after, 24, 14) && red(after, 40, 2));
    EXPECT_FALSE(red(after, 32, 18));
}

TEST_F(FilmSources, GiveTheSameFilmEachTime) {
    const std::string film = MakeFilm(folder / "film.json");
    EXPECT_GT(film.size(), 1000u);
    EXPECT_EQ(MakeFilm(folder / "film.json"), film);
}

TEST_F(FilmSources, TellWhatIsWrong) {
    WriteFilm("nothing");
    EXPECT_THROW(MakeFilm(folder / "film.json"), std::runtime_error);
}
