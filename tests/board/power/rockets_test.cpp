#include "board/PowerTest.h"
#include "board/power/PowerPieceStates.h"
#include "board/power/Rocket.h"
#include "board/power/RocketHeadUtility.h"

TEST(Rockets, HitCellAfterCellOfTheirLine) {
    const struct {
        std::string_view picture, order;
        Coord at;
    } cases[] = {
        {"...h...", "dcbabcd", {3, 0}},
        {".\n.\nv\nR", "c\nb\na\nb", {0, 1}},
        {"...h.1.\n\n1 = stone", "dcbabc.", {3, 0}},  // the stone is hit as well
        {"h................", "abcdefghijklmno..", {0, 0}},
        {"h.#.", "ab#c", {0, 0}},
    };
    for (const auto& [picture, order, at] : cases)
        EXPECT_EQ(Tap(BoardFrom({picture}), at).order, order) << picture;
}

// The distance is summed in single precision: 1 is reached in the sixth step, 3 in the fifteenth.
TEST(Rockets, HitEachCellInItsTick) {
    EXPECT_EQ(Tap(BoardFrom({"h.............."}), {0, 0}).ticks,
              (std::vector{2, 7, 12, 16, 21, 27, 32, 37, 42, 47, 52, 57, 62, 67, 72}));
}

TEST(Rockets, LeaveNothingOfTheirLineOverAHole) {
    for (const float speed : {-1.f, 0.f, 2.f, 10.f, 20.f, 70.f}) {
        const Board board = BoardFrom({"RGBhRGB", "......."});
        const auto& rocket = *board.At(3, 1).Definition().GetComponent<Rocket>();
        const auto state = std::make_shared<ActiveRocketState>(rocket);
        state->AddTwoHeadsForLine(board->Pieces(), Coord::Left, {3, 1});
        board.At(3, 1).SetCell(nullptr);
        board->RunLogic(board->GetSystem<RocketHeadUtility>()->RunRocketHeads(state, speed));
        ExpectToSettle(board);
        EXPECT_EQ(PictureOf(board), ".......\n.......") << speed;
    }
}

TEST(Rockets, DontFireWhileBeingReplaced) {
    const Board board = BoardFrom({".h."});
    Piece& rocket = board.At(1, 0);
    rocket.Busyness().Set(std::make_shared<ReplacePieceBusyState>());
    const Strike strike = StrikeBy(board, [&] { rocket.Die(); });
    EXPECT_EQ(strike.order, "...");
    EXPECT_EQ(strike.picture, "...");
}

TEST(Rockets, FlyFromWhereASeekerDropsThem) {
    const Board board = BoardFrom({"..1.", "h...", "", "1 = stone"});
    Piece& rocket = board.At(0, 0);
    rocket.States().AddState<SeekerPayload>().target = {2, 1};
    const Strike strike = StrikeBy(board, [&] { rocket.Die(); });
    EXPECT_EQ(strike.order, "cbab\n....");  // a stone doesn't stop heads in their first cell
}
