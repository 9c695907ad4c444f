// The screen for choosing, with choices that the tests make up.
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/canvas/scroll_view.h"
#include "engine/draw/picture.h"
#include "engine/node/layout_groups.h"
#include "engine/node/register.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/IChoosableCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/view/ChoiceListWidgets.h"
#include "story/customization/view/ChooseCustomizationView.h"
#include "story/customization/view/CustomizableConnectionButtons.h"
#include "story/customization/view/CustomizableIcon.h"
#include "story/customization/view/CustomizableTabGroup.h"
#include "story/episodes/model/GivenStory.h"
#include "story/episodes/model/TaskTreeData.h"
#include "story/locations/core/SpatialPoints.h"
#include "story/rendering/textures/TextureWidget.h"
#include "story/tasks/view/TaskIconDatabase.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterCustomizationViewClasses();

namespace {
struct PlainVariationButton final : Component, ICustomizableVariationButton {
    Node& Root() override { return Owner(); }
};

struct ShownVisualizer final : Component, ICustomizableVisualizer {
    void Members(MemberList& m) override { m("id", id); }
    const std::string& CustomizableId() const override { return id; }
    void SetCustomizableId(std::string newId) override { id = std::move(newId); }
    CustomizableType Type() const override { return {}; }
    void SetType(CustomizableType) override {}
    std::string id;
};

// A table and what lies on it.
struct Offer final : IChoosableCustomizable {
    SharedCustomizable main, secondary;
    std::vector<SharedCustomizable> none;
    std::optional<std::vector<SharedVariation>> noVariations;
    std::map<std::string, std::vector<std::string>> groups;  // if empty, all are in "Shop"

    const SharedCustomizable& MainCustomizable() const override { return main; }
    const SharedCustomizable& SecondaryCustomizable() const override { return secondary; }
    const std::vector<SharedCustomizable>& ConnectedCustomizables() const override { return none; }
    std::vector<SharedCustomizable> AllCustomizables() const override { return {main}; }
    std::vector<SharedVariation> AllVariations() const override { return {}; }
    const std::optional<std::vector<SharedVariation>>& MainPreferredVariations() const override {
        return noVariations;
    }
    SortedVariationCollection GetSortedVariationCollection(
        const SharedCustomizable& customizable) const override {
        SortedVariationCollection sorted;
        if (groups.empty()) sorted["Shop"] = customizable->Variations();
        for (const auto& [name, ids] : groups)
            for (const std::string& id : ids)
                sorted[name].push_back(customizable->GetVariation(id));
        return sorted;
    }
};

struct ChooseViewTemplates : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered =
            (RegisterLayoutGroups(), RegisterCustomizationViewClasses(),
             RegisterComponent<PlainVariationButton>("PlainVariationButton"),
             RegisterComponent<ShownVisualizer>("ShownVisualizer"),
             RegisterComponent<SpatialPoint>("SpatialPoint"),
             RegisterComponent<SpatialPointProjectionArea>("SpatialPointProjectionArea"),
             RegisterComponent<TextureWidget>("TextureWidget"), true);
        ASSERT_TRUE(registered);
    }
    ChooseViewTemplates() {
        files["Button"] = "{ place: { width: 100, height: 100 }, PlainVariationButton: {} }";
        files["Group"] = R"({ Column: {}, children: {
            Title: { place: { width: 100, height: 40 } },
            Buttons: { Grid: { columns: 1, width: 100, height: 100, spacing: 10 } } } })";
        files["List"] = R"({
            CustomizableVariationGroup: { maxColumnCount: 2, maxItemsPerColumn: 4, scrollRect: ".",
                eventTrigger: ".", animator: "Appear", groups: [
                { name: "Character", root: "Character", grid: "Character/Buttons", header: "Character/Title" },
                { name: "Shop", root: "Shop", grid: "Shop/Buttons", header: "Shop/Title" }] },
            EventTriggerAnimator: {}, ScrollView: { content: "Groups" },
            SizeConstrainer: { content: "Groups", margin: 20 },
            children: {
                Groups: { place: { top: 0, width: "fit", height: "fit" }, Column: {}, children: {
                    Character: { like: "Group" }, Shop: { like: "Group" } } },
                Appear: { SceneObjectAnimator: { target: "." }, WidgetScalerAnimation: {
                    curve: { keys: [{ value: 0.5 }, { time: 0.2, value: 1 }] } } } } })";
        files["Customization/CustomizableTabButton"] = R"({ place: { width: 100 }, Image: {},
            CustomizableTabButton: { icon: ".", selectedPivot: "On", deSelectedPivot: "Off",
                deselectedIcon: ".", attentionWidget: "New", lockedColor: "#000000", unlockedColor: "#ffffff" },
            CustomizableIcon: { taskIcon: "." }, children: { On: {}, Off: {},
                New: { CustomizableAttentionWidget: { pivot: "Mark" }, children: { Mark: {} } } } })";
        files["View"] = R"({ place: {}, Canvas: {},
            ChooseCustomizationView: { main: "Main", secondary: "Second", cancelButton: "Cancel",
                acceptButton: "Accept", optionsPivot: "Options", tabs: "Tabs",
                secondaryAnimatorPivot: "SecondRow" },
            children: { Cancel: {}, Accept: {}, Options: {},
                Tabs: { CustomizableTabGroup: { buttonRoot: "Tabs" }, Row: {} },
                Rows: { place: { width: "fit", height: 500 }, Column: {}, children: {
                    Main: { like: "List" },
                    SecondRow: { Column: {}, children: { Second: { like: "List" } } } } } } })";
    }
};

