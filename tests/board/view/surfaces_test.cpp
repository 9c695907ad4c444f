#include "ShownBoard.h"
#include "board/model/IAttackSystem.h"
#include "board/view/board/VisualBoardRevealSystem.h"

#include <map>

TEST_F(ShownBoard, NewPiecesComeInFromBehindTheEdge) {
    Show("..\n..\n..\n", "VisualBoardSpawnMask: {}", "", "n");
    std::map<int, float> heights;
    for (int frame = 0; frame < 150; ++frame) {
        Frames(1);
        for (const Piece& piece : Rules().Pieces().IteratePieces(CellsFilter::AllCells)) {
            Node& look = shown->GetVisualPiece(piece)->Owner();
            const auto [known, isNew] = heights.emplace(piece.Number(), 3.0f);
            EXPECT_LE(look.position.y, known->second) << "It never rises";
            EXPECT_GE(look.position.y, known->second - 0.3f) << "It never leaps";
            EXPECT_EQ(look.Find<BehindSpawnMask>() != nullptr, look.position.y > 2) << frame;
            known->second = look.position.y;
        }
    }
    ASSERT_EQ(heights.size(), 6u);
    for (const int x : {0, 1})
        for (const int y : {0, 1, 2}) EXPECT_EQ(Look({x, y}).position.y, float(y));
}

TEST_F(ShownBoard, AppearsInAWaveFromTheMiddleOfTheLowestRow) {
    Show("RGB\nGBR\nBRG\n",
         "VisualBoardRevealSystem: { mainLayerSpreadSpeed: 10, "
         "scalePopAnimation: { keys: [{}, { time: 0.1, value: 1 }] } }");
    auto& reveal = System<VisualBoardRevealSystem>();
    reveal.HidePieces();
    Fiber fiber(reveal.Reveal({}), FiberBucket::Manual);
    const auto frame = [&] {
        Frames(1);
        return fiber.Step();
    };
    for (int i = 0; i < 4; ++i) frame();
    EXPECT_GT(Look({1, 0}).scale.x, 0);
    EXPECT_EQ(Look({0, 2}).scale.x, 0);
    while (frame()) EXPECT_FALSE(reveal.HasAlreadyRevealedBoardOnce());
    EXPECT_TRUE(reveal.HasAlreadyRevealedBoardOnce());
    Frames(10);
    for (const Piece& piece : Rules().Pieces().IteratePieces(CellsFilter::AllCells))
        EXPECT_EQ(shown->GetVisualPiece(piece)->Owner().scale, (Vector3{1, 1, 1}));
}

TEST_F(ShownBoard, TremblesOnceForBombsThatGoOffTogether) {
    Show("bRb\n",
         "VisualBombShake: { pivot: \".\", amount: 1, tremor: 3, duration: 0.1, "
         "minDelayBetweenShakes: 0.1, curve: { keys: [{ value: 1 }, { time: 1 }] } }");
    const auto hit = [&](int x) {
        Piece* const piece = Rules().Pieces().GetMainPieceAt({x, 0}, CellsFilter::AllCells);
        Rules().Attacking().PieceLethalHit.Raise({.piece = piece});
    };
    Node& board = shown->Owner();
    hit(1);
    Frames(1);
    EXPECT_EQ(board.position, Vector3()) << "A plain piece shakes nothing";
    hit(0);
    hit(2);
    Frames(2);
    EXPECT_NE(board.position, Vector3());
    board.position.x += 5;  // somebody moves the board meanwhile
    Frames(20);
    EXPECT_NEAR(board.position.x, 5, 1e-5f);
    EXPECT_NEAR(board.position.y, 0, 1e-5f);
}

// ---------------------------------------------------------------- surfaces
namespace {
// Column and row on the sheet, the row counted from below, and where the picture lies.
std::string Story(const TileMesh& mesh) {
    std::string story;
    for (const auto& [area, part, alpha] : mesh.Quads())
        story += std::to_string(int(part.x * 4)) + std::to_string(3 - int(part.y * 4)) + " at " +
                 std::to_string(int(area.x * 100)) + "," + std::to_string(int(area.y * 100)) +
                 (area.width < 1 ? " small" : "") + (alpha < 1 ? " faint" : "") + "; ";
    return story;
}
}  // namespace

TEST(TileMesh, JoinsCellsAtTheirCorners) {
    using Options = TileMesh::BuildOptions;
    const struct {
        std::vector<Coord> cells;
        Options options;
        const char* story;
    } cases[] = {
        {{}, {}, ""},
        {{{0, 0}}, {}, "01 at -100,-100; 21 at 0,-100; 03 at -100,0; 23 at 0,0; "},
        {{{0, 0}, {1, 0}},
         {},
         "01 at -100,-100; 11 at 0,-100; 21 at 100,-100; 03 at -100,0; 13 at 0,0; 23 at 100,0; "},
        {{{3, 2}}, {.drawEdges = false}, "12 at 250,150; "},
        {{{0, 0}}, {.growing = {{{0, 0}, 0.5f}}}, "12 at -25,-25 small; "},
        {{{0, 0}},
         {.growing = {{{0, 0}, 0.5f}}, .revealMode = TileMesh::RevealMode::LeftToRight},
         "12 at -50,-50 small; "},
        {{{0, 0}},
         {.growing = {{{0, 0}, 1}}, .edgeBlend = 0.5f},
         "12 at -50,-50; 01 at -100,-100 faint; 21 at 0,-100 faint; 03 at -100,0 faint; "
         "23 at 0,0 faint; "},
    };
    for (const auto& [cells, options, story] : cases) {
        TileMesh mesh;
        mesh.Build(cells, options);
        EXPECT_EQ(Story(mesh), story);
    }
}
