// Buttons next to things in a place, on a view in front of it. Here the position of a thing is also
// its position in the camera's picture, from 0 to 1.
#include "engine/canvas/image.h"
#include "story/cameras/still_camera.h"
#include "story/customization/choosing/ChoosingTest.h"
#include "story/customization/room/CustomizableButtonArea.h"
#include "story/customization/room/CustomizableButtonPools.h"
#include "story/customization/view/CustomizableIcon.h"
#include "story/locations/core/SpatialPoints.h"

void RegisterCustomizationRoomClasses();

namespace {
struct Thing : Component, ICustomizableVisualizer {
    const std::string& CustomizableId() const override { return id; }
    void SetCustomizableId(std::string newId) override { id = std::move(newId); }
    CustomizableType Type() const override { return type; }
    void SetType(CustomizableType newType) override { type = newType; }
    std::string id;
    CustomizableType type = CustomizableType::Primary;
};
struct Jewel final : Thing {};

struct RoomButtons : ChoosingTest {
    static void SetUpTestSuite() {
        ChoosingTest::SetUpTestSuite();
        static const bool registered =
            (RegisterCustomizationRoomClasses(),
             RegisterComponent<CustomizableIcon>("CustomizableIcon"),
             RegisterComponent<SpatialPointProjectionArea>("SpatialPointProjectionArea"), true);
        ASSERT_TRUE(registered);
    }
    RoomButtons() {
        files["Customization/CustomizableButton"] = files["Jewels"] = R"({
            place: { width: 100, height: 100 }, Image: {}, Button: { click: "InvokeButtonClicked" },
            CustomizableButton: { activePivot: "Seen", rotationPivot: "Seen", icon: "Icon" },
            children: { Seen: { children: { Icon: { CustomizableIcon: {} } } } } })";
        pools.Register(jewels);
        loading.Start(pools.LoadPool());
        Frame();
        for (const char* const id : {"seat", "table"})
            choices.model.UnlockCustomizableForUserEditing(id);
    }

    // Adds a thing with a SpatialPoint.
    template <class T = Thing>
    T& Put(std::string id, Vector3 place = {0.5f, 0.5f, 1}, Node* parent = nullptr) {
        Node& node = (parent ? *parent : tree.CurrentScene()).AddChild("Place of " + id);
        node.SetWorldPosition(place);
        T& thing = node.Add<T>();
        thing.id = std::move(id);
        node.AddChild("Point").Add<SpatialPoint>();
        return thing;
    }
    Node& ShowArea(const char* values = "") {
        return *Show(std::string("children: { Area: { place: {}, SpatialPointProjectionArea: {}, "
                                 "CustomizableButtonArea: { ") +
                     values + " } } }")
                    .Owner()
                    .FindNodes("Area")
                    .front();
    }
    void NextFrame() {
        ++frameClock.frame;
        Frame();
    }
    // Names and positions of the buttons: "seat 0 0 table -". A dash means "hidden".
    static std::string Seen(const Node& area) {
        std::string all;
        for (const Node* const button : area.Children()) {
            all += (all.empty() ? "" : " ") + button->name;
            const bool isSeen = button->Children().front()->Active();
            all += isSeen ? " " + std::to_string(int(button->position.x)) + " " +
                                std::to_string(int(button->position.y))
                          : " -";
        }
        return all;
    }

    StillCamera camera;
    SpatialPointController points;
    SpatialPointProjectionAreaHandler projections{camera, points, stack};
    CustomizableButtonPool usual;
    SpecificCustomizableTasksButtonPool<Jewel> jewels{"Jewels"};
    CustomizableButtonPoolRegistry pools{usual};
    CustomizableButtonAreaHandler areas{projections, pools,
                                        system.customizableButtonVisibilityRegistry};
    CustomizableButtonController taps{flows, system.customizationFlowFactory, customizables};
    Fiber loading;
};
}  // namespace

