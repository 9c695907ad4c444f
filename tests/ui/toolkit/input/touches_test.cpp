#include "engine/draw/cameras/ornament.h"
#include "touch_screen.h"
#include "ui/languages/LocalizationSystem.h"
#include "ui/toolkit/input/AnimatedButton.h"
#include "ui/toolkit/input/ZenthraUIDebugData.h"
#include "ui/views/WrittenScreen.h"

void RegisterToolkitElementClasses();
void RegisterToolkitInputClasses();
void RegisterToolkitLabelClasses();

TEST_F(TouchScreen, ReportsPointerEventsInOrder) {
    AddCamera(20).useTouch = false;
    Add("a", {-200, 0}, {100, 100});
    Ears& b = Add("b", {200, 0}, {100, 100});
    Point({-200, 0});
    Frame(2);
    EXPECT_EQ(TakeLog(), "a.over");
    input.PressButton(PointerButton::Left);
    input.PressButton(PointerButton::Left, false);
    Frame();
    EXPECT_EQ(TakeLog(), "a.press a.release a.at a.over a.selected a.click");
    Press({-200, 0});
    Release({200, 0});
    EXPECT_EQ(TakeLog(), "a.press a.drag400 a.left a.release a.at b.dropa b.over");
    Tap({0, 300});
    EXPECT_EQ(TakeLog(), "a.deselected b.left") << "there is nothing";

    // A drag that ends on the same node still clicks it, unless the node decides otherwise.
    const auto dragged = [&](Vector2 way) {
        Press({200, 0});
        Release(Vector2{200, 0} + way);
        const std::string heard = TakeLog();
        Tap({0, 300});
        TakeLog();
        return heard.find("b.click") != heard.npos;
    };
    EXPECT_TRUE(dragged({40, 0}));
    b.whileDragged = UICamera::ClickNotification::BasedOnDelta;
    EXPECT_TRUE(dragged({9, 0}));
    EXPECT_FALSE(dragged({11, 0}));
}

TEST_F(TouchScreen, ReportsFingersKeysAndTheWheel) {
    UICamera& camera = AddCamera(20);
    camera.useMouse = false;
    Add("a", {-200, 0}, {100, 100});
    Add("b", {200, 0}, {100, 100});
    const Vector2 onA{300, 500}, onB{700, 500};
    input.MoveFinger(1, TouchPhase::Began, onA);
    input.MoveFinger(2, TouchPhase::Began, onB);
    Frame();
    EXPECT_EQ(TakeLog(), "a.press b.press");
    input.MoveFinger(2, TouchPhase::Ended, onA);
    input.MoveFinger(1, TouchPhase::Ended, onA);
    Frame();
    EXPECT_EQ(TakeLog(), "a.release a.at a.selected a.click b.drag-400 b.release b.at a.dropb");

    input.Type("x");
    input.PressKey(Key::Up);
    input.PressKey(Key::Return);
    Frame();
    EXPECT_EQ(TakeLog(), "a.typed=x a.press a.key");
    input.PressKey(Key::Return, false);
    Frame();
    EXPECT_EQ(TakeLog(), "a.release a.at a.click");
    input.PressKey(Key::Escape);
    Frame();
    input.Type("x");
    Frame();
    EXPECT_EQ(TakeLog(), "a.deselected");

    camera.useMouse = true;
    Point({200, 0});
    input.TurnWheel({0, 2});
    Frame();
    EXPECT_EQ(TakeLog(), "b.over b.scroll2");
}

TEST_F(TouchScreen, ReleasesDuringDisabledInputAreNoClicks) {
    AddCamera(20).useTouch = false;
    Add("a", {}, {100, 100});
    Press({});
    UICamera::DisableInput();
    UICamera::DisableInput();
    Release({});
    UICamera::EnableInput();
    Frame();
    EXPECT_EQ(TakeLog(), "a.press");
    UICamera::EnableInput();
    UICamera::EnableInput();
    EXPECT_FALSE(UICamera::InputDisabled());
    Frame();
    EXPECT_EQ(TakeLog(), "a.release a.at");
    Press({});
    input.LoseFocus();
    Frame();
    const std::string heard = TakeLog();
    EXPECT_NE(heard.find("a.release"), heard.npos);
    EXPECT_EQ(heard.find("click"), heard.npos) << heard;
}

// The nearest node gets a touch, or the last one if several are equally near. Clipped parts can't
// be touched.
TEST_F(TouchScreen, FindsTheFrontmostNode) {
    struct Window : Component, IUITouchWindow {
        bool AcceptsTouch(Vector2 place) const override { return place.x < 0; }
    };
    UICamera &low = AddCamera(20, 1), &high = AddCamera(21, 2);
    Node& near = Add("near", {}, {100, 100}).Owner();
    near.position.z = -5;
    Node& window = Add("later", {}, {200, 200}).Owner();
    window.Add<Window>();
    Node& inner = Add("inner", {}, {400, 400}).Owner();
    inner.SetParent(window);
    Add("above", {0, 300}, {50, 50}, 1);
    const auto under = [](Vector2 place) {
        RayCastHit hit;
        return UICamera::Raycast(place + Vector2{500, 500}, hit) ? hit.object->name : "-";
    };
    EXPECT_EQ(under({0, 0}), "near");
    EXPECT_EQ(under({-80, 0}), "inner");
    EXPECT_EQ(under({80, 0}), "later");
    EXPECT_EQ(under({180, 0}), "-");
    EXPECT_EQ(under({0, 300}), "above");
    RayCastHit behind;
    const Ray ray = low.cachedCamera()->ScreenToRay({460, 500});
    EXPECT_TRUE(low.RaycastPastObject(ray, near, behind) && behind.object->name == "inner");
    EXPECT_FALSE(low.RaycastPastObject(ray, window, behind));
    high.BlockOtherCameras = true;
    EXPECT_EQ(under({0, 0}), "-");
    EXPECT_EQ(under({0, 300}), "above");
    near.Destroy();
    high.SetEnabled(false);
    EXPECT_EQ(under({0, 0}), "later");
}

