#include "ShownBoard.h"
#include "board/attacks/IAttackSystem.h"
#include "board/hints/IHintSystem.h"
#include "board/view/highlights/BoardHighlightSystem.h"
#include "board/view/highlights/VisualBoardBackgroundHighlight.h"
#include "ui/views/masks/TutorialHighlightElement.h"

#include <algorithm>

TEST_F(ShownBoard, FlashesAreUsedAgain) {
    looks["Flash"] =
        "{ world: true, Sprite: {}, VisualCellHighlight: { highlight: \".\", "
        "duration: 0.1, alphaCurve: { keys: [{ value: 1 }, { time: 1 }] } } }";
    Show("R#\nGB\n",
         "VisualCellHighlightSystem: { highlightPrefab: \"Flash\", preSpawnAmount: 1 }");
    const auto hitAll = [&](HitType type) {
        for (const Coord at : {Coord{0, 0}, {1, 0}, {0, 1}, {1, 1}, {7, 7}})
            Rules().Attacking().CellAttacked.Raise({.hitType = type, .at = at});
    };
    const auto count = [&](Search search) {
        return shown->Owner().FindAllBelow<VisualCellHighlight>(search).size();
    };
    hitAll(HitType::Click);
    EXPECT_EQ(count(Search::Active), 0u);
    hitAll(HitType::Power);
    Frames(3);
    hitAll(HitType::Power);
    EXPECT_EQ(count(Search::All), 3u);
    Frames(4);
    EXPECT_EQ(count(Search::Active), 3u) << "The second hit restarted them";
    Frames(4);
    EXPECT_EQ(count(Search::Active), 0u);
}

TEST_F(ShownBoard, HighlightNeverLosesCells) {
    Show("RG\nGB\n",
         "BoardHighlightSystem: { tileMesh: \"Lit\" }, children: { Lit: { TileMesh: {} } }");
    auto& highlights = System<BoardHighlightSystem>();
    EXPECT_FALSE(shown->Owner().FindBelow<TileMesh>());
    std::vector<Coord> targets{{0, 0}};
    highlights.Show([&targets] { return targets; });
    const TileMesh& lit = *shown->Owner().FindBelow<TileMesh>();
    const std::size_t one = lit.Mesh().quads.size();
    targets = {{0, 0}, {1, 1}};
    shown->Owner().SetLayerRecursively(20);  // as if a view had opened
    Frames(1);
    EXPECT_EQ(lit.Owner().layer, tutorialHighlightsLayer);
    const std::size_t two = lit.Mesh().quads.size();
    EXPECT_GT(two, one);
    targets = {{0, 0}};
    Frames(1);
    EXPECT_EQ(lit.Mesh().quads.size(), two);
    highlights.Hide();
    EXPECT_FALSE(lit.Owner().Active());
}

TEST_F(ShownBoard, BackgroundFlashesAsOftenAsConfigured) {
    Show("RG\nGB\n",
         "VisualBoardBackgroundHighlight: { tileMesh: \"Ground\", durationPerIteration: 0.2, "
         "iterations: 3, fadeCurve: { keys: [{}, { time: 0.5, value: 1 }, { time: 1 }] } }, "
         "children: { Ground: { TileMesh: {} } }");
    const TileMesh& ground = *shown->Owner().FindBelow<TileMesh>(Search::All);
    EXPECT_FALSE(ground.Owner().Active());
    Fiber light(System<VisualBoardBackgroundHighlight>().Highlight());
    int times = 0;
    for (bool wasBright = false; !light.IsTerminated(); Frames(1)) {
        const bool isBright = ground.Owner().Active() && ground.tint.a > 0.7f;
        times += isBright && !wasBright;
        wasBright = isBright;
    }
    EXPECT_EQ(times, 3);
    EXPECT_FALSE(ground.Owner().Active());
}

TEST_F(ShownBoard, AHintMovesThePieceAndPutsItBack) {
    goals = {{"n", 99}};
    constexpr const char* curve = ": { keys: [{ value: 1 }, { time: 0.2, value: 2 }] }, ";
    Show("RGBG\nGRRB\nBGGR\n",
         std::string("VisualHintSystem: { tileMesh: \"Cells\", ") + "translateCurve" + curve +
             "scaleCurve" + curve + "hintDelayRangeFirstHint: { min: 1, max: 1 } }, " +
             "children: { Cells: { TileMesh: {} } }",
         "VisualHint: { hintPivot: \"Look\" }, children: { Look: {} }");
    const auto countMoved = [&] {
        int moved = 0;
        for (const Piece& piece : Rules().Pieces().IteratePieces(CellsFilter::AllCells)) {
            Node& look = *shown->GetVisualPiece(piece)->Owner().FindNode("Look");
            moved += look.position != Vector3() || look.scale != Vector3(1, 1, 1);
        }
        return moved;
    };
    auto& hints = *Rules().GetSystem<IHintSystem>();
    Frames(40);
    ASSERT_FALSE(hints.FoundHints().empty());
    EXPECT_EQ(countMoved(), 0);
    Frames(40);
    EXPECT_EQ(countMoved(), 1);
    hints.showHints = false;
    Frames(1);
    EXPECT_EQ(countMoved(), 0);
}

TEST_F(ShownBoard, ARefusedPieceWobblesAndStandsStraightAgain) {
    Show("RG\n",
         "VisualInvalidInputs: { eulerShakeZDuration: 0.2, eulerShakeZCurve: { keys: [{}, "
         "{ time: 0.5, value: 20 }, { time: 1 }] } }");
    for (int tap = 0; tap < 2; ++tap) {
        Rules().Input().InvalidTap.Raise({1, 0});
        Frames(5);
        EXPECT_NE(Look({1, 0}).rotation, Quaternion());
        EXPECT_EQ(Look({0, 0}).rotation, Quaternion());
    }
    Frames(20);
    EXPECT_EQ(Look({1, 0}).rotation, Quaternion());
}
