#include "board/ElementTest.h"
#include "board/gravity/Gravity.h"
#include "board/gravity/PortalSystem.h"

#include <algorithm>

TEST(Portals, MovePiecesToTheirDestination) {
    const struct {
        std::string_view rule, before;
        std::vector<Coord> after;
    } cases[] = {
        {"to another column", "R.\n1.\n#2\n#.\n\n1 = [CTPTL]\n2 = [CTPTL{\"t\":1}]", {{1, 0}}},
        {"not into the cell below",
         "R.\n1.\n.2\n..\n\n1 = [CTPTL]\n2 = [CTPTL{\"t\":1}]",
         {{1, 0}}},
        {"one after another",
         "G.\nR.\n1.\n#2\n#.\n\n1 = [CTPTL]\n2 = [CTPTL{\"t\":1}]",
         {{1, 0}, {1, 1}}},
        {"until there is no room",
         "B#\nG#\nR#\n1#\n#2\n\n1 = [CTPTL]\n2 = [CTPTL{\"t\":1}]",
         {{1, 0}, {0, 1}, {0, 2}}},
        {"only with a destination", "R.\n1.\n\n1 = [CTPTL]", {{0, 0}}},
        {"with the same number", "R.\n12\n\n1 = [CTPTL]\n2 = [CTPTL{\"t\":1,\"id\":2}]", {{0, 0}}},
    };
    for (const auto& [rule, before, after] : cases) {
        const Board board = Quiet({before});
        ExpectToSettle(board);
        std::vector<Coord> places;
        for (const Cell& cell : board->Cells().Iterate(CellsFilter::AllCells))
            if (cell.GetPiece()) places.push_back(cell.coord);
        EXPECT_EQ(board->Pieces().Count(), after.size()) << rule;
        EXPECT_EQ(places.size(), after.size()) << rule;
        for (const Coord at : after)
            EXPECT_TRUE(std::ranges::count(places, at)) << rule << ": " << PictureOf(board);
    }
}

TEST(Portals, ReportEachPieceAndTakeTurns) {
    const Board board = Quiet({"R#B", "G#Y", "1#2", "#3#", "#.#", "#.#", "#.#", "", "1 = R [CTPTL]",
                               "2 = B [CTPTL]", "3 = [CTPTL{\"t\":1}]"});
    std::string entries;
    int exits = 0;
    const Connection used =
        board->GetSystem<PortalSystem>()->PortalUsed.Connect([&](Coord at, PortalType type) {
            if (type == PortalType::Destination) return void(++exits);
            entries += char('0' + at.x);
        });
    ExpectToSettle(board);
    EXPECT_EQ(exits, 4);
    EXPECT_EQ(std::ranges::count(entries, '0'), 2) << entries;
    EXPECT_EQ(entries.size(), 4u);
}

TEST(Portals, KeepTheSpeedOfFallingPieces) {
    const Board board = Quiet(
        {"R.", "..", "..", "..", "1.", "#2", "#.", "", "1 = [CTPTL]", "2 = [CTPTL{\"t\":1}]"});
    float speed = 0;
    for (int ticks = 0; ticks < 200 && board->Pieces().Count() < 2; ++ticks) {
        const Piece& piece = *board->Pieces().IteratePieces(CellsFilter::AllCells).begin();
        if (const auto* const fall = piece.Busyness().Get<GravityBusyState>())
            speed = fall->currentSpeed;
        TickOnce(board);
    }
    const auto* const fall = board.At(1, 1).Busyness().Get<GravityBusyState>();
    ASSERT_TRUE(fall);
    EXPECT_GE(fall->currentSpeed, speed);
}
