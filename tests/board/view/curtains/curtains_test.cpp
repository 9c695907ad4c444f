#include "board/GameFrom.h"
#include "board/view/curtains/VisualUnlockableAreaSystem.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
struct CurtainTest : testing::Test, GamesOfTest {
    template <class Mesh> Mesh& Make(int width, int height, const std::string& members = "{}") {
        looks["Mesh"] = "{ world: true, " + std::string(ClassOf<Mesh>().name) + ": " + members + " }";
        Mesh& mesh = *templates.Copy("Mesh", tree.CurrentScene())->template Find<Mesh>();
        mesh.Build(width, height);
        return mesh;
    }

    void Pass(float seconds) {
        for (; seconds > 0; seconds -= frameClock.fixedStep) {
            tree.FixedStep();
            physics::ShownWorld::StepAll(frameClock.fixedStep);
            tree.Update();
            tree.EndOfFrame();
        }
    }
};

// Which third of the sheet a cell shows: "2 0" is its upper left one.
std::string PartOf(const MeshHelper::Quad& quad) {
    return std::to_string(int(quad.texCoords[0].y * 3 + 0.5f)) + " " +
           std::to_string(int(quad.texCoords[0].x * 3 + 0.5f));
}

const CurtainMesh::Bone& BoneAt(const CurtainMesh& curtain, Coord key) {
    return *std::ranges::find(curtain.Bones(), key, &CurtainMesh::Bone::key);
}
}  // namespace

TEST_F(CurtainTest, HangsStillUntilItIsPushed) {
    auto& curtain = Make<CurtainMesh>(2, 2);
    EXPECT_EQ(curtain.Mesh().quads.size(), 16u);
    ASSERT_EQ(curtain.Bones().size(), 25u);
    Pass(1);
    for (const auto& bone : curtain.Bones())
        EXPECT_NEAR(Length(bone.place - Vector2(bone.key) / 2), 0, 0.02f) << bone.key.ToString();
}
