#include "board/PowerTest.h"
#include "board/power/ActivePowerPiecesSystem.h"
#include "board/power/AttackFormations.h"
#include "board/power/BombUtility.h"
#include "board/power/PowerPieceStates.h"

TEST(Bombs, SpreadOverTheirSquare) {
    const Strike strike =
        Tap(BoardFrom({".......", ".......", ".......", "...b...", "RGBRGBR"}), {3, 1});
    EXPECT_EQ(strike.order, ".......\n.edcde.\n.dbabd.\n.caaac.\n.dbabd.");
    EXPECT_EQ(strike.ticks, (std::vector{2, 3, 6, 7, 9}));
}

TEST(Bombs, LeaveNothingOfTheirSquareOverHoles) {
    for (const float speed : {-1.f, 0.f, 4.f, 9.f, 14.f, 40.f, 1000.f}) {
        const Board board = BoardFrom({"RGBRG", "GBbGB", ".....", "RGBRG", "....."});
        Piece& bomb = board.At(2, 3);
        board->RunLogic(BombUtility::Run(&bomb, {{2, 2}, 2, 0, speed}));
        ExpectToSettle(board);
        EXPECT_EQ(PictureOf(board), ".....\n.....\n.....\n.....\n.....") << speed;
    }
}

TEST(Bombs, StayActiveUntilTheirBlastEnds) {
    const Board board = BoardFrom({"...", ".b.", "..."});
    const auto& active = *board->GetSystem<ActivePowerPiecesSystem>();
    board.At(1, 1).Die();
    EXPECT_EQ(PictureOf(board), "...\n...\n...");
    std::string story;
    for (int tick = 0; tick < 12; ++tick) {
        TickOnce(board);
        story += active.HasActivePowerPieces() ? 'x' : '.';
    }
    EXPECT_EQ(story, "xxxxxxxxx...");
}

TEST(Bombs, ClearTheSquareWhereASeekerDropsThem) {
    const Board board = BoardFrom({"b.....", "......", "......"});
    Piece& bomb = board.At(0, 2);
    bomb.States().AddState<SeekerPayload>().target = {5, 0};
    EXPECT_EQ(StrikeBy(board, [&] { bomb.Die(); }).counts, "...111\n...111\n...111");
}

TEST(AttackFormations, TellTheirCellsInOrder) {
    const auto text = [](const IAttackFormation& formation) {
        std::string all;
        for (const Coord at : formation.GetFormation()) all += at.ToString();
        return all;
    };
    SquareAttackFormation square;
    square.size = 1;
    EXPECT_EQ(text(square), "[-1,-1][-1,0][-1,1][0,-1][0,0][0,1][1,-1][1,0][1,1]");
    LineAttackFormation line;
    EXPECT_TRUE(text(line).starts_with("[0,0][1,0][-1,0][2,0]"));
    EXPECT_TRUE(text(line).ends_with("[9,0][-9,0]"));
    line.direction = LineDirection::Vertical;
    EXPECT_TRUE(text(line).starts_with("[0,0][0,1][0,-1]"));
    EXPECT_EQ(text(NeighbourAttackFormation()), "[0,0][1,0][-1,0][0,1][0,-1]");
}
