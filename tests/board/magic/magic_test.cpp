#include "board/ClosedCell.h"
#include "board/PowerTest.h"
#include "board/magic/MagicColorPickerSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/model/Pieces.h"

#include <algorithm>

using enum MatchColors;

namespace {
// Four are red, five green, five blue.
constexpr std::string_view mixed[] = {"RBGBR", "GRmGB", "BGRBG"};

Board MixedBoard() { return BoardFrom({mixed[0], mixed[1], mixed[2]}); }

MagicColorPickerSystem& PickerOf(GameBoard& board) {
    return *board.GetSystem<MagicColorPickerSystem>();
}

void TickFor(GameBoard& board, int ticks) {
    for (int i = 0; i < ticks; ++i) TickOnce(board);
}
}  // namespace

TEST(Magics, HitTheMostCommonColourOrTheirPartnersColour) {
    const struct {
        Coord from, to;
        bool isDouble;
        std::string_view order;
    } cases[] = {
        {{2, 1}, {2, 1}, false, "..a..\na..a.\n.a..a"},
        {{2, 1}, {1, 1}, false, "a...a\n..a..\n..a.."},
        {{2, 1}, {2, 1}, true, ".aaa.\na..aa\naa.aa"},
        {{2, 1}, {1, 1}, true, "a.a.a\na.aa.\n.aa.a"},
    };
    for (const auto& [from, to, isDouble, order] : cases) {
        const Board board = MixedBoard();
        board->GetSystem<MagicSystem>()->doubleMagicEnabled = isDouble;
        int told = 0;
        const Connection counted =
            board->GetSystem<IMagicSystem>()->OnMagicAttack.Connect([&](const auto& attack) {
                EXPECT_EQ(attack.origin, to);
                told += attack.numHits;
            });
        const Strike strike = Play(board, from, to);
        EXPECT_EQ(strike.order, order);
        EXPECT_EQ(strike.ticks, std::vector{isDouble ? 81 : 61});
        EXPECT_EQ(told, std::ranges::count(order, 'a'));
    }
}

TEST(Magics, ActiveMagicsLockTheirColours) {
    const Board two = BoardFrom({"RBGBR", "GmRmB", "BGRBG"});
    const Strike strike = StrikeBy(two, [&] {
        for (const int x : {1, 3}) two->Input().HandleInput({{x, 1}, {x, 1}}, true);
    });
    EXPECT_EQ(strike.order, "aa.aa\n..a.a\na.aa.");

    const Board none = MixedBoard();
    const std::vector all{Red, Green, Blue, Yellow, Pink};
    PickerOf(none).LockColors(all);
    none->Input().HandleInput({{2, 1}, {2, 1}}, true);
    TickFor(none, 5);
    EXPECT_EQ(ColorableState::TryGetColour(&none.At(2, 1)), Red);
    PickerOf(none).ReleaseColors(all);
    ExpectToSettle(none);
    EXPECT_EQ(PictureOf(none), "RB.BR\nGRGGB\nBGRBG");
}

// The spool above the target is hit before it can fall into the empty cell.
TEST(Magics, HitNeighboursOfTargetsAndCagesFirst) {
    const BoardAssets assets =
        AssetsWith("cage: { layer: \"Attachments\", hits: \"Power\", Health: {} },");
    const Board board =
        BoardFrom({".3...", "1R...", "BGGm2", "", "1 = crate", "2 = R + cage", "3 = spool"},
                  {.assets = &assets});
    EXPECT_EQ(Tap(board, {3, 0}).picture, ".....\n1....\nBGG.R\n\n1 = crate*1");
}

