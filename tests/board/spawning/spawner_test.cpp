/*
 * Checks where new pieces may enter a board and how the spawner fills it. SpawnPointsOf draws the
 * entry points in the same form as the board pictures, so the two can be compared cell by cell.
 * The later tests let whole boards settle and look at colours, the number of pieces, repeatability
 * and the switch that turns spawning off.
 */
#include "board/BoardFrom.h"
#include "board/ClosedCell.h"
#include "board/gravity/IGravitySystem.h"
#include "board/matching/FormationChecking.h"
#include "board/matching/NeighborCache.h"
#include "board/spawning/ISpawnerSystem.h"

#include <gtest/gtest.h>

namespace {
// A level without spawners has no spawn points at all, so the boards that are to have some need at
// least this one.
const BoardOptions ordinary = {.spawners = {{"n"}}};

// An empty picture with a v at each spawn point.
std::string SpawnPointsOf(GameBoard& board) {
    const Cells& cells = board.Cells();
    const auto* const spawner = board.GetSystem<ISpawnerSystem>();
    std::string text;
    for (int y = cells.Rows() - 1; y >= 0; --y) {
        for (int x = 0; x < cells.Columns(); ++x)
            text += spawner->IsSpawnPoint(cells.GetAll({x, y})) ? 'v' : '.';
        if (y > 0) text += '\n';
    }
    return text;
}
}  // namespace

TEST(SpawnPoints, AreWherePiecesCanComeFromAbove) {
    // The cells marked [CTBG] stay spawn points themselves. What lies below them becomes one only
    // if a hole comes between, as the fourth and fifth case show.
    const struct {
        std::string_view rule, board, spawnPoints;
    } cases[] = {
        {"the top of each column", "..\n..", "vv\n.."},
        {"even if the column begins lower", "#.\n..", ".v\nv."},
        {"not below a hole, across which pieces fall", ".\n#\n.", "v\n.\n."},
        {"but below a hole that nothing falls across", "1\n#\n.\n\n1 = [CTBG]", "v\n.\nv"},
        {"not right below such a cell", "1\n.\n\n1 = [CTBG]", "v\n."},
        {"not where the level or a portal forbids it", "12.\n\n1 = [CTBS]\n2 = [CTPTL]", "..v"},
    };
    for (const auto& [rule, picture, spawnPoints] : cases)
        EXPECT_EQ(SpawnPointsOf(BoardFrom({picture}, ordinary)), spawnPoints) << rule;
    EXPECT_EQ(SpawnPointsOf(BoardFrom({"."})), ".") << "nothing to spawn";
}

TEST(SpawnPoints, ChangeWithTheCells) {
    const Board board = BoardFrom({"..", ".."}, ordinary);
    // The mask points lie one cell above the spawn points: the top row is y = 1, so they are at y
    // = 2.
    EXPECT_EQ(board->GetSystem<ISpawnerSystem>()->BuildSpawnMaskPoints(),
              (std::vector<Coord>{{0, 2}, {1, 2}}));
    const ClosedCell closed({0, 1});
    board->Cells().RegisterDisabledCellPredicate(closed);
    EXPECT_EQ(SpawnPointsOf(board), "vv\n..");
    // Closing a cell changes nothing until this call, because the spawn points are kept and not
    // worked out for each question. Column 0 then begins one row lower.
    board->Cells().InvokeEnabledCellsChanged();
    EXPECT_EQ(SpawnPointsOf(board), ".v\nv.");
}

TEST(SpawnPoints, DontLieBelowLockedAreas) {
    // The locked area covers the whole top row, including the hole. Without it, the lower left
    // cell would be a spawn point, as in the second case of the first test.
    const Board board = BoardFrom({"#.", "..", "", "areas = 0 1 1 1 R"}, ordinary);
    EXPECT_EQ(SpawnPointsOf(board), "..\n..");
}

TEST(Spawner, FillsTheBoardWithoutReadyMatches) {
    for (int seed = 0; seed < 10; ++seed) {
        const Board board = BoardFrom({".......", "...#...", "..1....", ".......", "", "1 = stone"},
                                      {.seed = seed, .spawners = {{"n"}}});
        const NeighborCache neighbors(board, CellsFilter::AllCells);
        const auto& formations = FormationSettings::Get(board).formations;
        // Each piece is checked the moment it is added, so a match that arises later through
        // falling isn't held against the spawner.
        const Connection added = board->Pieces().PieceAdded.Connect([&](Piece& piece) {
            EXPECT_NE(ColorableState::TryGetColour(&piece), MatchColors::None);
            EXPECT_FALSE(FormationChecking::IsPiecePartOfFormation(piece, formations, neighbors));
        });
        EXPECT_TRUE(Settle(board));
        // Four rows of seven less the hole make 27 cells, the stone's included.
        EXPECT_EQ(board->Pieces().Count(), 27u);
    }
}

// Otherwise, a level could be lost just before its last pieces come in.
TEST(Spawner, KeepsTheBoardUnstableWhileNewPiecesWait) {
    const Board board = BoardFrom({"."}, ordinary);
    // Nothing can come in for a second. If the board counted as stable meanwhile, Settle would
    // return with an empty board and the count below would be 0.
    board->GetSystem<IGravitySystem>()->BlockCellForSeconds({0, 0}, 1);
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(board->Pieces().Count(), 1u);
}

TEST(Spawner, RepeatsItselfWithTheSameSeed) {
    const auto play = [](int seed) {
        const Board board =
            BoardFrom({"....", "....", "...."}, {.seed = seed, .spawners = {{"n"}}});
        Settle(board);
        return PictureOf(board);
    };
    EXPECT_EQ(play(5), play(5));
    EXPECT_NE(play(5), play(6));
}

TEST(Spawner, CanBeSwitchedOff) {
    const Board board = BoardFrom({"."}, ordinary);
    auto& spawner = *board->GetSystem<ISpawnerSystem>();
    spawner.SetSpawningDisabled(true);
    Settle(board);
    EXPECT_EQ(board->Pieces().Count(), 0u);
    // Spawning resumes on the same board, without loading the level again.
    spawner.SetSpawningDisabled(false);
    Settle(board);
    EXPECT_EQ(board->Pieces().Count(), 1u);
}
