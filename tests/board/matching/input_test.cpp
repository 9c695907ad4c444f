/*
 * Tests the way from a player's tap or swap to its effects on the board. BoardInput decides
 * whether input is allowed, carries out the move, counts it and raises its signals, while attacks
 * reach their listeners by the next tick. PlayMove stands in front of it and also tests whether a
 * swap would match, which HandleInput doesn't do. A tap is a swap whose two cells are the same.
 * Boards from pictures start with 100 moves unless a test sets another number, so the remaining
 * count shows what a move cost.
 */
#include "board/BoardFrom.h"
#include "board/attacks/AttackSystem.h"
#include "board/matching/MovesAdjustmentResult.h"
#include "board/matching/PlayMove.h"
#include "board/model/SwappedState.h"
#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

namespace {
// HandleInput tells a tap from a swap by the equal cells.
constexpr SwapInputInfo Tap(Coord at) { return {at, at}; }

struct Held final : IBusyState {};

BoardOptions WithMoves(int moves) {
    return {.edit = [moves](LevelData& level) { level.Edit<LevelBasicData>().moves = moves; }};
}

struct Blocker final : IInputBlockingSystem {
    bool IsBlockingInput() const override { return isBlocking; }
    bool isBlocking = true;
};
}  // namespace

// ---------------------------------------------------------------- whether moves are allowed
TEST(Input, IsEnabledUnlessSomethingBlocksIt) {
    const Board board = BoardFrom({"hR"}, WithMoves(1));
    BoardInput& input = board->Input();
    EXPECT_TRUE(input.IsBoardInteractable());
    input.DisableInput();
    // Disabling isn't counted: after two calls, one EnableInput is enough.
    input.DisableInput();
    EXPECT_FALSE(input.IsBoardInteractable());
    input.EnableInput();
    EXPECT_TRUE(input.IsBoardInteractable());
    {
        // One blocking system is enough, whatever the idle one says. Both are declared before
        // their connections and so outlive them, and the end of the block unregisters them.
        Blocker idle, blocker;
        idle.isBlocking = false;
        const Connection asked[] = {input.RegisterInputBlockingSystem(idle),
                                    input.RegisterInputBlockingSystem(blocker)};
        EXPECT_FALSE(input.IsBoardInteractable());
    }
    EXPECT_TRUE(input.IsBoardInteractable());
    EXPECT_TRUE(input.HandleInput(Tap({0, 0}), false));
    // The single move is spent. The next tap is refused, but passing true gets past the check and
    // brings the count to -1. No tick has run in between, so the same power piece can be tapped
    // again.
    EXPECT_FALSE(input.IsBoardInteractable()) << "there are no moves left";
    EXPECT_FALSE(input.HandleInput(Tap({0, 0}), false));
    EXPECT_TRUE(input.HandleInput(Tap({0, 0}), true));
    EXPECT_EQ(board->MovesTracker().CurrentMoves(), -1);
}

TEST(Input, OnlyAllowsWhitelistedMoves) {
    const Coord a{0, 0}, b{1, 0}, c{2, 0};
    // An empty list allows everything. Otherwise the cells of a move must be exactly those listed:
    // with a and b listed, the swap is allowed but a tap on a alone isn't.
    const struct {
        std::vector<Coord> listed;
        bool tapOnA, swapOfAAndB, swapOfBAndC;
    } cases[] = {
        {{}, true, true, true},
        {{a}, true, false, false},
        {{a, b}, false, true, false},
        {{c}, false, false, false},
    };
    const Board board = BoardFrom({"RGB"});
    BoardInput& input = board->Input();
    std::size_t told = 0;
    const Connection listening = input.WhiteListChanged.Connect(
        [&](const std::vector<Coord>& listed) { told += 1 + listed.size(); });
    for (const auto& [listed, tapOnA, swapOfAAndB, swapOfBAndC] : cases) {
        input.SetInputWhiteList(listed);
        EXPECT_EQ(input.HasInputMaskActive(), !listed.empty());
        EXPECT_EQ(input.IsInputAllowed(Tap(a)), tapOnA);
        EXPECT_EQ(input.IsInputAllowed({a, b}), swapOfAAndB);
        EXPECT_EQ(input.IsInputAllowed({b, c}), swapOfBAndC);
    }
    // The signal is raised for every new list, even an empty one: 1 + 2 + 3 + 2 = 8.
    EXPECT_EQ(told, 8u);
}

