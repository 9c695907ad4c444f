/*
 * Checks how nodes and components of a tree live, are found and are moved. Components of a small
 * logging class append their callbacks to one shared string, which a test reads and empties at
 * once, so an expectation covers just what happened since the previous one. The fixture empties
 * that string, builds a fresh tree and offers a whole frame as one call, which ends with the
 * deletion of destroyed nodes. Some callbacks run at once when a node is added or switched, others
 * wait for a frame, and the tests rely on that difference. What components throw is expected in
 * the fixture's list of failures.
 */
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "failures.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace {
std::string heard;  // what all voices have logged since the last call of TakeLog

std::string TakeLog() { return std::exchange(heard, {}); }

// It doesn't derive from Component, so it shows that components can be searched for and referred
// to by a plain interface.
struct ISpeaker {
    virtual ~ISpeaker() = default;
};

struct Voice : Component, ISpeaker {
    // The trailing comma and space belong to every expected text, also to its end.
    void AddToLog(const char* what) { heard += Owner().name + " " + what + ", "; }
    void OnCreated() override { AddToLog("created"); }
    void OnEnabled() override { AddToLog("enabled"); }
    void OnFirstRun() override { AddToLog("first"); }
    void OnUpdate() override { AddToLog("update"); }
    void OnDisabled() override { AddToLog("disabled"); }
    void OnDestroyed() override { AddToLog("destroyed"); }

    void Actions(ActionList& a) override {
        a("Speak", [this] { AddToLog("spoke"); });
        a("Break", [] { throw std::runtime_error("no voice"); });
    }
};

struct Still : Component {};

// It keeps the other callbacks of Voice, so it still logs that it's disabled and destroyed, but
// its updates leave no entry.
struct Failing : Voice {
    void OnUpdate() override { throw std::runtime_error("out of thread"); }
};

struct NodeTest : testing::Test {
    // The string is global and outlives the fixture, so text left by an earlier test has to go
    // first.
    NodeTest() { heard.clear(); }

    void Frame() {
        tree.FixedStep();
        tree.Update();
        tree.EndOfFrame();
        tree.LayOut();
        // This must come last: nodes destroyed in one of the steps above have to stay usable until
        // here.
        tree.DeleteDestroyed();
    }

    // Declared before the tree, so it's destroyed after it and still exists while the tree is torn
    // down.
    RecordedFailures failures;
    NodeTree tree;
    Node& scene = tree.CurrentScene();
};

void ExpectNear(Vector3 found, Vector3 expected) {
    // The distance is compared, not each number, because rotations leave small rounding errors.
    EXPECT_LT(Length(found - expected), 1e-3f)
        << found.x << ' ' << found.y << ' ' << found.z << " instead of " << expected.x << ' '
        << expected.y << ' ' << expected.z;
}
}  // namespace

TEST_F(NodeTest, ASubtreeIsCreatedBeforeItsFirstIsEnabled) {
    // This subtree is built outside the tree, so nothing is called until it's added to the scene.
    auto top = std::make_unique<Node>("a");
    top->Add<Voice>();
    top->AddChild("b").Add<Voice>();
    EXPECT_EQ(TakeLog(), "");
    Node& a = scene.Add(std::move(top));
    EXPECT_EQ(TakeLog(), "a created, b created, a enabled, b enabled, ");
    Frame();
    EXPECT_EQ(TakeLog(), "a first, b first, a update, b update, ");
    a.FindNode("b")->SetActive(false);
    Frame();
    EXPECT_EQ(TakeLog(), "b disabled, a update, ");
    // Only a is logged, as b was disabled before. Activating b below an inactive parent calls
    // nothing yet; it's enabled together with a, and neither gets a second first run.
    a.SetActive(false);
    a.FindNode("b")->SetActive(true);
    EXPECT_EQ(TakeLog(), "a disabled, ");
    a.SetActive(true);
    Frame();
    EXPECT_EQ(TakeLog(), "a enabled, b enabled, a update, b update, ");
}

TEST_F(NodeTest, InactiveNodesAreCreatedWhenFirstActivated) {
    Node& off = scene.AddChild("off");
    off.SetActive(false);
    off.Add<Voice>();
    Frame();
    EXPECT_EQ(TakeLog(), "");
    off.Destroy();
    Frame();
    EXPECT_EQ(TakeLog(), "");  // it was never created
}

