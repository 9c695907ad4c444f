#include "PlayHints.h"
#include "board/hints/IShuffleSystem.h"
#include "board/hints/ShuffleSettings.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/systems/IBoardStability.h"
#include "foundation/log/recorded_log.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
// The sorted signs of a picture, so that boards with the same pieces are equal.
std::string PiecesOf(GameBoard& board) {
    std::string signs = PictureOf(board);
    std::ranges::sort(signs);
    return signs;
}
}  // namespace

TEST(Shuffle, EveryBoardHasAMoveAfterwards) {
    enum Change { NewPlaces, NewColours, NewPiece };
    const struct {
        std::string_view rule, board;
        Change change;
    } cases[] = {
        {"pieces change their places", "RGBY\nYRGB\nBYRG\nGBYR", NewPlaces},
        {"pieces change their colours if there are too few of each", "RGB\nYPR\nGBY", NewColours},
        {"free pieces that touch nowhere", "R#G#B\n#####\nG#R#Y", NewPiece},
        {"two free pieces among covered ones", "111\n1RG\n111\n\n1 = B + cover", NewPiece},
        {"only blockers", "11\n11\n\n1 = crate", NewPiece},
        {"a hidden power piece", "1G\nBR\n\n1 = h + cover", NewPiece},
        {"a match that a cover would hide", "R1RR\n\n1 = cover", NewPiece},
    };
    for (const auto& [rule, picture, change] : cases)
        for (int seed = 1; seed <= 20; ++seed) {
            const Board board = BoardFrom({picture}, {.seed = seed, .goals = openGoal});
            const std::string before = PiecesOf(board);
            ASSERT_TRUE(WaitForHints(board)) << rule << ", seed " << seed << "\n"
                                             << PictureOf(board);
            EXPECT_EQ(PiecesOf(board) == before, change == NewPlaces) << rule << "\n"
                                                                      << PictureOf(board);
            EXPECT_EQ(HintsOf(board).front().IsPowerPiece(), change == NewPiece) << rule;
            EXPECT_TRUE(PlayFirstHint(board)) << rule << "\n" << PictureOf(board);
        }
}

// Pieces are held while a power piece is on its way to replace them.
TEST(Shuffle, LeavesPiecesAloneThatAreHeld) {
    for (int seed = 1; seed <= 20; ++seed) {
        const Board board = BoardFrom({"RhG", "GBR"}, {.seed = seed, .goals = openGoal});
        const Piece& held = board.At(0, 0);
        auto& utility = *board->GetSystem<IPowerPieceUtility>();
        utility.HoldPiece({0, 0}, Hold::Begin);
        board->GetSystem<IShuffleSystem>()->DoShuffle();
        ASSERT_TRUE(Settle(board));
        ASSERT_EQ(&board.At(0, 0), &held);
    }
}

namespace {
// The game's assets with other settings for shuffles, or without any if the text is empty.
BoardAssets AssetsWithShuffle(std::string_view settings) {
    BoardAssets assets = AssetsWith("");
    std::string text =
        FileSystem::ReadAllText(SOURCE_FOLDER "/content/EngineSettings.json").value();
    const std::size_t begin = text.find("Shuffle: {");
    text.replace(begin, text.find("},\n", begin) + 2 - begin, settings);
    assets.settings = GameBoardSettings::Read(text).value();
    return assets;
}

int TicksOfShuffling(GameBoard& board, int mostTicks) {
    int ticks = 0;
    const Connection changes =
        board.GetSystem<IShuffleSystem>()->OnShuffleMadeChanges.Connect([&ticks] { ++ticks; });
    for (int i = 0; i < mostTicks; ++i) TickOnce(board);
    return ticks;
}
}  // namespace

TEST(Shuffle, StopsUntilTheNextMoveIfItCantHelp) {
    const BoardAssets assets = AssetsWithShuffle("");
    const Board board = BoardFrom({"R#G#B"}, {.goals = openGoal, .assets = &assets});
    RecordedLog log;
    EXPECT_GT(TicksOfShuffling(board, 1000), 0);
    EXPECT_EQ(log.Take(),
              "warning Shuffle: The player has no move left, and shuffling didn't help\n");
    EXPECT_TRUE(board->Input().IsBoardInteractable());
    board->Input().DisableInput();
    TickOnce(board);
    board->Input().EnableInput();
    EXPECT_EQ(TicksOfShuffling(board, 1000), 0);
    EXPECT_EQ(log.Take(), "");
    board->Input().MadeMove.Raise({});
    EXPECT_GT(TicksOfShuffling(board, 1000), 0);
}

TEST(Shuffle, RequestedShufflesDontCountAsHelp) {
    const Board board =
        BoardFrom({"RGBYP", "YPRGB", "GBYPR", "PRGBY"}, {.seed = 1, .goals = openGoal});
    int helped = 0;
    const Connection told =
        board->GetSystem<IShuffleSystem>()->StartedWithoutMoves.Connect([&helped] { ++helped; });
    EXPECT_GT(TicksOfShuffling(board, 300), 1);
    EXPECT_EQ(helped, 1);
    board->GetSystem<IShuffleSystem>()->DoShuffle();
    EXPECT_GT(TicksOfShuffling(board, 300), 1);
    EXPECT_EQ(helped, 1);
}

TEST(Shuffle, BlocksInputUntilAllPiecesHaveArrived) {
    for (const auto& [settings, glide] :
         {std::pair{"Shuffle: {},", 10}, {"Shuffle: { shuffleMoveSpeed: 0 },", 1}}) {
        const BoardAssets assets = AssetsWithShuffle(settings);
        const Board board =
            BoardFrom({"RGBY", "YRGB", "BYRG", "...R"}, {.goals = openGoal, .assets = &assets});
        TickOnce(board);
        board->GetSystem<IShuffleSystem>()->DoShuffle();  // while a piece falls
        int closed = 0;
        while (!board->Input().IsBoardInteractable()) TickOnce(board), ++closed;
        EXPECT_FALSE(board->Stability()->IsBoardStable());
        EXPECT_GT(closed, glide);
        for (const Piece& piece : board->Pieces().IteratePieces(CellsFilter::AllCells))
            EXPECT_TRUE(piece.Cell() && !piece.IsBusy());
    }
}

TEST(Shuffle, NeedsFallbackPiecesThatExist) {
    const BoardAssets assets = AssetsWithShuffle("Shuffle: { fallbackPiecePool: [\"nobody\"] },");
    try {
        BoardFrom({"R"}, {.assets = &assets});
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_NE(std::string(error.what()).find("\"nobody\""), std::string::npos);
    }
}
