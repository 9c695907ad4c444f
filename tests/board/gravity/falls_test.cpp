/*
 * Follows pieces through their falls: when they begin, which cells they pass, what holds them up
 * and how they end. A falling piece carries a busy state with the cell it comes from, its
 * destination and its speed, and the tests read that state between ticks. The piece belongs to its
 * destination cell as soon as it sets off. Tests of the outcome let the board settle and compare
 * its picture, and a modifier that leads out of the lowest cell plays the part of a portal.
 */
#include "board/BoardFrom.h"
#include "board/gravity/GravityFallLogic.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/PieceLocks.h"
#include "board/model/SwappedState.h"
#include "board/systems/BoardTime.h"

#include <gtest/gtest.h>

namespace {
const GravityBusyState* FallOf(const Piece& piece) {
    return piece.Busyness().Get<GravityBusyState>();
}

IGravitySystem& GravityOf(const Board& board) { return *board->GetSystem<IGravitySystem>(); }

// The cells through which the piece falls, and how it ends: "[0,2]>[0,1] [0,1]>[0,0] landed".
std::string StoryOf(const Board& board, Piece& piece, int mostTicks = 200) {
    std::string story;
    const Connection landed = GravityOf(board).PieceLanded.Connect([&](Piece& one) {
        if (&one == &piece) story += "landed ";
    });
    Coord last = piece.Cell()->coord;
    for (int tick = 0; tick < mostTicks; ++tick) {
        TickOnce(board);
        const auto* const fall = FallOf(piece);
        // Writes a step just when the destination changes, so many ticks on the way to one cell
        // give one entry, and a cell passed within a single tick gives none.
        if (!fall || fall->destination == last) continue;
        last = fall->destination;
        story += fall->comingFrom.ToString() + ">" + last.ToString() + " ";
    }
    return story;
}
}  // namespace

TEST(Falls, PassSeveralCellsAndLandOnce) {
    const Board board = BoardFrom({"R", ".", ".", "."});
    EXPECT_EQ(StoryOf(board, board.At(0, 3)), "[0,3]>[0,2] [0,2]>[0,1] [0,1]>[0,0] landed ");
    EXPECT_FALSE(GravityOf(board).AnyFalling());
}

TEST(Falls, BeginOneAfterTheOther) {
    const Board board = BoardFrom({"R", "G", "."});
    const Piece &upper = board.At(0, 2), &lower = board.At(0, 1);
    TickOnce(board);
    EXPECT_TRUE(FallOf(lower));
    // The upper piece starts in the tick in which the summed time reaches 0.09 seconds, and not
    // before.
    for (float waited = 0; waited < 0.09f; waited += BoardTime::DeltaTime()) {
        EXPECT_FALSE(FallOf(upper));
        TickOnce(board);
    }
    EXPECT_TRUE(FallOf(upper));
}

TEST(Falls, OfNewPiecesBeginAboveTheBoard) {
    const Board board = BoardFrom({".", "."}, {.spawners = {{"n"}}});
    TickOnce(board);
    const auto* const first = FallOf(board.At(0, 0));
    ASSERT_TRUE(first);
    EXPECT_EQ(first->comingFrom, (Coord{0, 1}));
    while (!board->Cells().GetAll({0, 1})->GetPiece()) {
        // The top cell takes its next piece once the first has gone 0.7 of its way, so as long as
        // there's no new piece, the first has to be short of that.
        EXPECT_LT(first->currentPositionNormalized, 0.7f) << "the cell is free again";
        TickOnce(board);
    }
    const auto* const next = FallOf(board.At(0, 1));
    ASSERT_TRUE(next);
    EXPECT_EQ(next->comingFrom, (Coord{0, 2}));
    EXPECT_EQ(next->currentSpeed, first->currentSpeed) << "it follows the one below";
}

// New pieces can enter even if the piece that was leaving the top cell is removed on its way, or
// leaves it within a single tick.
TEST(Falls, AlwaysMakeRoomForNewPieces) {
    const Board board = BoardFrom({".", "."}, {.spawners = {{"n"}}});
    TickOnce(board);
    board->Pieces().Remove(board.At(0, 0));
    EXPECT_FALSE(GravityOf(board).AnyFalling());
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(board->Pieces().Count(), 2u);

    const Board fast = BoardFrom({"R", ".", ".", "."}, {.spawners = {{"n"}}});
    constexpr float cellsPerSecond = 130;
    // Three cells at 130 per second take about 0.023 seconds, so R gets from (0, 3) to (0, 0) in a
    // single tick, and its last move is the one from (0, 1).
    GravityOf(fast).GravityFallLogic()->StartFallLogic(fast.At(0, 3), {0, 3}, {0, 2},
                                                       cellsPerSecond);
    TickOnce(fast);
    EXPECT_EQ(FallOf(fast.At(0, 0))->comingFrom, (Coord{0, 1}));
    EXPECT_TRUE(Settle(fast));
    EXPECT_EQ(fast->Pieces().Count(), 4u);
}

