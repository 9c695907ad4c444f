#include "board/PowerTest.h"
#include "board/seekers/SeekerSystem.h"

#include <algorithm>

// The only target is in the opposite corner.
TEST(SeekerCombos, CarriedPieceGoesOffAtTheTarget) {
    const struct {
        std::vector<std::string_view> pairs;
        std::string_view order;
    } cases[] = {
        {{"sh", "hs"}, "bcdefghij\n........a\n.......a."},
        {{"sv", "vs"}, "b........\nc.......a\nd......a."},
        {{"sb", "bs"}, "bce......\ncdf.....a\nefg....a."},
    };
    for (const auto& [pairs, order] : cases)
        for (const std::string_view pair : pairs) {
            const Board board = BoardFrom(
                {"1........", ".........", "......." + std::string(pair), "", "1 = glass"});
            const Strike strike = Play(board, {7, 0}, {8, 0});
            EXPECT_EQ(strike.order, order) << pair;
            EXPECT_EQ(strike.picture, ".........\n.........\n.........") << pair;
        }
}

TEST(SeekerCombos, DropThePieceOnceInTheDoubleMode) {
    for (const std::string_view pair : {"sh", "sb"}) {
        const Board board = BoardFrom(
            {"1.......1", ".........", "..." + std::string(pair) + "....", "", "1 = crate"});
        board->GetSystem<SeekerSystem>()->doubleSeekersEnabled = true;
        int blasts = 0;
        const Connection hit = board->Attacking().PieceHit.Connect(
            [&](const HitInfo& info) { blasts += info.piece->Definition().id == pair.substr(1); });
        Play(board, {3, 0}, {4, 0});
        EXPECT_EQ(blasts, 1) << pair;
    }
}

TEST(SeekerCombos, TwoSeekersLaunchThreeOrFive) {
    for (const auto& [isDouble, left] : {std::pair{false, 2}, {true, 0}}) {
        const Board board =
            BoardFrom({"1.1.1.1.1", ".........", ".........", "...ss....", "", "1 = floor"});
        board->GetSystem<SeekerSystem>()->doubleSeekersEnabled = isDouble;
        const std::string picture = Play(board, {3, 0}, {4, 0}).picture;
        EXPECT_EQ(std::ranges::count(picture.substr(0, 9), '1'), left) << picture;
    }
}
