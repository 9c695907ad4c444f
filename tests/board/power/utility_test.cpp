#include "board/PowerTest.h"
#include "board/power/IPowerPieceUtility.h"

namespace {
struct TwoSteps final : IPlacePowerPieceAnimation {
    static Routine Take() {
        co_yield NextStep;
        co_yield NextStep;
    }
    Routine Animate(Coord) override { return Take(); }
};

IPowerPieceUtility& UtilityOf(GameBoard& board) { return *board.GetSystem<IPowerPieceUtility>(); }
}  // namespace

TEST(PowerPieceUtility, PlacesPowerPieces) {
    const Board board = BoardFrom({"RG"});
    IPowerPieceUtility& utility = UtilityOf(board);
    std::string story;
    const Connection created = utility.PowerPieceCreated.Connect(
        [&](const Piece& piece) { story += "created " + piece.Definition().id; });
    const Connection placed = utility.PowerPiecePlaced.Connect(
        [&](const Piece& piece) { story += ", placed " + piece.Definition().id; });
    TwoSteps animation;
    const auto place = [&](Cell* cell) {
        return utility.PlacePowerPieceOfType("b", animation, cell);
    };
    Fiber placing(place(board.At(1, 0).Cell()), FiberBucket::Manual);
    placing.Step();
    EXPECT_EQ(ListHeldPieces(board), "n [1,0]: BusyState:ReplacePieceBusyState\n");
    placing.Terminate();  // cut short
    EXPECT_EQ(ListHeldPieces(board) + PictureOf(board), "RG");

    placing.Start(place(board.At(1, 0).Cell()));
    while (placing.Step()) continue;
    EXPECT_EQ(PictureOf(board), "Rb");
    EXPECT_EQ(story, "created b, placed b");

    placing.Start(place(nullptr));
    EXPECT_FALSE(placing.Step());
}

TEST(PowerPieceUtility, FindsPlainPiecesToReplace) {
    const struct {
        std::string_view picture, possible;
    } cases[] = {{"Rh1G\n\n1 = crate", "03"},
                 {"1R\n\n1 = G + cover", "1"},
                 {"1h\n\n1 = G + cover", "0"},
                 {"h.", ""}};
    for (const auto& [picture, possible] : cases) {
        std::set<char> found;
        const Board board = BoardFrom({picture});
        for (int i = 0; i < 50; ++i)
            if (const Cell* const cell = UtilityOf(board).GetCellWithReplaceablePiece())
                found.insert(char('0' + cell->coord.x));
        EXPECT_EQ(std::string(found.begin(), found.end()), possible) << picture;
    }
}

TEST(PowerPieceUtility, SetsOffOneAfterAnother) {
    const Board board = BoardFrom({"1h", "RG", "hR", "", "1 = v + shield"});
    EXPECT_EQ(UtilityOf(board).NumberOfPowerPiecesOnBoard(), 3);
    int hits = 0;
    while (UtilityOf(board).TryDetonateAPowerPiece() && ++hits < 9) ExpectToSettle(board);
    EXPECT_EQ(hits, 2);  // no hit gets below the shield
    EXPECT_EQ(UtilityOf(board).NumberOfPowerPiecesOnBoard(), 1);
}