// ---------------------------------------------------------------- taps
TEST(Taps, AreValidOnlyOnPiecesThatTakeClicks) {
    GameAssets();
    // The test brings its own small set of pieces, so that each rule depends only on the layer and
    // properties written here.
    const auto definitions = PieceDefinitions::Read(
        "{ n: {}, lamp: { hits: \"Click\" }, mat: { layer: \"Bottom\", hits: \"Click\" },"
        "  net: { layer: \"Top\" }, glow: { layer: \"Top\", TapInputPassesThroughPiece: {} } }");
    ASSERT_TRUE(definitions) << definitions.error();
    const struct {
        std::string_view rule, cell;
        bool isBusy, isValid;
    } cases[] = {
        {"a piece that takes clicks", "lamp", false, true},
        {"a piece that doesn't", "n", false, false},
        {"nothing at all", "[CTBG]", false, false},
        {"a busy piece", "lamp", true, false},
        {"a busy piece above an idle one", "mat + lamp", true, true},
        {"a covered piece", "lamp + net", false, false},
        {"under something that lets taps pass", "lamp + glow", false, true},
        {"only something that lets taps pass", "glow", false, false},
    };
    for (const auto& [rule, cell, isBusy, isValid] : cases) {
        const GameBoardSettings noSettings;
        const Board board(std::make_unique<GameBoard>(noSettings, *definitions, 1));
        // This board is put together by hand, so it has only the systems added here. Both go in
        // before the level is loaded: one counts the moves, the other passes on the click.
        board->AddSystem(std::make_unique<MovesTracker>(*board.operator->()));
        board->AddSystem(std::make_unique<AttackSystem>(board->Cells()));
        board->LoadBoard(*LevelFromPicture("1\n\n1 = " + std::string(cell)));
        // The piece in the main layer becomes busy, not the whole cell. A lamp alone then takes no
        // tap, but with a mat below it the mat does.
        if (isBusy) board.At(0, 0).Busyness().Set(std::make_shared<Held>());
        int refused = 0, hits = 0;
        const Connection listening[] = {
            board->Input().InvalidTap.Connect([&](Coord) { ++refused; }),
            board->Attacking().CellAttacked.Connect([&](const CellAttackInfo& attack) {
                hits += attack.hitType == HitType::Click && !attack.attacker;
            })};
        EXPECT_EQ(board->Input().HandleInput(Tap({0, 0}), false), isValid) << rule;
        TickOnce(board);
        // The flag counts as 0 or 1, so a tap leads to exactly one refusal or exactly one click
        // without an attacker, never both or neither.
        EXPECT_EQ(refused, !isValid) << rule;
        EXPECT_EQ(hits, isValid) << rule;
        EXPECT_EQ(board->MovesTracker().CurrentMoves(), isValid ? 99 : 100) << rule;
    }
}

TEST(Taps, WaitForClickEndsWithAValidTap) {
    const Board board = BoardFrom({"Rh"});
    EnumeratorResult<Coord> clicked;
    Fiber fiber(board->Input().WaitForClick(clicked), FiberBucket::Manual);
    // Step returns true while the fiber is still waiting. It has to run once before the first tap,
    // so that it is already waiting when the taps come; the refused one leaves it waiting.
    EXPECT_TRUE(fiber.Step());
    board->Input().HandleInput(Tap({0, 0}), false);  // refused
    EXPECT_TRUE(fiber.Step());
    board->Input().HandleInput(Tap({1, 0}), false);
    EXPECT_FALSE(fiber.Step());
    EXPECT_EQ(clicked.value, (Coord{1, 0}));
}