TEST(Falls, WaitWhileThePieceIsHeld) {
    struct Held final : IBusyState {};
    const Board board = BoardFrom({"R", "."});
    Piece& piece = board.At(0, 1);
    PieceLocks locks;
    // Each pair holds the piece and lets it go. No tick runs between one release and the next
    // hold, so the piece can't start in between. The blocked cell comes last, since its 10 seconds
    // would hide the effect of any hold after it.
    const std::pair<std::function<void()>, std::function<void()>> holds[] = {
        {[&] { piece.States().AddState<SwappedState>(); },
         [&] { piece.States().RemoveState<SwappedState>(); }},
        {[&] { piece.States().AddState<GravityBlockState>(); },
         [&] { piece.States().RemoveState<GravityBlockState>(); }},
        {[&] { piece.Busyness().Set(std::make_shared<Held>()); },
         [&] { piece.Busyness().Clear<Held>(); }},
        {[&] { locks.LockPiece(&piece); }, [&] { locks.ReleaseAllLockedPieces(); }},
        {[&] { GravityOf(board).BlockCellForSeconds({0, 0}, 10); }, [&] {}},
    };
    for (const auto& [hold, letGo] : holds) {
        hold();
        TickOnce(board);
        EXPECT_FALSE(GravityOf(board).AnyFalling());
        letGo();
    }
    board->Cells().InvokeEnabledCellsChanged();  // unblocks all cells
    TickOnce(board);
    EXPECT_TRUE(FallOf(piece));
}

TEST(Falls, GoOnOnceACellIsOpenAgain) {
    const Board board = BoardFrom({"R", "."});
    IGravitySystem& gravity = GravityOf(board);
    const Cell* const cell = board->Cells().GetAll({0, 0});
    gravity.BlockCellForSeconds({0, 0}, 0);
    EXPECT_FALSE(gravity.IsCellGravityBlocked(cell));
    // The longer block wins over the shorter one that follows. It spans 3.5 ticks, so half a tick
    // is left after the third, and the cell opens in the fourth.
    gravity.BlockCellForSeconds({0, 0}, 3.5f * BoardTime::DeltaTime());
    gravity.BlockCellForSeconds({0, 0}, BoardTime::DeltaTime());
    for (int tick = 0; tick < 4; ++tick) {
        EXPECT_TRUE(gravity.IsCellGravityBlocked(cell));
        TickOnce(board);
    }
    EXPECT_FALSE(gravity.IsCellGravityBlocked(cell));
    EXPECT_FALSE(gravity.AnyFalling());
    TickOnce(board);
    EXPECT_TRUE(gravity.AnyFalling());
}

// Otherwise, a level could be lost just before its last pieces fall.
TEST(Falls, KeepTheBoardUnstableWhileTheyWait) {
    const Board board = BoardFrom({"R", "."});
    GravityOf(board).BlockCellForSeconds({0, 0}, 1);
    // Settle has to wait through the whole second. If a waiting piece didn't count, it would
    // return with R still on top.
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), ".\nR");
}

TEST(Falls, GiveTheCellToThePieceOfHigherPriority) {
    const BoardAssets assets = AssetsWith("late: { Gravity: { priority: \"Low\" } }");
    // Both upper pieces could slide into the free cell at (1, 0). With equal priority the left one
    // would get it, but the late piece has a low one and gives way to R.
    const auto board = RuntimeGameBoardFactory::StartLevel(
        assets, LevelFromPicture("1.R\n2.2\n\n1 = late\n2 = stone").value());
    EXPECT_TRUE(Settle(*board));
    EXPECT_EQ(PictureOf(*board), "1..\n2R2\n\n1 = late\n2 = stone");
}

// ---------------------------------------------------------------- blockers
TEST(Falls, ContinueThroughCellsOfARemovedBlocker) {
    const BoardAssets assets = AssetsWith(  // the trunk's primary cell isn't the first in its list
        "trunk: { GravityBlocker: {}, StaticMultiCellLayout: { coords: [{ x: 1, y: 0 }, "
        "{ x: 0, y: 0 }, { x: 0, y: 1 }, { x: 1, y: 1 }] } }");
    for (const std::string kind : {"block", "trunk"}) {
        const Board board = BoardFrom(
            {"RG", "11", "21", "BY", "", "1 = (" + kind + ")", "2 = " + kind}, {.assets = &assets});
        // The key 2 marks the primary cell at (0, 1). Removing the piece there frees all four of
        // its cells, so R and G fall two rows.
        board->Pieces().Remove(board.At(0, 1));
        EXPECT_TRUE(Settle(board));
        EXPECT_EQ(PictureOf(board), "..\n..\nRG\nBY");
        for (const int x : {0, 1}) board->Pieces().Remove(board.At(x, 0));
        EXPECT_TRUE(Settle(board));
        EXPECT_EQ(PictureOf(board), "..\n..\n..\nRG");
    }
}

