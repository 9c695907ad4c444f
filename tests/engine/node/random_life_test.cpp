// Components that destroy, move and copy nodes at random in all their callbacks, and sometimes
// throw. Each checks that its own callbacks come in the right order.
#include "engine/node/node_tree.h"
#include "failures.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <random>
#include <stdexcept>

namespace {
// What all components of one run share. They reach it through a static pointer, since they are
// also made by copying nodes, where nothing can be handed to them.
struct World {
    explicit World(unsigned seed) : random(seed), isThrowing(seed % 2) { current = this; }

    int Pick(int below) { return int(random() % unsigned(below)); }

    // May return a node that was destroyed in this frame.
    Node* PickNode() { return known[std::size_t(Pick(int(known.size())))].GetEvenIfDestroyed(); }

    void Fault(const char* what) {
        // Only the first fault is kept, as later ones may just follow from it.
        if (fault.empty()) fault = what;
    }

    std::mt19937 random;
    bool isThrowing;
    // Each attempt to act uses up one deed, which keeps callbacks that create further components
    // from going on forever.
    int deedsLeft = 400, alive = 0;
    std::string fault;
    std::vector<Ref<Node>> known;
    RecordedFailures failures;
    static inline World* current = nullptr;
};

struct Wild : Component {
    Wild() { ++World::current->alive; }

    // Destructors end fibers, whose exit handlers may do anything too.
    ~Wild() override {
        // A component that was never created, say on an inactive node, may be freed without
        // OnDestroyed.
        Check(!created || destroyed, "freed without OnDestroyed");
        --World::current->alive;
        // An exception that leaves a destructor ends the program, so the deliberate one is caught
        // here.
        try {
            Act();
        } catch (const std::runtime_error&) {
        }
    }

    void Check(bool right, const char* otherwise) {
        if (!right) World::current->Fault(otherwise);
    }

    void Act() {
        World& world = *World::current;
        // Three of four attempts do nothing, but they are counted as well.
        if (--world.deedsLeft < 0 || world.Pick(4)) return;
        Node *const node = world.PickNode(), *const other = world.PickNode();
        // Picked nodes may be gone, and those without a parent are left alone.
        if (node && node->Parent()) Do(world, *node, other);
    }

    void Do(World& world, Node& node, Node* other) {
        // Case 8 can come up only in runs that throw, so in the others every recorded failure is a
        // real one.
        switch (world.Pick(world.isThrowing ? 9 : 8)) {
            case 0: return node.Destroy();
            case 1: return node.SetActive(!node.ActiveSelf());
            case 2:
                if (other && !other->IsBelow(node)) node.SetParent(*other, {}, world.Pick(3));
                return;
            case 3: {
                Node& child = node.AddChild("child");
                // The child is made known before it gets its component, whose callbacks may
                // already act and pick it.
                world.known.push_back(child);
                child.Add<Wild>();
                return;
            }
            case 4:
                if (auto* wild = node.Find<Wild>()) wild->SetEnabled(!wild->Enabled());
                return;
            case 5:
                if (auto* wild = node.Find<Wild>()) wild->Destroy();
                return;
            case 6:
                if (other && other->Parent()) world.known.push_back(other->Add(node.Copy()));
                return;
            // The reference gives later copies something to carry over, perhaps to a component
            // that is destroyed by then.
            case 7: node.Add<Wild>().companion = this; return;
            // Set before the throw, so that OnUpdate can tell if this component is wrongly stepped
            // again.
            case 8: threw = true; throw std::runtime_error("thrown on purpose");
        }
    }

    void Members(MemberList& m) override { m("companion", companion); }

    void OnCreated() override {
        Check(!created, "created twice");
        // Here and in the callbacks below, the flag is set before Act, because Act may disable or
        // destroy this very component, and the callbacks which that causes check the flags.
        created = true;
        Act();
    }