TEST_F(NodeTest, DestroyedNodesStayUsableUntilTheFrameEnds) {
    Node& a = scene.AddChild("a");
    const Ref<Node> node = a, child = a.AddChild("b");
    const Ref<Voice> voice = a.Add<Voice>();
    const Ref<ISpeaker> speaker = voice;
    TakeLog();
    a.Destroy();
    EXPECT_EQ(TakeLog(), "a disabled, ");
    // References count as empty as soon as their object is destroyed, even one made afterwards,
    // yet -> still reaches the object until it's deleted.
    EXPECT_FALSE(node || voice || speaker || Ref<Node>(a));
    EXPECT_EQ(node->name, "a");
    EXPECT_EQ(&voice->Owner(), &a);
    EXPECT_TRUE(scene.Children().empty());

    child->SetParent(scene);  // children can be moved elsewhere until the frame ends
    EXPECT_TRUE(child->Active());
    Frame();
    EXPECT_EQ(TakeLog(), "a destroyed, ");
    EXPECT_TRUE(child);
    // After the deletion, access through a reference throws instead of touching freed memory.
    EXPECT_THROW((void)node->name, std::logic_error);
    EXPECT_THROW((void)*speaker, std::logic_error);
}

TEST_F(NodeTest, AFailingComponentIsNamedAndNotSteppedAgain) {
    Node& a = scene.AddChild("a");
    a.AddChild("b").Add<Failing>();
    Frame();
    // The second frame must not add a second failure: after a throw the component isn't stepped
    // any more, though it's still disabled and destroyed in the usual way.
    Frame();
    ASSERT_EQ(failures.all, std::vector<std::string>{"a/b: Failing.OnUpdate: out of thread"});
    TakeLog();
    a.Destroy();
    Frame();
    EXPECT_EQ(TakeLog(), "b disabled, b destroyed, ");
}

TEST_F(NodeTest, OnlyClassesThatOverrideAStepAreStepped) {
    EXPECT_TRUE(ClassOf<Voice>().steps[int(Stage::Update)]);
    EXPECT_FALSE(ClassOf<Voice>().steps[int(Stage::FixedStep)]);
    EXPECT_FALSE(ClassOf<Still>().steps[int(Stage::Update)]);
}

TEST_F(NodeTest, ComponentsAreFoundByClassAndInterfaceInTheOrderOfTheTree) {
    Node& a = scene.AddChild("a");
    Node& b = a.AddChild("b");
    Node& c = a.AddChild("c");
    auto& inA = a.Add<Voice>();
    auto& inC = c.Add<Voice>();
    // Added last, but b is the earlier sibling, so the search below returns it before inC.
    auto& inB = b.Add<Voice>();
    c.Add<Still>();
    EXPECT_EQ(a.FindAllBelow<ISpeaker>(), (std::vector<ISpeaker*>{&inA, &inB, &inC}));
    EXPECT_EQ(c.Find<ISpeaker>(), &inC);
    EXPECT_EQ(b.Find<Still>(), nullptr);
    EXPECT_EQ(scene.FindBelow<Still>()->Owner().name, "c");
    inC.Destroy();
    EXPECT_EQ(c.FindAbove<Voice>(), &inA);
    b.SetActive(false);
    EXPECT_EQ(a.FindAllBelow<Voice>(), std::vector<Voice*>{&inA});
    // Search::All brings back the voice of the inactive b, but not inC, which is destroyed.
    EXPECT_EQ(a.FindAllBelow<Voice>(Search::All), (std::vector<Voice*>{&inA, &inB}));
}

TEST_F(NodeTest, CallsByNameGoUpwardsAndReachTheDisabled) {
    Node& a = scene.AddChild("a");
    Node& c = a.AddChild("b").AddChild("c");
    a.Add<Voice>().SetEnabled(false);
    TakeLog();
    EXPECT_TRUE(c.CallUpwards("Speak"));
    EXPECT_EQ(TakeLog(), "a spoke, ");
    // Call stays at c, which has no components, and returns how many it reached.
    EXPECT_EQ(c.Call("Speak"), 0);
    EXPECT_FALSE(c.CallUpwards("Sing"));
    // An action that throws still counts as found; what it threw ends up in the failures.
    EXPECT_TRUE(c.CallUpwards("Break"));
    EXPECT_EQ(failures.all.size(), 1u);
}