struct ChooseViewTest : ChooseViewTemplates, ICustomizableVariationButtonFactory {
    ChooseViewTest() {
        offer.main = table;
        offer.secondary = cloth;
        framework.viewPresentation.ShowView(view);
        Frame();
    }

    int Order() const override { return 0; }
    std::unique_ptr<Node> TryCreateButton(const SharedCustomizable&,
                                          const SharedVariation& variation) override {
        return variation->Id() == "refused" ? nullptr : templates.FindOriginal("Button")->Copy();
    }
    void Update(ChooseCustomizationFlowParameters parameters = {}) {
        view.UpdateUI(offer, *this, parameters);
    }
    Node& At(const char* path) { return *view.Owner().FindNodes(path).front(); }
    // The names of the active child nodes.
    std::string Seen(const char* path) {
        std::string names;
        for (const Node* const child : At(path).Children())
            if (child->Active()) names += (names.empty() ? "" : " ") + child->name;
        return names;
    }

    const std::shared_ptr<TestCustomizable> table =
        TestCustomizable::Make("table", {"oak", "refused", "painted", "hatch", "a", "b", "c", "d"});
    const std::shared_ptr<TestCustomizable> cloth =
        TestCustomizable::Make("cloth", {"red", "blue"});
    Offer offer;
    ChooseCustomizationView& view =
        *templates.Copy("View", tree.PersistentScene())->Find<ChooseCustomizationView>();
};
}  // namespace

TEST_F(ChooseViewTest, ShowsTheGroupsThatItKnows) {
    offer.groups = {{"Beach", {"oak"}}, {"Shop", {"oak", "refused", "painted"}}};
    offer.secondary = nullptr;
    Update();
    EXPECT_EQ(Seen("Main/Groups"), "Shop");
    EXPECT_EQ(Seen("Main/Groups/Shop"), "Buttons") << "a single group needs no heading";
    EXPECT_EQ(Seen("Main/Groups/Shop/Buttons"), "0 1");
    EXPECT_EQ(view.Choices().size(), 2u);
    offer.groups["Character"] = {"hatch"};
    Update();
    EXPECT_EQ(Seen("Main/Groups"), "Character Shop");
    EXPECT_EQ(Seen("Main/Groups/Character"), "Title Buttons");
    EXPECT_EQ(At("Main").GetRectangle().Size().x, 120) << "one column and the margin";
    offer.groups = {};
    Update();
    EXPECT_EQ(At("Main").GetRectangle().Size().x, 230) << "seven buttons need two columns";
    EXPECT_EQ(At("Main").GetRectangle().Size().y, 430);
}

