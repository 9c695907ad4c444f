#include "board/ElementTest.h"
#include "board/elements/Cage.h"
#include "board/elements/Carpet.h"

// ---------------------------------------------------------------- cloth
TEST(Carpets, AreHitWhenThePieceAboveIsRemoved) {
    const struct {
        std::string_view what, before;
        void (*deed)(const Board&);
        std::string_view after;
    } cases[] = {
        {"a match", "1112\n\n1 = carpet*3 + R\n2 = carpet*3", [](const Board&) {},
         "1112\n\n1 = carpet*2\n2 = carpet*3"},
        {"a merge", "1111\n\n1 = carpet*3 + R", [](const Board&) {},
         "1222\n\n1 = carpet*2 + v\n2 = carpet*2"},
        {"power on a piece", "1\n\n1 = carpet*3 + R",
         [](const Board& board) { Attack(board, {0, 0}); }, "1\n\n1 = carpet*2"},
        {"power on the bare carpet", "1\n\n1 = carpet*3",
         [](const Board& board) { Attack(board, {0, 0}); }, "1\n\n1 = carpet*2"},
        {"a match next to it", "1\n\n1 = carpet*3",
         [](const Board& board) { Attack(board, {0, 0}, HitType::Neighbor); }, "1\n\n1 = carpet*3"},
        {"a piece that is removed unharmed", "1\n\n1 = carpet*3 + R",
         [](const Board& board) { board->Pieces().Remove(board.At(0, 0)); }, "1\n\n1 = carpet*3"},
        {"a crate", "1\n\n1 = carpet*3 + crate*1",
         [](const Board& board) { Attack(board, {0, 0}); }, "1\n\n1 = carpet*3"},
    };
    for (const auto& [what, before, deed, after] : cases) {
        const Board board = Quiet({before});
        deed(board);
        EXPECT_EQ(Settled(board), after) << what;
    }
}

TEST(Bolts, UnrollOverTheCellsAroundThem) {
    const Board board = Quiet({"B.G#", "2435", "R16.", "", "1 = bolt", "2 = floor + R", "3 = stone",
                               "4 = carpet*5", "5 = bolt", "6 = dye"},
                              {.goals = {{"carpet", 1, true}}, .params = {.enableGravity = false}});
    EXPECT_EQ(AfterAttack(board, {1, 0}),
              "B.G#\n1234\n155.\n\n1 = carpet + R\n2 = carpet*5\n3 = stone\n4 = bolt\n5 = carpet");
    std::string distances;
    for (const Piece& piece : board->Pieces().IteratePieces(CellsFilter::AllCells))
        if (const auto* const state = piece.GetState<CarpetState>())
            distances += std::to_string(state->distanceFromSpawnSource).substr(0, 4) + " ";
    EXPECT_EQ(distances, "1.00 1.41 1.00 0.00 1.00 ");

    // The goal isn't complete as long as another bolt could lay more carpets.
    IGoalData& goal = *board->GetSystem<IGoalsTracker>()->CollectGoals().front();
    EXPECT_EQ(goal.GoalAmountLeft(), 5);
    for (const Coord at : {Coord{0, 0}, {1, 0}, {2, 0}, {0, 1}}) Attack(board, at);
    for (int i = 0; i < 5; ++i) Attack(board, {1, 1});
    ExpectToSettle(board);
    EXPECT_EQ(goal.GoalAmountLeft(), 0);
    EXPECT_FALSE(goal.IsGoalComplete());
}

// ---------------------------------------------------------------- hoops
TEST(Hoops, BreakBeforeTheirPieceIsMatched) {
    const struct {
        std::string_view before, after;
    } cases[] = {
        {"R1R\n\n1 = R + hoop*3", ".1.\n\n1 = R + hoop*2"},
        {"R1RR\n\n1 = R + hoop", "vR.."},
        {"111\n\n1 = R + hoop*3", "..."},  // matched again and again until the hoops break
    };
    for (const auto& [before, after] : cases) EXPECT_EQ(Settled(Quiet({before})), after) << before;
}

TEST(Hoops, OnlyPowerHitsDamageThem) {
    const Board board =
        Quiet({".1.", "232", ".1.", "", "1 = R + hoop*2", "2 = G + hoop", "3 = B + hoop*2"},
              {.params = {.enableGravity = false}});
    std::string shaken;
    const Connection shaking = board->GetSystem<CageSystem>()->OnNeibourShake.Connect(
        [&shaken](Piece& cage) { shaken += cage.Cell()->coord.ToString(); });
    const std::string before = PictureOf(board);
    for (const HitType type : {HitType::Click, HitType::Neighbor})
        EXPECT_EQ(AfterAttack(board, {1, 1}, type), before);
    EXPECT_EQ(shaken, "");
    EXPECT_EQ(AfterAttack(board, {1, 1}),
              ".1.\n232\n.1.\n\n1 = R + hoop*2\n2 = G + hoop\n3 = B + hoop");
    EXPECT_EQ(shaken, "[0,1][1,2][2,1][1,0]");
}
