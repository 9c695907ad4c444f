#include "board/view/GoalLooks.h"
#include "board/view/curtains/VisualUnlockableAreaSystem.h"

// Must come after the includes above, because its function Picture hides the class Picture.
#include "board/regions/UnlockableAreasSystem.h"
#include "board/view/ShownBoard.h"

namespace {
struct Cloth : ShownBoard {
    template <class Mesh> Mesh& Make(int width, int height, const std::string& members = "") {
        const std::string name = "Mesh" + std::to_string(looks.size());
        looks[name] =
            "{ world: true, " + std::string(ClassOf<Mesh>().name) + ": {" + members + "} }";
        Mesh& mesh = *templates.Copy(name, tree.CurrentScene())->template Find<Mesh>();
        mesh.Build(width, height);
        return mesh;
    }
};

// The parts of the sheet that the cells show, column by column from below, such as "20" for the
// upper left part.
std::string PartsOf(const Tiled9BoxMesh& mesh) {
    std::string parts;
    for (const MeshHelper::Quad& quad : mesh.Mesh().quads)
        parts += std::to_string(int(quad.texCoords[0].y * 3 + 0.5f)) +
                 std::to_string(int(quad.texCoords[0].x * 3 + 0.5f)) + " ";
    return parts;
}

// The key is a position on the grid, which has two steps per cell.
const CurtainMesh::Bone& BoneAt(const CurtainMesh& curtain, Coord key) {
    return *std::ranges::find(curtain.Bones(), key, &CurtainMesh::Bone::key);
}

float SpeedOf(const CurtainMesh& curtain, Coord key) {
    return Length(BoneAt(curtain, key).body.Velocity());
}
}  // namespace

TEST_F(Cloth, IsCutFromCornersEdgesAndMiddle) {
    const struct {
        int width, height;
        std::string members, parts;
    } cases[] = {
        {1, 1, "", "20 "},
        {3, 1, "", "20 21 22 "},
        {1, 3, "", "00 10 20 "},
        {3, 3, "", "00 10 20 01 11 21 02 12 22 "},
        {4, 2, "atlasType: \"Atlas1x3\"", "00 00 01 01 01 01 02 02 "},
    };
    for (const auto& [width, height, members, parts] : cases)
        EXPECT_EQ(PartsOf(Make<Tiled9BoxMesh>(width, height, members)), parts);
    const auto& mesh = Make<Tiled9BoxMesh>(3, 2).Mesh();
    EXPECT_EQ(mesh.quads.front().positions[0], Vector2(-1.5f, -2));
    EXPECT_EQ(mesh.quads.back().positions[3], Vector2(1.5f, 0));
}

TEST_F(Cloth, HangsFromItsUpperEdge) {
    const auto& curtain = Make<CurtainMesh>(2, 2);
    EXPECT_EQ(curtain.Mesh().quads.size(), 16u);
    EXPECT_EQ(curtain.Bones().size(), 25u);
    Frames(50);
    for (const auto& bone : curtain.Bones())
        EXPECT_NEAR(Length(bone.position - Vector2(bone.key) / 2), 0, 0.02f) << bone.key.ToString();
}

TEST_F(Cloth, ExplosionPushesFartherPointsMore) {
    auto& curtain = Make<CurtainMesh>(4, 4, "boneDrag: 0");
    Frames(100);
    curtain.AddExplosion({-1, -3}, 1.05f, 200, true, false);
    Frames(1);
    EXPECT_GT(SpeedOf(curtain, {0, -6}), SpeedOf(curtain, {-1, -6}));
    EXPECT_GT(SpeedOf(curtain, {-1, -6}), 4 * SpeedOf(curtain, {2, -6})) << "out of reach";
    EXPECT_EQ(SpeedOf(curtain, {-4, -2}), 0) << "its sides don't move";
    EXPECT_EQ(SpeedOf(curtain, {0, 0}), 0);
    for (int i = 0; i < 40; ++i) {
        curtain.AddExplosion({2, -2}, 4, 3000, true, false);  // to the left
        Frames(1);
        EXPECT_GT(BoneAt(curtain, {4, -8}).position.x, 2 - 0.6f)
            << "its corner must stay near its place";
    }
    EXPECT_LT(BoneAt(curtain, {0, -6}).position.x, -0.2f);
    Frames(1000);
    EXPECT_NEAR(BoneAt(curtain, {0, -6}).position.x, 0, 0.1f) << "it must return to its place";
}

