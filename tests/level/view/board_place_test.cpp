#include "foundation/text/format.h"
#include "level/view/GameboardLayout.h"

#include <gtest/gtest.h>

TEST(BoardPlace, FitsItsAreaAndFollowsItsAnchor) {
    using enum GameboardAnchorPosition;
    const Vector2 area{900, 1200}, none, nine{9, 9};
    // The size of a cell, how far the board is pushed, and where its first cell is.
    const auto seen = [](const GameboardLayoutInput& fit) {
        const GameboardLayout layout(fit);
        return Format("{0}, {1} {2}, {3} {4}", layout.perTileSize, layout.shift.x, layout.shift.y,
                      layout.pivot.x, layout.pivot.y);
    };
    EXPECT_EQ(seen({area, nine, none, none}), "100, 0 0, -400 -400");
    EXPECT_EQ(seen({area, {5, 5}, nine, none}),
              "100, 0 0, -200 -200");  // cells aren't larger than on a 9 × 9 board
    EXPECT_EQ(seen({area, {5, 5}, none, none}), "180, 0 0, -360 -360");

    EXPECT_EQ(seen({area, nine, none, none, TopCenter}), "100, 0 150, -400 -250");
    EXPECT_EQ(seen({area, nine, none, none, BottomCenter}), "100, 0 -150, -400 -550");
    EXPECT_EQ(seen({area, {5, 9}, none, none, TopLeft}),
              "133.3333, -116.6667 0, -383.3333 -533.3333");
    EXPECT_EQ(seen({area, {5, 5}, nine, none, BottomRight}), "100, 200 -350, 0 -550");

    // A board with an offset is pushed less far to a side, by half of the offset.
    const Vector2 offset{1, 1};
    EXPECT_EQ(seen({area, {5, 5}, nine, offset}), "100, 0 0, -150 -150");
    EXPECT_EQ(seen({area, {5, 5}, nine, offset, Left}), "100, -150 0, -300 -150");
    EXPECT_EQ(seen({area, {5, 5}, nine, offset, Right}), "100, 150 0, 0 -150");
}
