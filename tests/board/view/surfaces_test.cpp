#include "ShownBoard.h"
#include "board/attacks/Health.h"
#include "board/attacks/IAttackSystem.h"
#include "board/elements/Carpet.h"
#include "board/elements/IScrollingBoardSystem.h"
#include "board/view/board/VisualBoardCamera.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "board/view/surfaces/Point.h"
#include "board/view/surfaces/SimpleScalePulsator.h"
#include "board/view/surfaces/SliceInfo.h"
#include "board/view/surfaces/VisualCarpetSystem.h"
#include "board/view/surfaces/VisualHoneySystem.h"

#include <map>

TEST_F(ShownBoard, NewPiecesComeInFromBehindTheEdge) {
    Show("..\n..\n..\n", "VisualBoardSpawnMask: {}", "", "n");
    const BoardSurroundMaskMesh& mask = System<VisualBoardSpawnMask>().BoardSurround();
    std::map<int, float> heights;
    for (int frame = 0; frame < 150; ++frame) {
        Frames(1);
        for (const Piece& piece : Rules().Pieces().IteratePieces(CellsFilter::AllCells)) {
            Node& look = shown->GetVisualPiece(piece)->Owner();
            const auto [known, isNew] = heights.emplace(piece.Number(), 3.0f);
            EXPECT_LE(look.position.y, known->second) << "It must not rise";
            EXPECT_GE(look.position.y, known->second - 0.3f) << "It must not jump";
            const auto seen = mask.FindVisiblePart(Vector2(look.position));
            EXPECT_EQ(seen.has_value(), look.position.y > 2) << frame;
            if (seen)
                EXPECT_LE(look.position.y + seen->High().y, 2.5001f)
                    << "Nothing may be visible above the board's edge";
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
    EXPECT_EQ(board.position, Vector3()) << "Normal pieces don't shake the board";
    hit(0);
    hit(2);
    Frames(2);
    EXPECT_NE(board.position, Vector3());
    board.position.x += 5;  // something else moves the board meanwhile
    Frames(20);
    EXPECT_NEAR(board.position.x, 5, 1e-5f);
    EXPECT_NEAR(board.position.y, 0, 1e-5f);
}

// ---------------------------------------------------------------- special boards
namespace {
// Hides the bottom row.
struct HiddenRow final : ISystem, IVisibleCellsFilter {
    bool IsCellVisible(const Cell& cell) const override { return cell.coord.y > 0; }
};
}  // namespace

TEST_F(ShownBoard, RevealPansFromTheLastRegionToTheActiveOne) {
    goals = {{"b", 1}};
    Show("RGBRGB\nbBRGBR\n\nregions = 0 0 2 1, 3 0 5 1",
         "VisualBoardCamera: {}, VisualBoardRevealSystem: { "
         "scalePopAnimation: { keys: [{}, { time: 0.1, value: 1 }] } }, "
         "VisualBombShake: { pivot: \".\", amount: 1, tremor: 3, duration: 0.3, "
         "curve: { keys: [{ value: 1 }, { time: 1 }] } }");
    Node& eye = tree.AddScene("Camera");
    eye.position = {10, 20, -5};
    shown->SetCamera(eye.Add<Camera>());
    const auto isInTheMiddle = [&](Vector2 point) {
        return Length(shown->CoordToWorldPos({}) + Vector3(point) - Vector3(10, 20)) < 1e-4f;
    };
    EXPECT_TRUE(isInTheMiddle({4, 0.5f}));

    auto& reveal = System<VisualBoardRevealSystem>();
    reveal.HidePieces();
    Fiber fiber(reveal.Reveal({}), FiberBucket::Manual);
    int frames = 0;
    for (; fiber.Step(); ++frames) {
        Frames(1);
        if (frames == 2) EXPECT_GT(Look({5, 1}).scale.x, 0) << "All appear at once";
        if (frames == 100)
            Rules().Attacking().PieceLethalHit.Raise(
                {.piece = Rules().Pieces().GetMainPieceAt({0, 0}, CellsFilter::AllCells)});
    }
    EXPECT_NEAR(float(frames) * frameClock.fixedStep, 1 + 2 * 0.8f, 0.1f);
    EXPECT_TRUE(isInTheMiddle({1, 0.5f})) << "It must end there even if it was shaken on the way";
}

TEST_F(ShownBoard, ShowsNothingOfHiddenCells) {
    prepare = [](GameBoard& board) { board.AddSystem(std::make_unique<HiddenRow>()); };
    Show("RG\n1B\nBR\n\n1 = G [CTPTL]",
         "VisualBoardBackground: { tileMesh: \"Ground\", tiles: \"Ground\" }, "
         "VisualBoardSpawnMask: {}, children: { Ground: { TileMesh: {}, CellPictures: {} } }");
    EXPECT_EQ(shown->Owner().FindBelow<CellPictures>()->cells.size(), 4u);
    const BoardSurroundMaskMesh& mask = System<VisualBoardSpawnMask>().BoardSurround();
    EXPECT_TRUE(mask.FindVisiblePart({0, 0.5f}));
    EXPECT_FALSE(mask.FindVisiblePart({0, 1.5f}));
    EXPECT_FALSE(mask.FindVisiblePart({1, 0.5f})) << "No pieces come from there";
}

// ---------------------------------------------------------------- surfaces
TEST(BoardSurroundMaskMesh, ClipsPiecesBehindTheSurround) {
    BoardSurroundMaskMesh mask;
    mask.Build({}, {{0, 1}});
    EXPECT_TRUE(mask.Quads().empty());
    mask.Build({{0, 0}, {1, 1}}, {{0, 0}, {0, 1}});
    ASSERT_EQ(mask.Quads().size(), 1u);
    EXPECT_EQ(mask.FindVisiblePart({0, 1})->Size(), Vector2());
    EXPECT_EQ(mask.FindVisiblePart({0, 0.75f})->High().y, -0.25f);
    EXPECT_EQ(mask.FindVisiblePart({0.25f, 1})->x, 0.25f);
    EXPECT_FALSE(mask.FindVisiblePart({0, 0}));
    EXPECT_FALSE(mask.FindVisiblePart({1, 1}));
}

TEST(SliceInfo, CutsARectangleIntoNineParts) {
    using enum SliceInfo::Part;
    const SliceInfo plain(8, 2);
    EXPECT_EQ(plain.GetRect(Center), (Rect{2, 2, 4, 4}));
    EXPECT_EQ(plain.GetRect(BottomRight), (Rect{6, 0, 2, 2}));
    const SliceInfo image({.left = 16, .right = 48, .top = 32, .bottom = 0, .edge = 8}, {64, 32});
    EXPECT_EQ(image.GetRect(TopLeft), (Rect{0.25f, 0.75f, 0.125f, 0.25f}));
}

TEST(Point, NeighboursShareASide) {
    EXPECT_TRUE(AreAdjacent({2, 3}, {2, 2}));
    EXPECT_FALSE(AreAdjacent({0, 0}, {1, 1}));
    EXPECT_FALSE(AreAdjacent({0, 0}, {0, 0}));
    EXPECT_EQ(Rotate(Coord::Right), Coord::Down);
}

namespace {
// For each quad, the column and row of its picture on the sheet, counted from the lower left
// corner, and its position.
std::string Story(const TileMesh& mesh) {
    std::string story;
    for (const auto& [places, texCoords, color] : mesh.Mesh().quads)
        story += std::to_string(int(texCoords[0].x * 4)) + std::to_string(int(texCoords[0].y * 4)) +
                 " at " + std::to_string(int(places[0].x * 100)) + "," +
                 std::to_string(int(places[0].y * 100)) +
                 (places[3].x - places[0].x < 1 ? " small" : "") + (color.a < 1 ? " faint" : "") +
                 "; ";
    return story;
}
}  // namespace

TEST(TileMesh, JoinsCellsAtTheirCorners) {
    using Options = TileMesh::BuildOptions;
    using Growing = std::vector<TileMesh::GrowingCell>;
    const std::vector<Coord> row{{0, 0}, {1, 0}}, corner{{0, 0}, {1, 0}, {0, 1}};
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
        {{{0, 0}}, {.growing = Growing{{{0, 0}, 0.5f}}}, "12 at -25,-25 small; "},
        {{{0, 0}},
         {.growing = Growing{{{0, 0}, 0.5f}}, .revealMode = TileMesh::RevealMode::LeftToRight},
         "12 at -50,-50 small; "},
        {{{0, 0}},
         {.growing = Growing{{{0, 0}, 0.5f}}, .revealMode = TileMesh::RevealMode::RightToLeft},
         "12 at 0,-50 small; "},
        {{{0, 0}},
         {.growing = Growing{{{0, 0}, 1}}, .edgeBlend = 0.5f},
         "12 at -50,-50; 01 at -100,-100 faint; 21 at 0,-100 faint; 03 at -100,0 faint; "
         "23 at 0,0 faint; "},
        {{{0, 0}},
         {.growing = Growing(), .edgeBlend = 0.5f},
         "12 at -50,-50; 01 at -100,-100 faint; 21 at 0,-100 faint; 03 at -100,0 faint; "
         "23 at 0,0 faint; "},
        {{{0, 0}},
         {.outline = row},
         "01 at -50,-50 small; 11 at 0,-50 small; 03 at -50,0 small; 13 at 0,0 small; "},
        {corner,
         {.outline = corner},
         "01 at -50,-50 small; 11 at 0,-50 small; 11 at 50,-50 small; 21 at 100,-50 small; "
         "02 at -50,0 small; 02 at -50,50 small; 00 at 0,0 small; 00 at 50,0 small; "
         "00 at 0,50 small; 00 at 50,50 small; 23 at 100,0 small; 03 at -50,100 small; "
         "23 at 0,100 small; "},
    };
    for (const auto& [cells, options, story] : cases) {
        TileMesh mesh;
        mesh.Build(cells, options);
        EXPECT_EQ(Story(mesh), story);
    }
}

// ---------------------------------------------------------------- cloth, honey, dye
namespace {
struct ShownSurfaces : ShownBoard {
    ShownSurfaces() {
        goals = {{"n", 99}};
        looks["GameBoard/Pieces/carpet"] = "{ world: true, VisualPiece: {}, VisualCarpet: {} }";
    }

    void ShowSurfaces(std::string_view picture) {
        Show(picture,
             "VisualCarpetSystem: { tileMesh: \"Cloth\", overlayMesh: \"Thick\", "
             "spawnAnimationDuration: 0.2, spawnSpreadRate: 10 }, "
             "VisualHoneySystem: { tileMesh: \"Honey\", revealDuration: 0.2 }, "
             "VisualSpreadableSystem: { tileMesh: \"Dye\", spreadDuration: 0.2 }, "
             "children: { Cloth: { TileMesh: {} }, Thick: { TileMesh: {} }, "
             "Honey: { TileMesh: {} }, Dye: { TileMesh: {} } }");
    }

    Node& Surface(const char* name) { return *shown->Owner().FindNode(name); }

    // "whole" if everything visible is joined at its corners.
    std::string Seen(const char* name) {
        if (!Surface(name).Active()) return "hidden";
        const std::string story = Story(*Surface(name).Find<TileMesh>());
        if (story.empty()) return "nothing";
        const bool grows = story.contains("small") || story.contains("12 at");
        return grows ? "growing" : "whole";
    }

    Piece& At(Coord at, BoardLayer layer) {
        return *Rules().Pieces().GetPieceAt(at, layer, CellsFilter::AllCells);
    }
};
constexpr const char* covered = "1GBG\nGRRB\nBGG2\n\n1 = R + carpet*2\n2 = R + carpet + honey";
}  // namespace

TEST_F(ShownSurfaces, FollowWhatLiesOnTheBoard) {
    ShowSurfaces(covered);
    Frames(1);
    EXPECT_EQ(Seen("Cloth") + Seen("Thick") + Seen("Honey") + Seen("Dye"),
              "wholewholewholenothing");
    Piece& thick = At({0, 2}, BoardLayer::Bottom);
    thick.GetState<HealthState>()->SetHitPoints(1);
    Frames(1);
    EXPECT_EQ(Seen("Cloth") + Seen("Thick"), "wholenothing");
    thick.GetState<HealthState>()->SetHitPoints(2);
    Frames(1);
    EXPECT_EQ(Seen("Thick"), "whole") << "a second layer can be added later";
    Rules().Pieces().Remove(thick);
    Rules().Pieces().Remove(At({3, 0}, BoardLayer::Bottom));
    Rules().Pieces().Remove(At({3, 0}, BoardLayer::Attachments));
    Rules().Pieces().CreatePieceAt("dye", {1, 1});
    Frames(2);
    EXPECT_EQ(Seen("Cloth") + Seen("Thick") + Seen("Honey") + Seen("Dye"),
              "nothingnothingnothinggrowing");
    Frames(12);
    EXPECT_EQ(Seen("Dye"), "whole");
}

TEST_F(ShownSurfaces, NewClothComesLaterFurtherAway) {
    ShowSurfaces("RGBG\nGRRB\nBGGR\n");
    for (const int x : {0, 3})
        Rules().Pieces().CreatePieceAt("carpet", {x, 0}, {}, [x](Piece& piece) {
            auto& state = *piece.GetState<CarpetState>();
            state.isRuntimeSpawnedCarpet = true;
            state.distanceFromSpawnSource = float(x);
        });
    const auto quads = [this] { return Surface("Cloth").Find<TileMesh>()->Mesh().quads.size(); };
    Frames(5);
    EXPECT_EQ(quads(), 1u) << "the near one grows, the other one waits";
    Frames(10);
    EXPECT_EQ(quads(), 4u) << "it is complete, with its corners";
    Frames(5);
    EXPECT_EQ(quads(), 5u);
    Frames(10);
    EXPECT_EQ(quads(), 8u);
}

TEST_F(ShownSurfaces, AreThereAfterEachKindOfReveal) {
    const struct {
        BoardRevealParams params;
        std::string before, first;
    } cases[] = {{{}, "hidden", "growing"},
                 {{.speedModifier = 0}, "hidden", "whole"},
                 {{.revealCarpet = false}, "hidden", "whole"}};
    for (const auto& [params, before, first] : cases) {
        ShowSurfaces(covered);
        auto& cloth = System<VisualCarpetSystem>();
        auto& honey = System<VisualHoneySystem>();
        for (IVisualRevealSystem* const layer :
             std::initializer_list<IVisualRevealSystem*>{&cloth, &honey}) {
            layer->Hide(params.speedModifier);
            layer->PreReveal();
        }
        EXPECT_EQ(Seen("Cloth") + Seen("Honey"), before + before);
        Fiber unrolls(cloth.AnimateReveal(params), FiberBucket::Manual);
        Fiber dissolves(honey.AnimateReveal(params), FiberBucket::Manual);
        const auto frame = [&] {
            Frames(1);
            return int(unrolls.Step()) + int(dissolves.Step());
        };
        frame();
        EXPECT_EQ(Seen("Cloth"), first);
        Rules().Pieces().Remove(At({0, 2}, BoardLayer::Bottom));  // as if matched during the reveal
        int frames = 0;
        while (frame() && frames < 100) ++frames;
        EXPECT_LT(frames, 100);
        Frames(25);  // the edges fade in
        EXPECT_EQ(Seen("Cloth") + Seen("Thick") + Seen("Honey"), "wholenothingwhole");
        EXPECT_FALSE(Surface("Honey").Find<TileMesh>()->material);
    }
}

TEST_F(ShownBoard, TheCurtainIsDrawnFromOneRegionOverTheOther) {
    goals = {{"crate", 2}};
    Show("1...\n1...\n\n1 = crate*1\nregions = 0 0 3 0, 0 1 3 1",
         "VisualLevelRegionSystem: { tileMesh: \"Closed\", leaving: \"Leaving\" }, "
         "children: { Closed: { TileMesh: {} }, Leaving: { TileMesh: {} } }");
    // The number of covered cells in each row.
    const auto covered = [this] {
        std::array<float, 2> rows{};
        for (const char* const name : {"Closed", "Leaving"})
            for (const auto& quad : shown->Owner().FindNode(name)->Find<TileMesh>()->Mesh().quads)
                rows[quad.positions[0].y >= 0.5f] += (quad.positions[3].x - quad.positions[0].x) *
                                                     (quad.positions[3].y - quad.positions[0].y);
        return rows;
    };
    Frames(1);
    EXPECT_EQ(covered(), (std::array{0.0f, 4.0f}));
    Rules().Attacking().CreateAttackScope().DirectHitCell({0, 0}, HitType::Power);
    float most = 0;
    for (int frame = 0; frame < 200 && covered()[1] > 0; ++frame) {
        const float before = covered()[0];
        Frames(1);
        most = std::max(most, covered()[0] - before);
        EXPECT_NEAR(covered()[0] + covered()[1], 4, 0.01f);
    }
    EXPECT_LT(most, 1) << "the cloth must move gradually";
    Frames(2);
    EXPECT_EQ(covered(), (std::array{4.0f, 0.0f}));
}

TEST_F(ShownBoard, PulseRestoresTheNodesScale) {
    Node& node = tree.AddScene("Pulse");
    node.scale = {2, 2, 2};
    auto& pulse = node.Add<SimpleScalePulsator>();
    pulse.BeginPulsator(1, 0.1f);
    float least = 2, most = 2;
    for (int frame = 0; frame < 60; ++frame) {
        Frames(1);
        least = std::min(least, node.scale.x);
        most = std::max(most, node.scale.x);
    }
    EXPECT_NEAR(least, 1.8f, 0.01f);
    EXPECT_NEAR(most, 2.2f, 0.01f);
    pulse.BeginPulsator(2, 0.1f);
    pulse.StopPulsate();
    EXPECT_EQ(node.scale.x, 2);
}