// The piece is only freed when the search is nearly over. It's hit where it has stopped.
TEST(Magics, WaitForPiecesThatFall) {
    for (const bool isRemovedInItsFall : {false, true}) {
        const Board board = BoardFrom({"1..", "...", "...", "..m", "", "1 = R + cover"});
        Pieces& pieces = board->Pieces();
        Piece& piece = board.At(0, 3);
        const Strike strike = StrikeBy(board, [&] {
            board->Input().HandleInput({{2, 0}, {2, 0}}, true);
            TickFor(board, 38);
            pieces.Remove(*pieces.GetPieceAt({0, 3}, BoardLayer::Top, CellsFilter::AllCells));
            TickFor(board, 4);
            if (isRemovedInItsFall) pieces.Remove(piece);
        });
        EXPECT_EQ(strike.order, isRemovedInItsFall ? "...\n...\n...\n..." : "...\na..\n...\n...");
    }
}

TEST(Magics, UseTheCurrentMostCommonColour) {
    const Board recoloured = BoardFrom({"RGRGRm"});
    for (const int x : {0, 2, 4}) recoloured.At(x, 0).GetState<ColorableState>()->SetColors(Blue);
    EXPECT_EQ(Tap(recoloured, {5, 0}).order, "a.a.a.");

    const Board gone = BoardFrom({"RGRGRm"});
    for (const int x : {0, 2, 4}) gone->Pieces().Remove(gone.At(x, 0));
    EXPECT_EQ(Tap(gone, {5, 0}).order, ".a.a..");
}

// ---------------------------------------------------------------- which colour is the most common
TEST(MagicColours, RankingIsRefreshedWhenAColourIsLocked) {
    const Board board = BoardFrom({"RGBYP", "GRPGR"});
    MagicColorPickerSystem& picker = PickerOf(board);
    EXPECT_EQ(picker.GetTargetColors(5), (std::vector{Red, Green, Pink, Blue, Yellow}));
    for (const int x : {1, 4}) board->Pieces().Remove(board.At(x, 0));
    EXPECT_EQ(picker.MostFrequentAvailableColor(), Red);
    picker.LockColors({Green});
    EXPECT_EQ(picker.GetTargetColors(5), (std::vector{Pink, Red, Blue, Yellow}));
    picker.LockColors({Red});
    // In lists of three, equally common colours may change their order, see ListSort.h.
    EXPECT_EQ(picker.GetTargetColors(5), (std::vector{Pink, Yellow, Blue}));
    picker.ReleaseColors({Red, Green});
    EXPECT_EQ(picker.MostFrequentAvailableColor(), Pink);
    board.At(0, 1).GetState<ColorableState>()->SetColors(Yellow);
    TickFor(board, 51);
    EXPECT_EQ(picker.GetTargetColors(2), (std::vector{Green, Yellow}));
}

TEST(MagicColours, CountOnlyOpenUncoveredPieces) {
    const Board board = BoardFrom({"11R22", "", "1 = B + cover", "2 = G"});
    MagicColorPickerSystem& picker = PickerOf(board);
    const auto mostCommon = [&] {
        picker.LockColors({Pink});  // ranks the colours again
        picker.ReleaseColors({Pink});
        return picker.MostFrequentAvailableColor();
    };
    EXPECT_EQ(mostCommon(), Green);
    board->Pieces().Remove(
        *board->Pieces().GetPieceAt({0, 0}, BoardLayer::Top, CellsFilter::AllCells));
    board->Pieces().Remove(
        *board->Pieces().GetPieceAt({1, 0}, BoardLayer::Top, CellsFilter::AllCells));
    board->Pieces().Remove(board.At(3, 0));
    EXPECT_EQ(mostCommon(), Blue);

    ClosedCell closed({0, 0});
    board->Cells().RegisterDisabledCellPredicate(closed);
    board->Cells().InvokeEnabledCellsChanged();
    EXPECT_EQ(mostCommon(), Red);
    closed.at = {-1, -1};
    board->Cells().InvokeEnabledCellsChanged();
    EXPECT_EQ(mostCommon(), Blue);

    const Board sticky = BoardFrom({"111GG", "", "1 = B + honey"});
    EXPECT_EQ(PickerOf(sticky).MostFrequentAvailableColor(), Blue) << "pieces below honey count";
}
