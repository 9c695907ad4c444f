#include "ShownBoard.h"
#include "board/gravity/Gravity.h"

#include <map>

namespace {
// The last position and movement of a falling piece on the screen.
struct Fall {
    float height, step = 0;
    int frames = 0;
};

bool IsFalling(const Piece& piece) { return piece.Busyness().Get<GravityBusyState>(); }
}  // namespace

// Checks each piece until the tick in which it lands.
TEST_F(ShownBoard, AFallNeverSeemsToSlowDown) {
    for (const double pictures : {60.0, 144.0, 50.0, 37.0}) {
        SCOPED_TRACE(pictures);
        Show("RGB\nGBR\nBRG\n...\nGRB\nRBG\n...\n...\n...\n...\nYPY\n", "VisualBoardSpawnMask: {}",
             "", "n");
        FramePace pace(1 / pictures);
        std::map<int, Fall> falls;
        int seen = 0;
        for (int frame = 0; frame < int(3 * pictures); ++frame) {
            Frame(pace);
            for (const Piece& piece : Rules().Pieces().IteratePieces(CellsFilter::AllCells)) {
                const float height = shown->GetVisualPiece(piece)->Owner().position.y;
                const auto [known, isNew] = falls.emplace(piece.Number(), Fall{height});
                Fall& fall = known->second;
                const float step = fall.height - height;
                if (!isNew && IsFalling(piece)) {
                    ASSERT_GE(step, fall.step - 1e-4f)
                        << "piece " << piece.Number() << " at " << height << ", frame " << frame;
                    ++seen;
                }
                fall = {height, IsFalling(piece) ? step : 0};
            }
        }
        EXPECT_GT(seen, 100);
    }
}
