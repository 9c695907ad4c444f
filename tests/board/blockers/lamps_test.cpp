#include "board/ElementTest.h"
#include "board/attacks/Health.h"

// The moves match pieces next to the lamp or elsewhere, or set off a power piece far from it.
TEST(Lamps, GoOutUnlessHitInTheNextMove) {
    constexpr SwapInputInfo below{{2, 0}, {3, 0}}, above{{2, 2}, {3, 2}}, elsewhere{{7, 2}, {8, 2}},
        power{{5, 0}, {5, 0}};
    const struct {
        std::vector<SwapInputInfo> moves;
        std::string_view lamp;  // its hit points after each move, - if it's broken
    } cases[] = {
        {{below, elsewhere}, "12"},         {{below, above}, "1-"},
        {{elsewhere, below}, "21"},         {{below, power}, "12"},
        {{power, below, elsewhere}, "212"},
    };
    for (const auto& [moves, lamp] : cases) {
        const Board board =
            Quiet({"BBYB.PPGP", "221222222", "RRGR2v...", "", "1 = lamp", "2 = stone"});
        std::string found;
        for (const SwapInputInfo& move : moves) {
            Play(board, move.from, move.to);
            const Piece* const piece =
                board->Pieces().GetMainPieceAt({2, 1}, CellsFilter::AllCells);
            found += piece ? std::to_string(piece->GetState<HealthState>()->HitPoints()) : "-";
        }
        EXPECT_EQ(found, lamp);
    }
}