TEST(Falls, OnlyInitialBlockersStopThem) {
    const Board board = BoardFrom({"1", ".", ".", "", "1 = R + cover"});
    // A cover made after the start doesn't block the way: R stays because of its own cover, and
    // once that's gone it falls past this one to (0, 0).
    board->Pieces().CreatePieceAt("cover", {0, 1});
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), "1\n2\n.\n\n1 = R + cover\n2 = cover");
    board->Pieces().Remove(*board->Cells().GetAll({0, 2})->GetTopPiece());
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), ".\n1\nR\n\n1 = cover");
}

// ---------------------------------------------------------------- stops and portals
namespace {
// Pieces in the lowest cell leave the board through its floor.
struct Drain final : IGravityModifier {
    explicit Drain(const Board& board) : ways{board->Cells().GetAll({0, 2})} {
        GravityOf(board).AddGravityModifier(*this);
    }

    bool TryFindDestination(Piece& piece, Coord& destination) override {
        // A piece without a cell is already on its way out and mustn't be sent again.
        if (!piece.Cell() || piece.Cell()->coord.y > 0) return false;
        destination = piece.Cell()->coord + Coord::Down;
        ++drained;
        return true;
    }

    const std::vector<Cell*>* TryFindNextCells(const Cell& from) const override {
        // From the lowest cell the way leads to (0, 2), the top of the three-row boards used with
        // this modifier. Null leaves other cells to ordinary gravity.
        return from.coord.y > 0 ? nullptr : &ways;
    }

    std::vector<Cell*> ways;
    int drained = 0;
};
}  // namespace

TEST(Falls, MayLeaveTheBoard) {
    const Board board = BoardFrom({".", ".", "R"});
    const Drain drain(board);
    Piece& piece = board.At(0, 0);
    const Connection landed = GravityOf(board).PieceLanded.Connect([&](Piece& one) {
        EXPECT_EQ(FallOf(one)->comingFrom, (Coord{0, 0}));
        // The piece has no cell to land in, so the listener has to take it away, which also ends
        // its busy state.
        board->Pieces().Remove(one);
    });
    TickOnce(board);
    EXPECT_FALSE(piece.Cell());
    EXPECT_TRUE(GravityOf(board).AnyFalling());
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(board->Pieces().Count(), 0u);
    EXPECT_FALSE(piece.IsBusy());
}

TEST(Falls, StopAtTheNextCellWhenAsked) {
    const struct {
        std::string_view rule, board, after;
        bool withDrain;
        std::string_view heard;
    } cases[] = {
        {"on the way", "R\n.\n.\n.", ".\nR\n.\n.", false, "stopped "},
        {"at the end", "R\n.", ".\nR", false, "landed stopped "},
        {"above a portal, which isn't used", ".\nR\n.", ".\n.\nR", true, "stopped "},
    };
    for (const auto& [rule, picture, after, withDrain, expected] : cases) {
        const Board board = BoardFrom({picture});
        const auto drain = withDrain ? std::make_unique<Drain>(board) : nullptr;
        Piece& piece = *board->Pieces().IteratePieces(CellsFilter::AllCells).begin();
        TickOnce(board);
        std::string heard;
        auto* const fall = piece.Busyness().Get<GravityBusyState>();
        // The fall state exists once the piece has begun to move, hence the tick before this. The
        // flag ends the fall at the current destination, and "landed" is heard only if the way
        // ends there too.
        fall->forceStopAtNextCoord = true;
        PieceLocks locks;
        const Connection listening[] = {
            GravityOf(board).PieceLanded.Connect([&](Piece&) { heard += "landed "; }),
            fall->WasForceStopped.Connect([&](const GravityBusyState& state) {
                EXPECT_EQ(state.destination, piece.Cell()->coord);
                heard += "stopped ";
                // Without the lock, gravity would pick the piece up again and the picture would
                // show it further down.
                locks.LockPiece(&piece);
            })};
        EXPECT_TRUE(Settle(board));
        EXPECT_EQ(heard, expected) << rule;
        EXPECT_EQ(PictureOf(board), after) << rule;
        if (drain) EXPECT_EQ(drain->drained, 0);
    }
}