TEST_F(Cloth, ScaleNeverGetsNegative) {
    auto& curtain = Make<CurtainMesh>(2, 2);
    curtain.ScaleCurtain(-0.5f);
    EXPECT_EQ(curtain.Owner().scale, Vector3(1, 0, 1));
}

TEST_F(Cloth, InvalidMembersGetDefaults) {
    const auto& curtain =
        Make<CurtainMesh>(2, 2, "boneMass: 0, boneDrag: 1e39, clampTolerance: \"much\"");
    Frames(1);
    EXPECT_EQ(BoneAt(curtain, {0, -2}).body.Mass(), 2);
}

// ---------------------------------------------------------------- the chain
TEST_F(Cloth, ChainSwingsWithinLimitsUntilItBreaks) {
    looks["Chain"] =
        "{ world: true, Chain: { linkScale: 2, hangerScale: 1, "
        "links: [{ topAnchor: \"0 0.1\", bottomAnchor: \"0 -0.1\" }], "
        "hanger: { topAnchor: \"0 0.5\", bottomAnchor: \"0 -0.5\" } } }";
    auto& chain = *templates.Copy("Chain", tree.CurrentScene())->Find<Chain>();
    chain.BuildLinks(3);
    ASSERT_EQ(chain.Links().size(), 4u);
    ChainLink& hanger = *chain.Hanger();
    EXPECT_NEAR(hanger.Position().y, -3 * 0.4f - 0.5f, 1e-4f);
    hanger.EnableClamp(hanger.Position(), 0.5f);
    for (int i = 0; i < 60; ++i) {
        hanger.Body().AddForce({500, 0});
        Frames(1);
        EXPECT_LT(std::abs(hanger.Position().x), 0.51f);
    }
    Frames(1000);
    EXPECT_NEAR(hanger.Position().x, 0, 0.1f);
    hanger.Break({0, 0});
    Frames(50);
    EXPECT_LT(hanger.Position().y, -10) << "it falls twice as fast as other bodies";
}

// ---------------------------------------------------------------- the stage
namespace {
struct ShownStage : ShownBoard {
    ShownStage() {
        AddGoalLooks(looks);
        looks["Stage"] =
            "{ world: true, VisualUnlockableArea: { curtainMesh: \"Velvet\", "
            "curtainTopMesh: \"Valance\", backgroundMesh: \"Lining\", chain: \".\", "
            "visualChain: \"Links\", goalPivot: \"Sign/Slot/Icon\", goalSlot: \"Slot\", "
            "goalCanvas: \"Flights\", rail: \"Rail\", railHanger: \"Hook\", visualsZPos: -25, "
            "curtainRemovalAnimation: { keys: [{ value: 1 }, { time: 1 }] } }, "
            "Chain: { links: [{ topAnchor: \"0 0.1\", bottomAnchor: \"0 -0.1\" }], "
            "hanger: { topAnchor: \"0 1\", bottomAnchor: \"0 -1\" } }, "
            "children: { Lining: { Tiled9BoxMesh: {} }, Velvet: { CurtainMesh: {} }, "
            "Valance: { CurtainMesh: {} }, Links: { VisualChain: { visualHanger: \"Sign\" } }, "
            "Rail: { scale: 0.5, Sprite: {} }, Hook: { Sprite: {} }, "
            "Sign: { children: { Slot: { like: \"Slot\" } } }, Flights: { place: { width: 0 } } } "
            "}";
        goals = {{.pieceId = "crate", .pieceGoal = 1}};
    }