// ---------------------------------------------------------------- swaps
TEST(Swaps, MoveAndMarkBothPieces) {
    // RG is swapped although nothing matches, since HandleInput leaves that test to PlayMove. Each
    // mark holds the colour the other piece had before the swap: m turns red on meeting R, but R
    // met a piece without a colour and notes None.
    const struct {
        std::string_view rule, before;
        SwapInputInfo move;
        std::string_view after;
        MatchColors firstMetWith, partnerMetWith;
    } cases[] = {
        {"side by side", "RG", {{0, 0}, {1, 0}}, "GR", MatchColors::Green, MatchColors::Red},
        {"one above the other",
         "R\nG",
         {{0, 0}, {0, 1}},
         "G\nR",
         MatchColors::Red,
         MatchColors::Green},
        {"into an empty cell", "R.", {{0, 0}, {1, 0}}, ".R", MatchColors::None, MatchColors::None},
        {"a piece that takes its partner's colour",
         "mR",
         {{0, 0}, {1, 0}},
         "R1\n\n1 = m:R",
         MatchColors::Red,
         MatchColors::None},
    };
    for (const auto& [rule, before, move, after, firstMetWith, partnerMetWith] : cases) {
        const Board board = BoardFrom({before});
        Piece& first = board.At(move.from.x, move.from.y);
        // Looked up before the move, because afterwards this cell holds the first piece. It is
        // null if the cell is empty.
        Piece* const partner = board->Pieces().GetMainPieceAt(move.to, CellsFilter::AllCells);
        std::string told;
        const Connection listening[] = {
            board->Input().OnSwap.Connect([&] { told += "swap "; }),
            board->Input().MadeMove.Connect([&](const SwapInputInfo&) {
                told += std::to_string(board->MovesTracker().CurrentMoves());
            })};
        EXPECT_TRUE(board->Input().HandleInput(move, false)) << rule;
        // OnSwap comes first, and by the time MadeMove is raised the move has already been paid
        // for.
        EXPECT_EQ(told, "swap 99") << rule;
        EXPECT_EQ(PictureOf(board), after) << rule;
        const auto* const mark = first.GetState<SwappedState>();
        EXPECT_EQ(mark->swappedWithColor, firstMetWith) << rule;
        EXPECT_EQ(mark->isHorizontal, move.from.x != move.to.x) << rule;
        if (partner)
            EXPECT_EQ(partner->GetState<SwappedState>()->swappedWithColor, partnerMetWith) << rule;
    }
}

TEST(Swaps, HitEachCellWithThePieceThatLeftIt) {
    const Board board = BoardFrom({"RG"});
    // Both pieces are remembered before the swap, as their cells hold each other's piece
    // afterwards. The attack on (0, 0) must name red, which has left it for (1, 0).
    const Piece& red = board.At(0, 0);
    const Piece& green = board.At(1, 0);
    std::vector<CellAttackInfo> attacks;
    const Connection listening = board->Attacking().CellAttacked.Connect(
        [&](const CellAttackInfo& attack) { attacks.push_back(attack); });
    board->Input().HandleInput({{0, 0}, {1, 0}}, false);
    TickOnce(board);
    ASSERT_EQ(attacks.size(), 2u);
    EXPECT_EQ(attacks[0].at, (Coord{0, 0}));
    EXPECT_EQ(attacks[0].attacker, &red);
    EXPECT_EQ(attacks[1].attacker, &green);
    EXPECT_FALSE(attacks[0].attackScope == attacks[1].attackScope);
}