TEST_F(ChooseViewTest, ShrinksTheCellsOfLongLists) {
    Node& cells = *Show(R"(children: { Cells: { Grid: { columns: 2, width: 100, height: 50 },
                            GridCellSizeAdjuster: { grid: "Cells" } } })")
                       .Owner()
                       .FindNode("Cells");
    const struct {
        int buttons;
        Vector2 size;
    } cases[] = {{6, {100, 50}}, {7, {90, 45}}, {10, {81, 40.5f}}, {2, {81, 40.5f}}};
    for (const auto& one : cases) {
        for (Node* const child : cells.Children()) child->Destroy();
        for (int i = 0; i < one.buttons; ++i) cells.AddChild("Button").AddRectangle();
        cells.Find<GridCellSizeAdjuster>()->AdjustCellSize();
        EXPECT_NEAR(cells.Find<Grid>()->CellSize().x, one.size.x, 0.01f) << one.buttons;
        EXPECT_NEAR(cells.Find<Grid>()->CellSize().y, one.size.y, 0.01f) << one.buttons;
    }
}

TEST_F(ChooseViewTest, RaisesOneEventPerTap) {
    const Connection changed = view.VariationChanged.Connect(
        [](const SharedCustomizable& customizable, const SharedVariation& variation) {
            AddToLog(customizable->Id() + "-" + variation->Id());
        });
    Update();
    Update();
    const auto choices = view.Choices();
    ASSERT_EQ(choices.size(), 9u) << "the first row, then the second";
    choices.front().button->ButtonClicked.Raise();
    choices.back().button->ButtonClicked.Raise();
    EXPECT_EQ(TakeLog(), "table-oak cloth-blue");

    view.HideSecondary();
    EXPECT_EQ(view.Choices().size(), 7u);
    Node& second = At("Second");
    view.ShowSecondary();
    Frame();
    EXPECT_LT(second.scale.x, 1);
    for (int i = 0; i < 6; ++i) Frame();
    EXPECT_EQ(second.scale.x, 1);
    view.ShowSecondary();
    Frame();
    EXPECT_EQ(second.scale.x, 1) << "it was visible already";

    offer.secondary = nullptr;
    Update();
    EXPECT_FALSE(second.Active());
    EXPECT_EQ(view.Choices().size(), 7u);
}

TEST_F(ChooseViewTest, CanOnlyBeClosedIfLeavingIsAllowed) {
    const auto seen = [&] { return Seen("").substr(0, Seen("").find(" Rows")); };
    view.DisableAccept();
    view.HideFlowUI(false);
    EXPECT_EQ(seen(), "Tabs") << "before the first update";
    Update({.CanCancel = true, .ShowOptions = true});
    EXPECT_EQ(seen(), "Cancel Options Tabs");
    view.HideFlowUI(true);
    view.EnableAccept();
    EXPECT_EQ(seen(), "Accept Tabs");
}

TEST_F(ChooseViewTest, HasATabForEachThing) {
    const Connection clicked = view.CustomizableClicked.Connect(
        [](const SharedCustomizable& customizable) { AddToLog(customizable->Id()); });
    for (int i = 0; i < 2; ++i) view.UpdateTabs(offer, {cloth, table}, {});
    Frame();
    EXPECT_EQ(Seen("Tabs"), "the cloth the table");
    EXPECT_EQ(Seen("Tabs/the cloth"), "Off");
    EXPECT_EQ(Seen("Tabs/the table"), "On");
    view.UpdateTabs(offer, {table}, {.UserInitiated = true});
    Frame();
    EXPECT_EQ(Seen("Tabs/the table"), "On New") << "marked if the player has opened the choice";
    view.UpdateTabs(offer, {cloth, table}, {});
    Frame();
    At("Tabs/the cloth").Call("InvokeClicked");
    EXPECT_EQ(TakeLog(), "cloth");
    view.SetLockedTabs(true);
    EXPECT_EQ(At("Tabs/the cloth").Find<Image>()->colour.r, 0);
    offer.main = TestCustomizable::Make("boat", {});
    Update();
    EXPECT_EQ(Seen("Tabs/the table"), "Off");
}

