#include "engine/files/roots.h"
#include "engine/models/model.h"
#include "engine/models/register.h"
#include "engine/models/skeleton_animator.h"
#include "engine/models/skeleton_pose.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
struct Models : testing::Test {
    static void SetUpTestSuite() {
        fileRoots.content = CONTENT_FOLDER;
        frameClock.step = 0.05f;
    }

    ModelPart& Wear(const char* shapes) {
        ModelPart& part = person.AddChild(shapes).Add<ModelPart>();
        part.shapes = shapes;
        return part;
    }
    bool Shows(const char* part) { return std::ranges::count(model.VisibleParts(), part) > 0; }
    float LowerFoot() const {
        return std::min(model.FindBone("footL")->WorldPosition().y,
                        model.FindBone("footR")->WorldPosition().y);
    }
    void Step() {
        tree.Update();
        tree.EndOfFrame();
    }

    NodeTree tree;
    Node& person = [this]() -> Node& {
        auto node = std::make_unique<Node>("Person");
        node->Add<Model>().shapes = {"people/body"};
        return tree.AddScene("Scene").Add(std::move(node));
    }();
    Model& model = *person.Find<Model>();
};
}  // namespace

TEST_F(Models, HideWhatIsCoveredByAnythingVisible) {
    EXPECT_TRUE(Shows("people/body/legs"));
    ModelPart& dress = Wear("people/dress-dotted");
    ModelPart& dungarees = Wear("people/dungarees");
    EXPECT_FALSE(Shows("people/body/legs"));
    dress.Owner().SetActive(false);
    EXPECT_FALSE(Shows("people/body/legs"));
    EXPECT_FALSE(Shows("people/dress-dotted/skirt"));
    dungarees.Owner().SetActive(false);
    EXPECT_TRUE(Shows("people/body/legs"));
    EXPECT_GT(model.TriangleCount(), 500);
}

// More triangles would take too long to draw.
TEST_F(Models, HaveFewTrianglesWhateverTheyWear) {
    for (const char* const clothes : {"dress-dotted", "dungarees", "coat", "captain-clothes"})
        for (const char* const hair : {"hair-bun", "hair-curls", "hair-bob", "captain-head"}) {
            model.shapes = {"people/body", std::string("people/") + clothes,
                            std::string("people/") + hair};
            EXPECT_LE(model.TriangleCount(), 9500) << clothes << ", " << hair;
            EXPECT_TRUE(Shows("people/body/head"));
        }
    model.shapes = {"people/cat"};
    EXPECT_LE(model.TriangleCount(), 3000);
}

TEST_F(Models, StandOnTheirFeetWhateverTheyDo) {
    auto node = std::make_unique<Node>("Animated");
    node->Add<Model>().shapes = {"people/body"};
    SkeletonAnimator& animator = node->Add<SkeletonAnimator>();
    const float rest = LowerFoot();
    Node& walker = person.Scene().Add(std::move(node));
    const SharedMeshFile file = FindMeshFile("people/clips");
    ASSERT_TRUE(file);
    animator.AddClips(file->clips);
    const auto foot = [&](const char* name) {
        return walker.Find<Model>()->FindBone(name)->WorldPosition().y;
    };
    animator.Play("idle", 0);
    Step();
    Vector3 hand = walker.Find<Model>()->FindBone("handR")->WorldPosition();
    animator.CrossFade("walk_loop", 0.5f, 0);
    for (int i = 0; i < 30; ++i) {
        Step();
        EXPECT_NEAR(std::min(foot("footL"), foot("footR")), rest, 0.001f);
        const Vector3 now = walker.Find<Model>()->FindBone("handR")->WorldPosition();
        EXPECT_LT(Length(now - hand), 0.08f) << "it jumps";
        hand = now;
    }
    EXPECT_EQ(animator.Current(0).name, "walk_loop");
    EXPECT_NEAR(animator.Current(0).share, 1.5f, 0.01f);

    animator.Play("unheard of", 0);
    EXPECT_EQ(animator.Current(0).name, "walk_loop");
    walker.SetActive(false);
    EXPECT_EQ(animator.Current(0).name, "");
    EXPECT_EQ(walker.Find<Model>()->FindBone("handR")->WorldPosition(), hand);
}

TEST_F(Models, DontJumpWhileClipsFade) {
    Wear("people/dress-dotted");  // holds hanging arms away from the body
    auto& animator = person.Add<SkeletonAnimator>();
    animator.AddClips(FindMeshFile("people/clips")->clips);
    animator.Play("idle", 0);
    Step();
    Vector3 hand = model.FindBone("handL")->WorldPosition();
    const auto fadeTo = [&](const char* clip, int frames) {
        animator.CrossFade(clip, 2, 0);
        for (int i = 0; i < frames; ++i) {
            Step();
            const Vector3 now = model.FindBone("handL")->WorldPosition();
            EXPECT_LT(Length(now - hand), 0.05f) << clip << ", frame " << i;
            hand = now;
        }
    };
    // Scenes often start another clip before the last one has faded in.
    for (const char* const clip : {"tug", "carry", "idle"}) fadeTo(clip, 1);
    fadeTo("dazzled", 40);  // raises the arm above the shoulder
}

TEST_F(Models, GoOnAfterWeeks) {
    auto& animator = person.Add<SkeletonAnimator>();
    animator.AddClips(FindMeshFile("people/clips")->clips);
    animator.Play("walk_loop", 0);
    frameClock.step = 2e6f;
    Step();
    frameClock.step = 1 / 64.0f;
    Step();
    const Vector3 hand = model.FindBone("handR")->WorldPosition();
    for (int i = 0; i < 8; ++i) Step();
    EXPECT_GT(Length(model.FindBone("handR")->WorldPosition() - hand), 0.001f);
    frameClock.step = 0.05f;
}

// A character moves along with its bone "way", and would jump if that moved backwards.
TEST_F(Models, WalkAheadUntilTheirClipEnds) {
    const SharedMeshFile cat = FindMeshFile("people/cat");
    const auto hop = std::ranges::find(cat->clips, "hop", &SkeletonClip::name);
    const auto& tracks = (*hop)->tracks;
    const auto way = std::ranges::find(tracks, "way", &SkeletonClip::Track::bone);
    float farthest = 0;
    for (float time = 0; time < (*hop)->length; time += 0.001f) {
        const float now = PoseAt(*way, **hop, time).offset.z;
        EXPECT_GT(now, farthest - 0.04f) << time;  // crouching and landing may move it back 4 cm
        farthest = std::max(farthest, now);
    }
}

// Clips pose the bones, but not the rig node above them.
TEST(TurnedModel, KeepsItsTurnWhateverItPlays) {
    RegisterModels();
    frameClock.step = 0.05f;
    NodeTree tree;
    Templates templates([](const std::string&) -> std::expected<std::string, std::string> {
        return R"({ Model: { shapes: ["people/body"], rig: "Rig" },
                    SkeletonAnimator: { clips: ["people/clips"], plays: "wave" }, children: { Rig: {} } })";
    });
    Node& person = *templates.Copy("Person", tree.AddScene("Scene"));
    const Model& model = *person.Find<Model>();
    const auto footOf = [&](const char* bone) { return model.FindBone(bone)->WorldPosition().x; };
    const float before = footOf("footL");
    person.FindNode("Rig")->rotation = Quaternion::FromAngles({0, 180, 0});
    for (int i = 0; i < 10; ++i) {
        tree.Update();
        tree.EndOfFrame();
    }
    EXPECT_LT(before * footOf("footL"), 0);
    EXPECT_GT(before * footOf("footR"), 0);
}
