/*
 * Checks toggle buttons that show and change a setting through a provider found by its id, the
 * registry that holds these providers, and the flow that opens the settings view. A click sets the
 * provider's value, and the provider's change event then refreshes the buttons, so two buttons for
 * one setting agree.
 */
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "mainflow/settings/SettingsFlow.h"
#include "mainflow/settings/ToggleButton.h"
#include "mainflow/settings/ToggleDataProviderRegistry.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
struct Lamp : IToggleDataProvider {
    bool IsActive() const override { return on; }
    void SetActive(bool active) override {
        on = active;
        if (tells) IsActiveChanged.Raise();
    }
    // Clearing tells makes the lamp change its value without raising the event.
    bool on = true, tells = true;
};
// A type of its own with the same id as Lamp, to provoke a duplicate. Nameless is never given an
// id.
struct Twin final : Lamp {};
struct Nameless final : Lamp {};

struct SettingsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterComponent<LifecycleBroadcaster>("LifecycleBroadcaster");
        RegisterComponent<SettingsView>("SettingsView");
        RegisterComponent<ToggleButton>("ToggleButton");
        RegisterComponent<ToggleStates>("ToggleStates");
        ToggleDataProviderIds::Add<Lamp>("lamp");
        ToggleDataProviderIds::Add<Twin>("lamp");
    }
};

// Returns an empty string if the call doesn't throw.
std::string ErrorOf(const std::function<void()>& call) {
    try {
        call();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}
}  // namespace

TEST_F(SettingsTest, ToggleShowsTheValueOfItsProvider) {
    Lamp lamp;
    ToggleDataProviderRegistry registry;
    registry.AddDataProvider(lamp);
    const ToggleButtonHandler handler(registry);
    const std::string toggle =
        R"(LifecycleBroadcaster: {}, ToggleButton: { dataProviderId: "lamp" })";
    // This button has no states to show; clicking it only changes the lamp that both buttons
    // share.
    Node& silent = Show(toggle).Owner();
    Node& shown = Show(toggle + R"(, ToggleStates: { onState: "On", offState: "Off" },
                                   children: { On: {}, Off: {} })")
                      .Owner();
    const auto state = [&shown] {
        return std::string(shown.FindNode("On")->Active() ? "on" : "") +
               (shown.FindNode("Off")->Active() ? "off" : "");
    };
    EXPECT_EQ(state(), "on");
    shown.Call("InvokeClicked");
    EXPECT_EQ(state(), "off");
    silent.Call("InvokeClicked");
    EXPECT_EQ(state(), "on") << "another button for the same setting";
    // The click still turns the lamp off, but without the event the button keeps showing "on".
    lamp.tells = false;
    shown.Call("InvokeClicked");
    EXPECT_FALSE(lamp.on);
    EXPECT_EQ(state(), "on") << "the provider hasn't reported the change";

    // The lamp outlives this button, and its next event must not reach the deleted node.
    shown.Destroy();
    Frame();
    lamp.SetActive(true);
}

TEST_F(SettingsTest, AWrongSetOfProvidersIsAnError) {
    Lamp lamp;
    Twin twin;
    Nameless nameless;
    ToggleDataProviderRegistry registry;
    registry.AddDataProvider(lamp);
    // Adding a second provider with a known id throws, and so does a type without an id, whereas
    // looking up an unknown id just gives null.
    EXPECT_EQ(ErrorOf([&] { registry.AddDataProvider(twin); }),
              "lamp already added to ToggleDataProviderRegistry");
    EXPECT_TRUE(ErrorOf([&] {
                    registry.AddDataProvider(nameless);
                }).starts_with("Could not get toggle data provider attribute from "));
    EXPECT_EQ(registry.TryGetDataProvider("stove"), nullptr);
}

TEST_F(SettingsTest, EndingTheFlowClosesItsView) {
    files["Settings/SettingsView"] =
        R"({ place: {}, Canvas: {}, SettingsView: { userSupportButton: "Support" },
             children: { Support: {} } })";
    const auto find = [this] { return tree.Root().FindBelow<SettingsView>(); };
    // The flow is ended in two ways: by the view's close button, after which it finishes by
    // itself, and by terminating its fiber from outside. Both must remove the view.
    for (const bool closed : {true, false}) {
        SettingsFlow flow(stack, UserSupport::Hidden);
        Fiber fiber(flow.Run());
        for (int i = 0; i < 3; ++i) Frame();
        ASSERT_TRUE(find());
        EXPECT_FALSE(find()->Owner().FindNode("Support")->Active());
        EXPECT_FALSE(fiber.IsTerminated());
        // The cast gives both branches the type void, as the conditional operator needs here.
        closed ? void(find()->Owner().Call("InvokeCloseClicked")) : fiber.Terminate();
        for (int i = 0; i < 20; ++i) Frame();
        EXPECT_TRUE(fiber.IsTerminated());
        EXPECT_FALSE(find());
    }
}
