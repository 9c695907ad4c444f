/*
 * Checks how a view finds its elements and pivots by id and passes calls on to them. The elements
 * here don't move anything: they write to a shared log, so the tests can compare which animations
 * started, in what order and in which frame. Pivots are tested by attaching nodes to them and
 * taking these away again. Since reading the log also empties it, each check covers what happened
 * after the one before.
 */
#include "engine/node/component_classes.h"
#include "foundation/call_log.h"
#include "ui/views/WrittenScreen.h"
#include "ui/views/elements/ViewWithElements.h"

void RegisterElementAnimationClasses();

namespace {
struct ElementsView : ViewWithElements {};

// Records what it's asked to do. An animation takes two frames.
struct LoggingElement : BaseElementAnimation {
    // Follows the node, so a test can switch an element off by making its node inactive.
    bool IsActive() const override { return Owner().Active(); }
    Routine AnimateIn() override { return Move(Owner().name + ">"); }
    Routine AnimateOut() override { return Move(Owner().name + "<"); }
    void SetInstantIn() override { AddToLog(Owner().name + "!in"); }
    void SetInstantOut() override { AddToLog(Owner().name + "!out"); }

    // The word is taken by value, so the routine keeps its own copy while it waits; the callers
    // pass a temporary string.
    static Routine Move(std::string word) {
        AddToLog(word);
        co_yield NextStep;
        AddToLog("there");
    }
};

struct ViewElements : WrittenScreen {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterElementAnimationClasses, [] {
                          RegisterComponent<ElementsView>("ElementsView");
                          RegisterComponent<LoggingElement>("LoggingElement");
                      }});
    }
    // The log is shared between tests, so whatever was written before this one is dropped.
    ViewElements() { TakeLog(); }

    static std::string Element(const std::string& name) {
        // Ends with a comma so that elements can be strung together. Pivot adds none and therefore
        // goes last.
        return name + R"(: { LoggingElement: {}, ElementsAnimator: { elementId: ")" + name +
               R"(", elementAnimation: ")" + name + R"(" } }, )";
    }
    static std::string Pivot(const std::string& name, const std::string& id) {
        return name + R"(: { ElementsPivot: { elementId: ")" + id + R"(", pivot: ")" + name +
               R"(" } })";
    }
    ElementsView& ShowView(const std::string& children) {
        return *Show("{ ElementsView: {}, children: { " + children + " } }").Find<ElementsView>();
    }
};
}  // namespace

TEST_F(ViewElements, IgnoreCallsWhileTheyMove) {
    ElementsView& view = ShowView(Element("Goals") + Element("Pause"));
    view.AnimateElementIn("Goals");
    view.AnimateElementIn("Goals");
    view.AnimateElementOut("Goals");
    EXPECT_EQ(TakeLog(), "");  // starts in the next frame
    Frames(3);
    EXPECT_EQ(TakeLog(), "Goals> there");
    view.AnimateElementIn("Goals");  // ignored, because it's already there
    // Both start in the same frame, so their first words come before either arrives. An id that
    // nobody has is passed over without stopping the others.
    view.AnimateElementsOut({"Goals", "Pause", "Nobody"});
    Frames(3);
    EXPECT_EQ(TakeLog(), "Goals< Pause< there there");

    // Written at once, without a frame, and even though Pause is already out.
    view.InstantOut("Pause");
    view.AnimateAllElementsIn();
    Frames(3);
    EXPECT_EQ(TakeLog(), "Pause!out Goals> Pause> there there");

    // These functions start the animation whatever the element is doing, and last as long as the
    // animation.
    const Fiber fiber(view.RunAnimateElementIn("Goals"));
    EXPECT_EQ(TakeLog(), "Goals>");
    Frames(2);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_TRUE(Fiber(view.RunAnimateElementOut("Nobody")).IsTerminated());

    // Drops what the fiber has written, so that the check below sees the inactive element alone.
    TakeLog();
    view.Root().FindNode("Pause")->SetActive(false);
    // An inactive element gets neither the instant call nor the animation.
    view.InstantIn("Pause");
    view.AnimateElementOut("Pause");
    Frames(2);
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(ViewElements, AcceptNodesFromOutside) {
    ElementsView& view = ShowView(Pivot("Reward", "RewardWidget"));
    Node& reward = *view.Root().FindNode("Reward");
    // A layer that differs from the icon's shows that the attached node takes over the pivot's.
    reward.SetLayerRecursively(7);
    Node& icon = screen.AddChild("Icon");
    icon.position = {5, 5, 5};
    // An unknown id leaves the node where it was.
    view.AttachToElement("Nobody", icon);
    EXPECT_EQ(icon.Parent(), &screen);
    view.AttachToElement("RewardWidget", icon);
    EXPECT_EQ(icon.Parent(), &reward);
    EXPECT_EQ(icon.layer, 7);
    // The old position is cleared, so the node sits right on its pivot.
    EXPECT_EQ(icon.position, Vector3());

    reward.AddChild("Second");
    EXPECT_EQ(view.DeattachAllFromElement("RewardWidget"), &icon);  // only the first one
    EXPECT_EQ(reward.Children().size(), 1u);
    view.DestroyChildrenAt("RewardWidget");
    // The destroyed child no longer counts, although no frame has passed since.
    EXPECT_EQ(view.DeattachAllFromElement("RewardWidget"), nullptr);
}

TEST_F(ViewElements, HaveIdsOfTheirOwn) {
    ElementsView& view = ShowView(Element("Goals") + Pivot("Reward", "RewardWidget"));
    // Adds nodes from outside the view by searching them, and returns the message of the
    // exception, or an empty text if there was none.
    const auto problemWith = [&](const std::string& more) -> std::string {
        try {
            view.SearchForAnimatorsAndPivots(Show("{ children: { " + more + " } }"));
        } catch (const std::exception& problem) {
            return problem.what();
        }
        return "";
    };
    EXPECT_EQ(problemWith(Element("Moves")), "");
    // The new element answers to the view's calls, although its node isn't below the view.
    view.InstantIn("Moves");
    EXPECT_EQ(TakeLog(), "Moves!in");
    // Ids that came with the view count as taken for nodes added later, for animators as well as
    // pivots.
    EXPECT_EQ(problemWith(Element("Goals")), "An animator with ElementId Goals already exists");
    EXPECT_EQ(problemWith(Pivot("Other", "RewardWidget")),
              "An pivot with ElementId RewardWidget already exists");
}
