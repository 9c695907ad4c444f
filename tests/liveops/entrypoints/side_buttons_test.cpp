#include "boot/configuration/IConfigGetter.h"
#include "engine/node/node_tree.h"
#include "foundation/text/format.h"
#include "liveops/entrypoints/FeatureSideButtons.h"
#include "liveops/features/IFeatureEvents.h"
#include "ui/views/stack/IViewStackEvents.h"

#include <gtest/gtest.h>

namespace {
struct Feature : IFeatureSideButtonFactory {
    Feature(std::string id, IFeatureSideButtonsRegistry& registry) : id(std::move(id)) {
        registry.Register(*this);
    }
    std::string Id() const override { return id; }
    bool CanBeShown() const override { return canBeShown; }
    FeatureSideButtonInstance* CreateInstance(Node& parent) override {
        if (!hasInstance) return nullptr;
        return &parent.AddChild(Format("{0}{1}", id, ++made)).Add<FeatureSideButtonInstance>();
    }
    void DestroyInstance(FeatureSideButtonInstance& instance) override {
        instance.Owner().Destroy();
    }
    bool IsOutdated(const FeatureSideButtonInstance&) const override { return isOutdated; }

    std::string id;
    bool canBeShown = true, hasInstance = true, isOutdated = false;
    int made = 0;
};

struct Screen : Component, IView {
    Node& Root() override { return Owner(); }
};

struct SideButtonsTest : testing::Test, IConfigGetter<FeatureSideButtonsPriorityConfig> {
    std::shared_ptr<const FeatureSideButtonsPriorityConfig> Get() const override {
        return std::make_shared<FeatureSideButtonsPriorityConfig>(FeatureSideButtonsPriorityConfig{
            {{"Left", 2, {"a", "B", "c", "d"}}, {"Right", 9, {"d", "a"}}, {"None", 0, {"a"}}}});
    }

    // Each column already has a child of its own.
    Screen& View(std::initializer_list<const char*> columns) {
        Node& root = tree.CurrentScene().AddChild("View");
        for (const char* const id : columns) {
            Node& node = root.AddChild(id);
            node.AddChild("own");
            node.Add<FeatureSideButtonContainer>().CategoryId = id;
        }
        return root.Add<Screen>();
    }

    static std::string Seen(Screen& view) {
        std::string seen;
        for (const Node* const column : view.Owner().Children()) {
            for (const Node* const child : column->Children())
                if (child->name != "own" || child->Index() > 0) seen += child->name + " ";
            seen += "|";
        }
        return seen;
    }

    NodeTree tree;
    IFeatureEvents features;
    IViewPresentationEvents views;
    FeatureSideButtonsSystem system{features, views, *this};
    Feature a{"a", system.registry}, b{"b", system.registry}, c{"C", system.registry},
        d{"d", system.registry};
};
}  // namespace

TEST_F(SideButtonsTest, ConfigurationDecidesThePlacesOfTheButtons) {
    // A hidden button leaves its place to the next one. A button without an instance doesn't.
    const struct {
        const char* column;
        std::string hidden, empty;
        const char* seen;
    } cases[] = {
        {"Left", "", "", "a1 b1 |"},  {"left", "b", "", "a1 C1 |"}, {"Left", "", "a", "b1 |"},
        {"Right", "", "", "d1 a1 |"}, {"None", "", "", "|"},        {"Unknown", "", "", "|"},
    };
    for (const auto& one : cases) {
        for (Feature* const feature : {&a, &b, &c, &d}) {
            feature->made = 0;
            feature->canBeShown = feature->id != one.hidden;
            feature->hasInstance = feature->id != one.empty;
        }
        Screen& view = View({one.column});
        views.ViewWillShow.Raise(view);
        EXPECT_EQ(Seen(view), one.seen) << one.column;
        views.ViewDidHide.Raise(view);
        EXPECT_EQ(Seen(view), "|");
    }
}

TEST_F(SideButtonsTest, UnchangedButtonsAreReused) {
    Screen& view = View({"Left", "Right"});
    b.canBeShown = false;
    views.ViewWillShow.Raise(view);
    EXPECT_EQ(Seen(view), "a1 C1 |d1 a2 |");
    features.OnFeatureListUpdated.Raise();
    EXPECT_EQ(Seen(view), "a1 C1 |d1 a2 |");

    b.canBeShown = true;
    system.refresher.RefreshActiveContainers();
    EXPECT_EQ(Seen(view), "a1 b1 |d1 a2 |");
    d.isOutdated = true;
    system.refresher.RefreshActiveContainers();
    EXPECT_EQ(Seen(view), "a1 b1 |d2 a2 |");
    d.isOutdated = false;
    system.registry.Unregister(a);
    system.refresher.RefreshActiveContainers();
    EXPECT_EQ(Seen(view), "b1 C2 |d2 |");
}

// The buttons of the main screen are kept up to date even while a level covers it.
TEST_F(SideButtonsTest, AHiddenViewGetsNoSecondSet) {
    Screen& view = View({"Left", "Right"});
    views.ViewWillShow.Raise(view);
    view.Owner().SetActive(false);
    a.canBeShown = false;
    system.refresher.RefreshActiveContainers();
    view.Owner().SetActive(true);
    EXPECT_EQ(Seen(view), "b1 C1 |d1 |");

    view.Owner().FindNode("Left")->SetActive(false);
    views.ViewDidHide.Raise(view);
    EXPECT_EQ(Seen(view), "||");
    system.refresher.RefreshActiveContainers();
    EXPECT_EQ(Seen(view), "||") << "the view is hidden";

    views.ViewWillShow.Raise(view);
    view.Owner().Destroy();
    tree.DeleteDestroyed();
    system.refresher.RefreshActiveContainers();
    EXPECT_TRUE(system.refresher.ActiveContainers().empty());
}