    void ShowStage(std::string_view picture) {
        Show(picture,
             "SortingGroup: {}, VisualCollectGoalsSystem: { delayPerClusterPiece: 0.2 }, "
             "VisualUnlockableAreaSystem: { area: \"Stage\" }");
        stage = *shown->Owner().FindBelow<VisualUnlockableArea>();
        Frames(5);
    }

    template <class T> T* Part(const std::string& name) {
        Node* const node = stage->Owner().FindNode(name);
        return node && node->Active() ? node->FindBelow<T>() : nullptr;
    }

    std::string Missing() {
        const auto* const amount = Part<Text>("Sign/Slot/Amount");
        return amount ? amount->Get() : "done";
    }
    void Collect(int x, int y) {
        Rules().Pieces().PieceCollectedForGoal.Raise(
            *Rules().Pieces().GetMainPieceAt({x, y}, CellsFilter::AllCells));
    }

    Ref<VisualUnlockableArea> stage;
};
}  // namespace

TEST_F(ShownStage, CoversItsArea) {
    ShowStage("......\n......\n......\n......\n......\n......\nR.....\n\nareas = 1 1 4 5 R");
    EXPECT_EQ(stage->Owner().position, Vector3(2.5f, 5.5f, -25));
    EXPECT_EQ(stage->Owner().Find<Chain>()->Links().size(), 10u) << "nine links and the sign";
    EXPECT_EQ(Part<CurtainMesh>("Velvet")->Mesh().quads.size(), 80u);
    EXPECT_NEAR(Part<Sprite>("Rail")->size.x, 4 / 0.5f + 0.1f, 0.001f);
}

TEST_F(ShownStage, CountsWhatHasLandedAndOpens) {
    ShowStage("..\n..\nRR\n\nareas = 0 1 1 2 R*2");
    EXPECT_EQ(Missing(), "2");
    Collect(0, 0);
    Collect(1, 0);  // lands after the other one
    Frames(10);
    EXPECT_EQ(Missing(), "2");
    EXPECT_TRUE(stage->IsPlaying());
    const float still = stage->Owner().Find<Chain>()->Hanger()->Position().x;
    while (Missing() == "2") Frames(1);
    Frames(1);
    EXPECT_NE(stage->Owner().Find<Chain>()->Hanger()->Position().x, still);
    EXPECT_EQ(Missing(), "1");

    const UnlockableArea& area =
        *Rules().GetSystem<UnlockableAreasSystem>()->IterateAreas().front();
    EXPECT_GT(area.UnlockAnimation(), 0);
    EXPECT_TRUE(Part<Tiled9BoxMesh>("Lining")) << "opening waits for the last piece";
    while (Missing() == "1") Frames(1);
    Frames(2);
    EXPECT_FALSE(Part<Tiled9BoxMesh>("Lining"));
    EXPECT_FALSE(Part<VisualGoalSlot>("Sign"));
    EXPECT_TRUE(Part<Sprite>("Rail"));
    Frames(20);
    EXPECT_FALSE(Part<Sprite>("Rail"));
    EXPECT_FALSE(stage->IsPlaying());
    Frames(30);
    EXPECT_FALSE(stage);
    Collect(0, 0);  // has no effect any more
}

TEST_F(ShownStage, FeelsTapsInItsOwnArea) {
    ShowStage("...\n...\n..R\n\nareas = 0 1 1 2 R");
    const auto* const velvet = Part<CurtainMesh>("Velvet");
    const auto isMoving = [velvet] {
        return std::ranges::any_of(velvet->Bones(), [](const CurtainMesh::Bone& bone) {
            return Length(bone.body.Velocity()) > 0.5f;
        });
    };
    Rules().Input().InvalidTap.Raise({2, 1});
    Frames(1);
    EXPECT_FALSE(isMoving());
    Rules().Attacking().CreateAttackScope().AttackCell({2, 0}, HitType::Power);
    Frames(2);
    EXPECT_TRUE(isMoving());
}
