#include "board/PowerTest.h"
#include "board/power/PowerPieceContainer.h"

namespace {
constexpr std::string_view holds = "1\n\n1 = chest PowerPieceContainerState";

Board Chest(int held, int attempt = 1) {
    return BoardFrom({std::string(holds) + "{\"ppts\":" + std::to_string(held) + "}"},
                     {.params = {.attemptSeed = attempt}});
}

void Hit(GameBoard& board) {
    board.Attacking().CreateAttackScope().AttackCell({0, 0}, HitType::Power);
}
}  // namespace

TEST(PowerPieceContainers, ReleaseTheirPowerPiece) {
    for (const auto& [held, given] :
         {std::pair{100, "s"}, {210, "h"}, {220, "v"}, {300, "b"}, {400, "m"}}) {
        const Board board = Chest(held);
        Hit(board);
        ExpectToSettle(board);
        EXPECT_EQ(PictureOf(board), given);
    }
}

TEST(PowerPieceContainers, RandomContentsVaryByAttempt) {
    for (const auto& [held, possible] : {std::pair{0, "bhmsv"}, {200, "hv"}}) {
        std::set<std::string> given;
        for (int attempt = 0; attempt < 60; ++attempt) {
            const Board board = Chest(held, attempt);
            Hit(board);
            ExpectToSettle(board);
            given.insert(PictureOf(board));
        }
        std::string all;
        for (const auto& picture : given) all += picture;
        EXPECT_EQ(all, possible);
    }
}

TEST(PowerPieceContainers, ContentsAreProtectedForAMoment) {
    const Board board = Chest(300);
    std::string story;
    for (int tick = 0; tick < 24; ++tick) {
        Hit(board);
        TickOnce(board);
        story += PictureOf(board)[0];
    }
    EXPECT_EQ(story, "11111bbbbbbbbbbbbbb.....");
    ExpectToSettle(board);
}

TEST(PowerPieceContainers, GiveNothingWhenTheyAreJustTakenAway) {
    const Board board = Chest(300);
    board->Pieces().Remove(board.At(0, 0));
    EXPECT_EQ(PictureOf(board), ".");
}

TEST(PowerPieceContainers, ReleasedPieceFalls) {
    const Board board = BoardFrom({"1", ".", "\n1 = chest PowerPieceContainerState{\"ppts\":300}"});
    board->Attacking().CreateAttackScope().AttackCell({0, 1}, HitType::Power);
    ExpectToSettle(board);
    EXPECT_EQ(PictureOf(board), ".\nb");
}