TEST_F(RoomButtons, AreShownNextToEditableThings) {
    Thing& seat = Put("seat");
    Put("table", {0.5f, 0.5f, 1}, &seat.Owner());  // lies on the seat
    Put("lamp", {0.75f, 0.5f, 1});                 // the player hasn't chosen one yet
    Put("hair").type = CustomizableType::Salon;
    tree.CurrentScene().AddChild("Nothing").Add<SpatialPoint>();
    choices.model.UnlockCustomizableForUserEditing("hair");
    Node& area = ShowArea();
    NextFrame();
    EXPECT_EQ(Seen(area), "seat 0 0");

    choices.model.UnlockCustomizableForUserEditing("lamp");
    area.Call("InvokeRefreshAllButtons");
    EXPECT_EQ(Seen(area), "seat 0 0 lamp 270 0") << "at once, and at its position";
    EXPECT_EQ(Seen(ShowArea("customizableType: \"Salon\"")), "hair -")
        << "hidden until it has a position";
}

TEST_F(RoomButtons, FollowTheirThings) {
    Node& seat = Put("seat").Owner();
    Node& area = ShowArea();
    Node& fixed = ShowArea("stationary: true");
    NextFrame();
    const Node* const button = area.Children().front();
    seat.position = {0.75f, 0.5f, -1};
    NextFrame();
    EXPECT_EQ(Seen(area), "seat -");
    EXPECT_EQ(area.Children().front(), button);
    seat.position.z = 1;
    NextFrame();
    EXPECT_EQ(Seen(area), "seat 270 0");
    EXPECT_EQ(Seen(fixed), "seat 0 0");

    // The button must get its position even though the thing hasn't moved.
    seat.SetActive(false);
    EXPECT_EQ(Seen(area) + Seen(fixed), "");
    seat.SetActive(true);
    EXPECT_EQ(Seen(area), "seat 270 0");
    EXPECT_EQ(Seen(fixed), "seat 270 0");
}

TEST_F(RoomButtons, OpenOneChoiceAtATime) {
    Put("seat", {0.25f, 0.5f, 1});
    Put("table", {0.75f, 0.5f, 1});
    Put("ghost", {0.5f, 0.25f, 1});  // there is nothing to choose
    choices.model.UnlockCustomizableForUserEditing("ghost");
    Node& area = ShowArea();
    NextFrame();
    const auto tap = [&area](const char* id) { area.FindNode(id)->Call("InvokeButtonClicked"); };
    tap("ghost");
    EXPECT_TRUE(flows.TraverseStack().empty());
    tap("seat");
    tap("table");
    EXPECT_EQ(flows.TraverseStack().size(), 1u);
    FramesUntil([this] { return View() && View()->showsCancel; });
    EXPECT_EQ(IdsOf(View()->tabs), "seat");
    View()->CancelClicked.Raise();
    UntilClosed();
    tap("table");
    EXPECT_EQ(flows.TraverseStack().size(), 1u);
}

TEST_F(RoomButtons, AreReturnedToTheirOwnPool) {
    Put("seat");
    Put<Jewel>("table");
    std::vector<const Node*> before;
    for (const bool isDestroyed : {false, true, true}) {
        Node& area = ShowArea();
        std::vector<const Node*> buttons;
        for (const Node* const button : area.Children()) buttons.push_back(button);
        ASSERT_EQ(buttons.size(), 2u);
        if (!before.empty()) EXPECT_EQ(buttons, before) << "each pool uses its button again";
        before = buttons;
        isDestroyed ? area.Parent()->Destroy() : area.Parent()->SetActive(false);
        EXPECT_TRUE(area.Children().empty());
        NextFrame();
    }
    CustomizableButton& button = *usual.Create(Put("lamp"));
    EXPECT_FALSE(jewels.Destroy(button));
    EXPECT_TRUE(button.Owner().Active());
    EXPECT_TRUE(usual.Destroy(button));
    EXPECT_FALSE(usual.Destroy(button)) << "it has already been returned";
}