TEST_F(NodeTest, PathsBeginBelowTheScene) {
    Node& title = scene.AddChild("Gifts").AddChild("Panel").AddChild("Title");
    EXPECT_EQ(title.Path(), "Gifts/Panel/Title");
    EXPECT_EQ(scene.FindNode("Gifts")->Path(), "Gifts");
    EXPECT_EQ(scene.FindNode("Gifts/Panel/Title"), &title);
    // FindNode takes the path from the direct children on, while FindNodes accepts its beginning
    // at any depth.
    EXPECT_EQ(scene.FindNode("Panel/Title"), nullptr);
    EXPECT_EQ(scene.FindNodes("Panel/Title"), std::vector<Node*>{&title});
    Node& second = scene.AddChild("Gifts").AddChild("Panel").AddChild("Title");
    EXPECT_EQ(scene.FindNodes("Gifts/Panel/Title"), (std::vector<Node*>{&title, &second}));
}

TEST_F(NodeTest, SiblingsKeepAnOrder) {
    for (const char* name : {"a", "b", "c", "d"}) scene.AddChild(name);
    const auto order = [&] {
        std::string names;
        for (const Node* child : scene.Children()) names += child->name;
        return names;
    };
    scene.FindNode("b")->Destroy();  // it doesn't count for the indices
    // Without b the order is a, c, d, so index 1 puts d between a and c.
    scene.FindNode("d")->SetIndex(1);
    EXPECT_EQ(order(), "adc");
    EXPECT_EQ(scene.FindNode("c")->Index(), 2);
    // A negative index means the last place.
    scene.FindNode("a")->SetIndex(-1);
    EXPECT_EQ(order(), "dca");
    scene.Add(std::make_unique<Node>("e"), 0);
    EXPECT_EQ(order(), "edca");
}

TEST_F(NodeTest, NodesInTheKeptSceneSurviveTheirOldScene) {
    Node& harbour = tree.AddScene("Harbour");
    tree.SetCurrentScene(harbour);
    Node& boat = harbour.AddChild("Boat");
    Ref<Node> music = boat.AddChild("Music");
    EXPECT_EQ(&music->Scene(), &harbour);
    // Moving it has to come before the destruction of its scene, which would take it along.
    music->SetParent(tree.PersistentScene());
    tree.FindScene("Harbour")->Destroy();
    EXPECT_EQ(tree.FindScene("Harbour"), nullptr);
    EXPECT_NE(&tree.CurrentScene(), &harbour);
    Frame();
    EXPECT_TRUE(music && music->Active());
    EXPECT_EQ(scene.Scene().name, "Main");
}

TEST_F(NodeTest, WorldPositionsFollowAllParents) {
    Node& a = scene.AddChild("a");
    Node& b = a.AddChild("b");
    a.position = {10, 0, 5};
    a.rotation = Quaternion::FromAngles({0, 90, 0});
    a.scale = {2, 2, 2};
    b.position = {0, 1, 3};
    // The scale makes (0, 1, 3) into (0, 2, 6), the turn makes that (6, 2, 0), and adding a's
    // position gives (16, 2, 5).
    ExpectNear(b.WorldPosition(), {16, 2, 5});  // heading 90 looks along x
    ExpectNear(b.WorldScale(), {2, 2, 2});

    // The same way back: (0, 0, 4) from a, turned back to (-4, 0, 0), then halved by the scale.
    b.SetWorldPosition({10, 0, 9});
    ExpectNear(b.position, {-2, 0, 0});
    b.SetWorldRotation({});
    ExpectNear(b.rotation.Angles(), {0, -90, 0});

    // The scene itself has no transform, so the local values become the former world values,
    // including the scale that came from a.
    b.SetParent(scene, KeepWorldTransform::Yes);
    ExpectNear(b.position, {10, 0, 9});
    ExpectNear(b.scale, {2, 2, 2});
    ExpectNear(b.rotation.Angles(), {0, 0, 0});
}