TEST_F(ChooseViewTest, ScrollsToWhatIsChosen) {
    Update();
    const auto& list = *At("Main").Find<ScrollView>();
    view.FocusMainVariation("boat");
    view.FocusMainVariation(std::nullopt);
    EXPECT_EQ(list.ScrollPosition().y, 1);
    view.FocusMainVariation("d");
    EXPECT_LT(list.ScrollPosition().y, 0.5f);
    Update();
    EXPECT_EQ(list.ScrollPosition().y, 1);
    view.HideSecondary();
    Frame();
    view.ShowSecondary();
    view.FocusMainVariation("d");
    EXPECT_LT(list.ScrollPosition().y, 0.5f) << "the second row takes up room at once";
}

TEST_F(ChooseViewTest, ArrowsScrollToHiddenItems) {
    Node& shown = Show(R"(children: {
        Port: { place: { width: 100, height: 100 }, ScrollView: { content: "Long", across: true },
            ScrollBarArrows: { scrollbar: "Port", topArrow: "Top", bottomArrow: "Bottom" },
            HorizontalScrollBarArrows: { scrollbar: "Port", leftArrow: "Left", rightArrow: "Right" },
            children: { Long: { place: { left: 0, top: 0, width: 1100, height: 1100 } } } },
        Arrows: { children: { Top: {}, Bottom: { Button: { click: "Port.ScrollLow" } }, Left: {}, Right: {} } } })")
                      .Owner();
    auto& list = *shown.FindNode("Port")->Find<ScrollView>();
    const auto arrows = [&](Vector2 place) {
        list.SetScrollPosition(place);
        Frame();
        std::string all;
        for (const Node* const arrow : shown.FindNode("Arrows")->Children())
            if (arrow->Active()) all += arrow->name[0];
        return all;
    };
    EXPECT_EQ(arrows({0.005f, 0.005f}), "TR");
    EXPECT_EQ(arrows({0.5f, 0.5f}), "TBLR");
    EXPECT_EQ(arrows({0.995f, 0.995f}), "BL");
    frameClock.unscaledStep = 0.05f;
    shown.FindNode("Arrows/Bottom")->Find<::Button>()->Press();
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_NEAR(list.ScrollPosition().y, 0.925f, 0.01f) << "three quarters of the visible length";
    list.Content().GetRectangle().SetSize({90, 90});
    EXPECT_EQ(arrows({0, 1}), "");
}