// ---------------------------------------------------------------- PlayMove
TEST(Moves, AreTestedBeforeTheyAreMade) {
    using enum MoveResult;
    constexpr MoveSource player = MoveSource::Player, recording = MoveSource::Recording;
    // Refused means that the move isn't possible at all, NoMatch that it could be made but would
    // achieve nothing. Neither costs a move. InvalidSwap is raised only for a NoMatch by the
    // player with a piece in both cells, so a recording or an empty cell stays quiet.
    const struct {
        std::string_view rule, board;
        SwapInputInfo move;
        MoveSource by;
        MoveResult end;
        int cost, complaints;
    } cases[] = {
        {"a tap", "h", Tap({0, 0}), player, Tapped, 1, 0},
        {"a tap on a piece that takes none", "R", Tap({0, 0}), player, Refused, 0, 0},
        {"a swap that matches", "RGRR", {{0, 0}, {1, 0}}, player, Swapped, 1, 0},
        {"a swap that doesn't match", "RG", {{0, 0}, {1, 0}}, player, NoMatch, 0, 1},
        {"no complaint to a recording", "RG", {{0, 0}, {1, 0}}, recording, NoMatch, 0, 0},
        {"no complaint about an empty cell", "R.", {{0, 0}, {1, 0}}, player, NoMatch, 0, 0},
        {"two power pieces", "hv", {{0, 0}, {1, 0}}, player, Combined, 1, 0},
        {"a fixed piece", "1h\n\n1 = crate", {{0, 0}, {1, 0}}, player, Refused, 0, 0},
        {"cells that don't touch", "RGRR", {{1, 0}, {3, 0}}, player, Refused, 0, 0},
        {"corner to corner", "hR\nRh", {{0, 0}, {1, 1}}, player, Refused, 0, 0},
        {"out of the board", "h", {{0, 0}, {1, 0}}, player, Refused, 0, 0},
    };
    for (const auto& [rule, picture, move, by, end, cost, complaints] : cases) {
        const Board board = BoardFrom({picture});
        int heard = 0;
        const Connection listening =
            board->Input().InvalidSwap.Connect([&](const SwapInputInfo&) { ++heard; });
        EXPECT_EQ(PlayMove(board->Input(), move, by), end) << rule;
        EXPECT_EQ(board->MovesTracker().CurrentMoves(), 100 - cost) << rule;
        EXPECT_EQ(heard, complaints) << rule;
    }
}

TEST(Moves, RecordedMovesIgnoreDisabledInput) {
    const Board board = BoardFrom({"hh"});
    board->Input().DisableInput();
    // The refused tap leaves the piece in place, so the recording can then tap the same cell.
    EXPECT_EQ(PlayMove(board->Input(), Tap({0, 0}), MoveSource::Player), MoveResult::Refused);
    EXPECT_EQ(PlayMove(board->Input(), Tap({0, 0}), MoveSource::Recording), MoveResult::Tapped);
}

TEST(Moves, AreCountedFromTheAdjustedStart) {
    const std::shared_ptr<LevelData> level = *LevelFromPicture("R");
    level->Edit<LevelBasicData>().moves = 20;
    // The board is created without a level, because the adjustment has to be added before
    // LoadBoard works out the starting count.
    const auto board = RuntimeGameBoardFactory::CreateEngine(GameAssets(), 1, {});
    MovesTracker& moves = board->MovesTracker();
    std::string told;
    const Connection listening =
        moves.MovesAmountChanged.Connect([&](int count) { told += std::to_string(count) + " "; });
    moves.AddMovesAdjustmentResult({.totalMovesAdjustment = 3});
    board->LoadBoard(level);
    moves.AddMoves(5);
    moves.AddMoves(-30);
    // Loading reports 20 + 3 = 23, then come 23 + 5 = 28 and 28 - 30 = -2, so the count isn't
    // stopped at zero. The adjustment itself reports nothing, and later changes don't touch the
    // maximum.
    EXPECT_EQ(told, "23 28 -2 ");
    EXPECT_EQ(moves.MaxMoves(), 23);
}