namespace {
struct Receiver : Component {
    void Actions(ActionList& a) override {
        a("Take", [] {
            AddToLog(UIEvent::Current->sender->name + "=" + PayloadText(UIEvent::Current->payload));
        });
    }
};
}  // namespace

TEST_F(TouchScreen, ButtonsActByTapPressOrHold) {
    AddCamera(20).useTouch = false;
    Node& receiver = tree.CurrentScene().AddChild("Receiver");
    receiver.Add<Receiver>();
    auto& button = Add<UIButton>("b", {}, {100, 100});
    button.SetReceiver({receiver, "Take"});
    button.SetPayload(std::string("hello"));
    Tap({});
    EXPECT_EQ(TakeLog(), "b=hello");
    button.SetPayload(5);
    button.clickType = UIClickType::Press;
    Press({});
    EXPECT_EQ(TakeLog(), "b=5");
    Release({});
    EXPECT_EQ(TakeLog(), "");
    EXPECT_EQ(UIButton::LastActivatedMethod, "Take");

    button.clickType = UIClickType::Hold;
    Press({});
    Frame(40);
    EXPECT_EQ(TakeLog(), "b=5") << "an empty curve doesn't repeat";
    button.pressSpeedCurve = Curve::Linear(0, 5, 1, 5);
    frameClock.step = 0.125f;
    Frame(4);
    EXPECT_EQ(TakeLog(), "b=5 b=5");
    Point({300, 0});
    Frame(4);
    UICamera::DisableInput();
    Point({});
    Frame(4);
    EXPECT_EQ(TakeLog(), "") << "neither next to the button nor while input is disabled";
    UICamera::EnableInput();
    Release({});
    button.SetEnabled(false);
    Press({});
    Frame(4);
    EXPECT_EQ(TakeLog(), "");
}

// A template that embeds a button sets its action and its title.
TEST_F(WrittenScreen, ButtonsTakeTheValuesOfTheirInstantiator) {
    struct Loud : ILanguageFormatter {
        bool DoesApplyToLanguage(LanguageCode) const override { return true; }
        std::string ApplyFormatting(std::string_view text) const override {
            return std::string(text) + "!";
        }
    };
    const LocalizationSystem languages({LanguageCode::EN, [](auto) { return std::string(); }});
    languages.languageFormatterPicker->AddFormatter(std::make_shared<Loud>());
    RegisterOnce(
        {RegisterToolkitElementClasses, RegisterToolkitLabelClasses, RegisterToolkitInputClasses});
    for (const std::string dontLocalize : {"true", "false"}) {
        files["Button"] = R"({ world: true, UIElement: { size: "100 50" }, UIButton: {},
            ButtonWithTitle: { title: "Words", constantWobble: false },
            children: { Words: { UILabel: { text: "Press", dontLocalize: )" +
                          dontLocalize + " } } } }";
        Node& top = Show(R"({ world: true, UIElement: { size: "60 60" }, UIInstantiator: {
            prefab: "Button", references: { Receiver: "." },
            values: { Title: "Send", TextSize: 40, Disabled: true, Receiver: "Take",
                      PayloadAsInt: 3, ClickOnEscapeKey: true } } })");
        Frames(2);
        const auto& button = *top.FindBelow<ButtonWithTitle>();
        EXPECT_EQ(button.Title(), "Send!") << "translated once";
        EXPECT_EQ(button.TextSize(), 40);
        EXPECT_TRUE(button.ConstantWobble()) << "without a value, it gets the default";
        EXPECT_TRUE(button.Owner().Find<Ornament>());
        EXPECT_TRUE(button.Disabled());
        EXPECT_EQ(button.UIButton()->Receiver(), (MethodReference{top, "Take"}));
        EXPECT_EQ(PayloadText(button.UIButton()->Payload()), "3");
        EXPECT_TRUE(button.UIButton()->clickOnEscapeKey);
        top.Destroy();
        Frames(1);
    }
}

// A button may have opened something that covers it. Keys mustn't press it then, because the player
// can't see it.
TEST_F(TouchScreen, KeysRepeatTheLastButtonWhileItCanBeTouched) {
    AddCamera(20).useTouch = false;
    Add("a", {}, {100, 100});
    Tap({});
    const auto clicks = [&](Key key) {
        TakeLog();
        input.PressKey(key);
        Frame();
        input.PressKey(key, false);
        Frame();
        return TakeLog().contains("a.click");
    };
    EXPECT_TRUE(clicks(Key::Return) && clicks(Key::Space));
    Add("b", {}, {400, 400});
    EXPECT_FALSE(clicks(Key::Return) || clicks(Key::Space));
}

TEST_F(TouchScreen, LatestActionsAreKeptOnlyAfterInit) {
    ZenthraUIDebugData::DebugData.reset();
    ZenthraUIDebugData::LogAction("lost");
    EXPECT_FALSE(ZenthraUIDebugData::DebugData);
    ZenthraUIDebugData::Init(2);
    for (const char* const one : {"a", "b", "c"}) ZenthraUIDebugData::LogAction(one);
    const auto& actions = ZenthraUIDebugData::DebugData->Find("actions")->Items();
    ASSERT_EQ(actions.size(), 2u);
    EXPECT_EQ(actions[0].Find("action")->Text() + actions[1].Find("action")->Text(), "bc");
    ZenthraUIDebugData::DebugData.reset();
}
