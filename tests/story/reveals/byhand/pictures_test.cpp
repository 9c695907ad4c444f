#include "engine/images/bitmap.h"
#include "story/reveals/byhand/InteractiveCustomizationTransitionAnimator.h"
#include "story/reveals/byhand/PaintMask.h"
#include "story/reveals/byhand/TextureAnalysis.h"

#include <gtest/gtest.h>

namespace {
constexpr std::uint32_t seen = 0xFF0000FF;

// Rows from top to bottom; "#" is opaque.
Bitmap PictureOf(const std::vector<std::string>& rows) {
    Bitmap picture(int(rows[0].size()), int(rows.size()));
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (rows[std::size_t(y)][std::size_t(x)] == '#') picture.At(x, y) = seen;
    return picture;
}

void Fill(Bitmap& picture, int x, int y, int width, int height) {
    for (int row = y; row < y + height; ++row)
        for (int column = x; column < x + width; ++column) picture.At(column, row) = seen;
}

// "0,2-1,3": the first and the last column and row, counted from the lower left corner.
std::string PiecesOf(const Bitmap& picture, int minSize = 0) {
    std::string pieces;
    for (const auto& one : TextureAnalysis::FindSprites(picture, minSize))
        pieces += std::to_string(one.xmin) + "," + std::to_string(one.ymin) + "-" +
                  std::to_string(one.xmax) + "," + std::to_string(one.ymax) + " ";
    return pieces;
}
}  // namespace

TEST(PiecesOfPictures, AreSeparatedByTwoEmptyPixels) {
    const struct {
        std::vector<std::string> rows;
        const char* pieces;
    } cases[] = {
        {{"....", "...."}, ""},
        {{"#.#.."}, "0,0-2,0 "},          // one pixel between them
        {{"#..#."}, "0,0-0,0 3,0-3,0 "},  // two pixels
        {{"#....#", "......", "......", "#....."}, "0,0-0,0 0,3-0,3 5,3-5,3 "},
        // Whatever is in the box of a piece belongs to it.
        {{"#......", "#......", "#......", "#....#.", "#......", "#......", "#######"}, "0,0-6,6 "},
        {{"###...", "###...", "###...", "......", "......", "...###"}, "0,3-2,5 3,0-5,0 "},
    };
    for (const auto& [rows, pieces] : cases) EXPECT_EQ(PiecesOf(PictureOf(rows)), pieces);
}

TEST(PiecesOfPictures, HaveToBeLargeEnough) {
    Bitmap picture(100, 60);
    Fill(picture, 0, 0, 33, 33);
    Fill(picture, 40, 0, 32, 33);
    EXPECT_EQ(PiecesOf(picture, 32), "0,27-32,59 ");
}

TEST(PiecesOfPictures, TogetherHaveOneBox) {
    const auto all = TextureAnalysis::FindNormalizedExtents(
        PictureOf({"....#...", "........", ".#......", "........"}));
    EXPECT_EQ(std::vector({all.xmin, all.xmax, all.ymin, all.ymax}),
              std::vector({0.125f, 0.5f, 0.25f, 0.75f}));
    EXPECT_TRUE(TextureAnalysis::FindNormalizedExtents(Bitmap(4, 4)).IsEmpty());
}

TEST(PaintMasks, CanOnlyBeErasedWhereTheyArePainted) {
    Bitmap dust(300, 300);
    Fill(dust, 0, 0, 150, 300);  // the left half
    PaintMask mask(dust);
    EXPECT_EQ(mask.PaintAreaTL(), (Vector2{0, 0.99f}));
    EXPECT_EQ(mask.PaintAreaBR(), (Vector2{0.49f, 0}));
    EXPECT_FALSE(mask.TryPaint({0.8f, 0.5f})) << "nothing is there";
    EXPECT_EQ(mask.Left(), 1);

    EXPECT_TRUE(mask.TryPaint({0.25f, 0.25f}));
    const auto alphaAt = [&](int x, int y) { return mask.Pixels().At(x, 99 - y) >> 24; };
    EXPECT_EQ(alphaAt(25 + 6, 25), 0u) << "two thirds of the brush rub off at once";
    EXPECT_NEAR(double(alphaAt(25 + 8, 25)), 0.4 * 255, 1) << "the rest is soft";
    EXPECT_EQ(alphaAt(25 + 10, 25), 255u);
    EXPECT_EQ(alphaAt(25, 75), 255u);
    const float before = mask.Left();
    EXPECT_LT(before, 1);

    // However fast the finger is, everything between two frames is rubbed off.
    mask.TryPaint({0.25f, 0}, {0.25f, 1});
    for (int y = 0; y < 100; ++y) EXPECT_EQ(alphaAt(25, y), 0u) << y;
    EXPECT_FALSE(mask.IsNearlyDone());
    for (const float x : {0.05f, 0.15f, 0.35f, 0.45f}) mask.TryPaint({x, 0}, {x, 1});
    EXPECT_TRUE(mask.IsNearlyDone());
    EXPECT_TRUE(PaintMask(Bitmap(9, 9)).IsDone());

    // The hint shows the largest piece that is left.
    PaintMask swept(dust);
    for (const float y : {0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f}) swept.TryPaint({0, y}, {0.5f, y});
    swept.FindPaintArea();
    EXPECT_EQ(swept.PaintAreaBR(), (Vector2{0.49f, 0}));
    EXPECT_NEAR(swept.PaintAreaTL().y, 0.32f, 0.02f);
    EXPECT_FALSE(swept.IsNearlyDone());
    swept.IgnoreBelow(0.35f);
    EXPECT_TRUE(swept.IsNearlyDone());
    EXPECT_FALSE(swept.IsDone()) << "it still has to fade";
}

TEST(PicturesByHand, ContainOnlyTheDifferences) {
    const Bitmap before = [] {
        Bitmap picture(4, 1, 0xFF808080);
        picture.At(1, 0) = 0xFF808083;
        picture.At(2, 0) = 0xFF808085;
        picture.At(3, 0) = 0x00FF8080;
        return picture;
    }();
    const Bitmap differences = InteractiveCustomizationTransitionAnimator::Differences(
        before, Bitmap(4, 1, 0xFF808080), 0.015f);
    EXPECT_EQ(differences.pixels, (std::vector<std::uint32_t>{0, 0, 0xFF808085, 0xFFFF8080}))
        << "differences are opaque";
}