// ---------------------------------------------------------------- icons
TEST_F(ChooseViewTest, TaskIconReplacesAMissingIcon) {
    struct Tasks final : GivenTasks {
        std::optional<ActiveTask> TryFindCompletedTaskFromCustomizableId(
            std::string_view id) const override {
            return id == "table" ? std::optional(ActiveTask{&task, true}) : std::nullopt;
        }
        std::vector<ActiveTask> IterateActiveTasks() const override { return {{&open, false}}; }
        StoryTaskData task, open;
    } tasks;
    tasks.task.iconId = "saw";
    tasks.open.iconId = "needle";
    tasks.open.mainCustomizableId = "curtains";
    const Picture saw{.name = "saw"}, needle{.name = "needle"};
    TaskIconDatabase icons;
    icons.icons = {{"saw", &saw}, {"needle", &needle}};
    CustomizableVisualizerRegistry visualizers;
    const auto scarf = std::make_shared<AccessoryCustomizable>();
    scarf->id = "HobbeScarf";
    scarf->category = "Scarf";
    CustomizablesRegistry customizables;
    customizables.RegisterCustomizable(scarf);
    const CustomizableIconController controller(icons, visualizers, tasks, customizables);
    ShownVisualizer furniture, cloth;
    furniture.id = "table";
    cloth.id = "curtains";
    visualizers.Add(furniture);
    visualizers.Add(cloth);

    Node& shown = Show(R"(Image: {}, CustomizableIcon: { icons: ["Own"], taskIcon: "." },
                          children: { Own: { TextureImage: {}, TextureWidget: { image: "Own" } } })")
                      .Owner();
    auto& widget = *shown.FindNode("Own")->Find<TextureWidget>();
    const struct {
        const char* id;
        const Picture* ofTask;
    } cases[] = {{"table", &saw}, {"boat", nullptr}, {"curtains", &needle}};
    for (const auto& [id, ofTask] : cases) {
        shown.Find<CustomizableIcon>()->SetCustomizableId(id);
        EXPECT_EQ(widget.TextureId(), id);
        widget.SetIsLoaded(true);
        EXPECT_FALSE(shown.Find<Image>()->Enabled());
        widget.SetIsLoaded(false);
        EXPECT_EQ(shown.Find<Image>()->picture, ofTask) << id;
        EXPECT_EQ(shown.Find<Image>()->Enabled(), ofTask != nullptr) << id;
    }
    shown.Find<CustomizableIcon>()->SetCustomizableId("HobbeScarf");
    EXPECT_EQ(widget.TextureId(), "Scarf") << "people share their icons";
}

// ---------------------------------------------------------------- buttons in front of the place
TEST_F(ChooseViewTest, ThingsThatBelongTogetherAreMarked) {
    struct Projection final : ISpatialPointProjectionAreaController,
                              ISpatialPointProjectionAreaHandler {
        ISpatialPointProjectionAreaController* GetController(
            const SpatialPointProjectionArea&) const override {
            return const_cast<Projection*>(this);
        }
        const std::vector<SpatialPoint*>& Points() const override { return points; }
        void RefreshAll() override {
            for (SpatialPoint* const point : points) PointMoved.Raise(*point, {30, 40, -1});
        }
        std::vector<SpatialPoint*> points;
    } projection;
    CustomizableConnectionButtonAreaHandler handler(projection);
    files["Customization/CustomizableConnectionButton"] =
        "{ place: { width: 90, height: 90 }, children: { On: {} }, "
        "CustomizableConnectionButton: { selectedPivot: \"On\" } }";
    Node& room = Show(R"(children: {
        Table: { ShownVisualizer: { id: "table" }, children: { Point: { SpatialPoint: {} } } },
        Cloth: { ShownVisualizer: { id: "cloth" }, SpatialPoint: {} },
        Boat: { ShownVisualizer: { id: "boat" }, SpatialPoint: {} },
        Marks: { SpatialPointProjectionArea: {}, CustomizableConnectionButtonArea: { projectionArea: "Marks" } } })")
                     .Owner();
    Node& marks = *room.FindNode("Marks");
    auto& area = *marks.Find<CustomizableConnectionButtonArea>();
    const auto points = room.FindAllBelow<SpatialPoint>();
    projection.points = {points[0]};
    area.SetCustomizables({table, cloth});
    EXPECT_EQ(marks.Children().size(), 0u) << "a single thing needs no button";
    projection.points = points;
    for (int i = 0; i < 2; ++i) area.SetCustomizables({table, cloth});
    ASSERT_EQ(marks.Children().size(), 2u);
    EXPECT_EQ(marks.Children()[0]->position, (Vector3{30, 40, 0}));
    const auto isSelected = [&](std::size_t i) {
        return marks.Children()[i]->FindNode("On")->ActiveSelf();
    };
    area.SetSelected(cloth);
    EXPECT_FALSE(isSelected(0));
    EXPECT_TRUE(isSelected(1));
    area.SetSelected(nullptr);
    EXPECT_FALSE(isSelected(1));
    const Connection clicked = area.CustomizableClicked.Connect(
        [](const SharedCustomizable& customizable) { AddToLog(customizable->Id()); });
    marks.Children()[0]->Call("InvokeClicked");
    EXPECT_EQ(TakeLog(), "table");
}