    void OnEnabled() override {
        // Unlike creation and the first run, this may happen many times, but not twice without
        // OnDisabled in between.
        Check(created && !enabled && !destroyed, "enabled wrongly");
        enabled = true;
        Act();
    }

    void OnFirstRun() override {
        Check(enabled && !hasRun, "first run wrongly");
        hasRun = true;
        Act();
    }

    void OnUpdate() override {
        Check(!threw, "stepped after it threw");
        Check(enabled && hasRun && !destroyed && !IsDestroyed(), "updated wrongly");
        Act();
    }

    void OnEndOfFrame() override {
        Check(enabled && hasRun, "end of frame wrongly");
        Act();
    }

    void OnDisabled() override {
        Check(enabled, "disabled wrongly");
        enabled = false;
        Act();
    }

    void OnDestroyed() override {
        // Whatever was enabled must have been disabled before.
        Check(created && !enabled && !destroyed, "destroyed wrongly");
        destroyed = true;
        Act();
    }

    Ref<Wild> companion;
    // These aren't listed in Members: a copy begins a life of its own, with none of its callbacks
    // done.
    bool created = false, enabled = false, hasRun = false, destroyed = false, threw = false;
};

void Frame(NodeTree& tree) {
    tree.FixedStep();
    tree.Update();
    tree.EndOfFrame();
    tree.LayOut();
    tree.DeleteDestroyed();
}

bool HasNoDestroyedNodes(const Node& node) {
    const auto isGone = [](const auto& one) { return one->IsDestroyed(); };
    // It goes through the raw children, since Children() leaves destroyed nodes out and would hide
    // what is searched for.
    return !node.IsDestroyed() && std::ranges::none_of(node.Components(), isGone) &&
           std::ranges::all_of(node.RawChildren(),
                               [](const auto& child) { return HasNoDestroyedNodes(*child); });
}

// Whenever it's destroyed, it creates another one and destroys that as well.
struct Phoenix : Component {
    void OnDestroyed() override {
        Node& egg = NodeTree::Current().CurrentScene().AddChild("egg");
        egg.Add<Phoenix>();
        egg.Destroy();
    }
};
}  // namespace

TEST(RandomLife, ComponentsMayDoAnythingInAllTheirCallbacks) {
    for (unsigned seed = 0; seed < 3000; ++seed) {
        // The world is declared outside the inner block because the destructors of the components
        // still use it while the tree is torn down.
        World world(seed);
        {
            NodeTree tree;
            world.known.push_back(tree.CurrentScene());
            for (int i = 0; i < 12; ++i)
                if (Node* const parent = world.PickNode()) {
                    Node& node = parent->AddChild("node");
                    world.known.push_back(node);
                    node.Add<Wild>();
                }
            for (int i = 0; i < 12; ++i) Frame(tree);
            // With no deeds left, nothing new is destroyed in the next frame, so it has to clear
            // away all that remains.
            world.deedsLeft = 0;
            Frame(tree);
            if (!HasNoDestroyedNodes(tree.Root())) world.Fault("destroyed objects aren't deleted");
        }
        // Runs that throw record failures on purpose; in the others each one is a fault.
        if (!world.isThrowing)
            for (const std::string& failure : world.failures.all) world.Fault(failure.c_str());
        // Checked after the tree is gone, when every constructor must have been matched by a
        // destructor.
        if (world.alive) world.Fault("a component was never deleted");
        ASSERT_EQ(world.fault, "") << "with seed " << seed;
    }
}

TEST(RandomLife, EndlessRespawningDoesNotBlockFrames) {
    NodeTree tree;
    Node& egg = tree.CurrentScene().AddChild("egg");
    egg.Add<Phoenix>();
    egg.Destroy();
    // There is nothing to compare: deleting one egg leaves another destroyed one, so a loop that
    // deleted until none is left would never return.
    for (int i = 0; i < 5; ++i) Frame(tree);
}
