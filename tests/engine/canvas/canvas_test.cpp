#include "engine/canvas/canvas.h"

#include "engine/canvas/button.h"
#include "engine/canvas/drop_down.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/canvas/input_field.h"
#include "engine/canvas/pointer_dispatcher.h"
#include "engine/canvas/register.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/slider.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/register.h"
#include "engine/node/templates.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
// Templates by name, instead of files.
std::map<std::string, std::string> files;

struct CanvasTest : testing::Test {
    static void SetUpTestSuite() {
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterCanvas();
        RegisterLayoutGroups();
        ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    }

    CanvasTest() {
        screenSize = {540, 960};
        input = {};
        frameClock.step = frameClock.unscaledStep = 0.02f;
        frameClock.unscaledTime = 0;
        Camera& camera = tree.CurrentScene().AddChild("Camera").Add<Camera>();
        screen.AddRectangle();
        screen.Add<Canvas>().SetCamera(camera);
    }

    Node& Show(std::string text) {
        files["Screen"] = std::move(text);
        return *templates.Copy("Screen", screen);
    }

    void Frame() {
        input.NextFrame();
        pointer.Update(input);
        tree.Update();
        tree.EndOfFrame();
        tree.DeleteDestroyed();
    }

    Vector2 MiddleOf(Node& node) {
        const Vector3 place = screen.Find<Canvas>()->GetCamera()->WorldToScreen(
            Vector3(node.GetRectangle().WorldArea().Middle()));
        return Vector2(place);
    }

    void Press(Node& node) {
        input.MovePointer(MiddleOf(node));
        input.PressButton(PointerButton::Left);
        input.PressButton(PointerButton::Left, false);
        Frame();
    }

    void Hold(Node& node) {
        input.MovePointer(MiddleOf(node));
        input.PressButton(PointerButton::Left);
        Frame();
    }

    void Drag(Node& node, Vector2 way, int framesAtRest = 0) {
        const Vector2 from = MiddleOf(node);
        Hold(node);
        for (int i = 1; i <= 4; ++i) {
            input.MovePointer(from + way * float(i) / 4);
            Frame();
        }
        for (int i = 0; i < framesAtRest; ++i) Frame();
        input.PressButton(PointerButton::Left, false);
        Frame();
    }

    NodeTree tree;
    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        if (files.contains(path)) return files[path];
        return std::unexpected("no such file");
    }};
    Node& screen = tree.CurrentScene().AddChild("Screen");
    PointerDispatcher pointer;
};
}  // namespace

TEST_F(CanvasTest, CoversItsReferenceSizeOnEveryScreen) {
    const struct {
        Vector2 pixels, canvas;
    } cases[] = {
        {{540, 960}, {1080, 1920}}, {{1536, 2048}, {1440, 1920}}, {{1080, 2400}, {1080, 2400}}};
    for (const auto& c : cases) {
        screenSize = c.pixels;
        Frame();
        EXPECT_LT(Length(screen.GetRectangle().Size() - c.canvas), 0.01f) << c.pixels.x;
    }
}

TEST_F(CanvasTest, ClicksGoToTheForemostElementThatIsShownThere) {
    Node& top = Show(R"({ children: {
        Below: { Image: {}, Button: {} },
        Port: { place: { top: 0, height: 400 }, Clip: {}, children: {
            Hidden: { place: { top: 600, height: 100 }, Image: {}, Button: {} },
            Shown: { place: { top: 100, height: 100 }, Image: {}, Button: {}, children: { Label: { Image: { touch: false } } } },
        } },
        Off: { place: { bottom: 0, height: 200 }, Group: { touch: false }, children: { Late: { Image: {}, Button: {} } } },
    } })");
    std::string clicked;
    std::vector<Connection> kept;
    for (Button* const button : top.FindAllBelow<Button>())
        kept.push_back(
            button->Clicked.Connect([&clicked, button] { clicked += button->Owner().name + " "; }));
    Press(*top.FindNode("Port/Shown"));
    Press(*top.FindNode("Port/Hidden"));
    Press(*top.FindNode("Off/Late"));
    EXPECT_EQ(clicked, "Shown Below Below ");
}

TEST_F(CanvasTest, AllComponentsOfANodeGetPointerEvents) {
    Node& top = Show("{ Image: {}, Button: {}, PointerTrigger: [{}, {}, { enabled: false }] }");
    int clicks = 0;
    std::vector<Connection> kept;
    kept.push_back(top.Find<Button>()->Clicked.Connect([&] { ++clicks; }));
    for (PointerTrigger* const trigger : top.FindAllBelow<PointerTrigger>())
        kept.push_back(trigger->Triggered.Connect([&](const PointerEvent&) { ++clicks; }));
    Press(top);
    EXPECT_EQ(clicks, 3);
}

TEST_F(CanvasTest, GroupsCanIgnoreSomebodyWhoKeepsTapping) {
    Node& top = Show(R"({ children: {
        Costly: { Group: { ignoresTapping: true }, children: { Buy: { Image: {}, Button: {} } } },
        Other: { place: { top: 0, height: 100 }, Image: {} },
        Near: { place: { x: 80, width: 20, height: 20 }, Image: {} },
    } })");
    Node& buy = *top.FindNode("Costly/Buy");
    int clicks = 0;
    const Connection kept = buy.Find<Button>()->Clicked.Connect([&] { ++clicks; });
    const auto tap = [&](Node& node, double secondsLater) {
        frameClock.unscaledTime += secondsLater;
        Press(node);
        return std::exchange(clicks, 0);
    };
    EXPECT_EQ(tap(buy, 1), 1);
    for (const int expected : {0, 0, 1, 0, 0, 1, 0}) EXPECT_EQ(tap(buy, 0.5), expected);
    EXPECT_EQ(tap(buy, 1), 1) << "after a pause";
    tap(*top.FindNode("Other"), 0.1);
    EXPECT_EQ(tap(buy, 0.1), 1) << "the finger has moved";
    tap(*top.FindNode("Near"), 0.1);
    EXPECT_EQ(tap(buy, 0.5), 1) << "neighbouring buttons aren't the same place";
}

TEST_F(CanvasTest, ElementsAreTouchedOnTheLayerOfTheirCanvas) {
    Camera& camera = *screen.Find<Canvas>()->GetCamera();
    camera.layers = 1 << 5;
    screen.SetLayerRecursively(5);
    Node& late = screen.AddChild("Late");
    late.Add<Image>();
    EXPECT_EQ(pointer.FindTouched({100, 100}), &late);
    screen.layer = 0;
    EXPECT_EQ(pointer.FindTouched({100, 100}), nullptr);
}

TEST_F(CanvasTest, PressedButtonsSinkAndDraggingCancelsTheirClick) {
    Node& top = Show(
        R"({ children: { List: { place: { height: 400 }, Image: {}, ScrollView: { content: "Rows" }, children: {
        Rows: { place: { top: 0, height: "fit" }, Column: {}, children: {
            One: { place: { height: 300 }, Image: {}, Button: { sink: 8 }, children: { Label: {} } },
            Two: { place: { height: 300 }, Image: {} } } } } } } })");
    Node& one = *top.FindNode("List/Rows/One");
    int clicks = 0;
    const Connection kept = one.Find<Button>()->Clicked.Connect([&] { ++clicks; });
    Hold(one);
    EXPECT_EQ(one.FindNode("Label")->position.y, -8);
    input.PressButton(PointerButton::Left, false);
    Frame();
    EXPECT_EQ(one.FindNode("Label")->position.y, 0);
    EXPECT_EQ(clicks, 1);

    ScrollView& list = *top.FindBelow<ScrollView>();
    Drag(one, {20, 0});
    EXPECT_EQ(clicks, 2) << "the list doesn't move that way";
    Drag(one, {40, 0});
    EXPECT_EQ(clicks, 2) << "the pointer has moved too far for a click";
    EXPECT_EQ(list.ScrollPosition().y, 1);
    Drag(one, {0, 50});
    EXPECT_EQ(clicks, 2);
    EXPECT_NEAR(list.ScrollPosition().y, 0.375f,
                0.01f);  // 50 pixels are 100 of the 200 hidden units, and the list glides on
    for (int i = 0; i < 100; ++i) Frame();
    EXPECT_EQ(list.ScrollPosition().y, 0);
    list.Show(one);
    EXPECT_EQ(list.ScrollPosition().y, 1);
}

TEST_F(CanvasTest, LosingTheFocusDoesNotClickOrDrop) {
    Node& top = Show("{ Image: {}, PointerTrigger: {} }");
    PointerTrigger& trigger = *top.Find<PointerTrigger>();
    using enum PointerAction;
    trigger.handledActions = Down | Up | Click | DragBegin | Drag | DragEnd | Drop;
    std::vector<PointerAction> heard;
    const Connection kept = trigger.Triggered.Connect(
        [&](const PointerEvent& event) { heard.push_back(event.action); });
    for (const bool dragged : {false, true}) {
        heard.clear();
        Hold(top);
        if (dragged) input.MovePointer({0, 0});
        Frame();
        input.LoseFocus();
        Frame();
        EXPECT_EQ(heard, dragged ? std::vector({Down, DragBegin, Drag, Up, DragEnd})
                                 : std::vector({Down, Up}));
    }
}

// ---------------------------------------------------------------- lists
TEST_F(CanvasTest, AListBeginsWhereItsContentIsWritten) {
    const struct {
        const char *name, *place;
        float begins, dragged;  // after dragging the list up by 100 units
    } cases[] = {{"Head", "top: 0, height: 3000", 1, 0.95f},
                 {"Pivot", "top: 0, height: 3000, pivot: [0.5, 0]", 1, 0.95f},
                 {"Middle", "height: 3000", 0.5f, 0.45f},
                 {"End", "bottom: 0, height: 3000", 0, 0},
                 {"Fits", "bottom: 0, height: 300", 1, 1}};
    std::string lists;
    for (const auto& c : cases)
        lists +=
            Format(R"({0}: { place: { grow: 1 }, Image: {}, ScrollView: { content: "{0}/Rows" },
                        children: { Rows: { place: { {1} } } } },)",
                   c.name, c.place);
    Node& top = Show("{ place: { height: 1000 }, Row: {}, children: {" + lists + "} }");
    Frame();
    for (const auto& c : cases) {
        Node& list = *top.FindNode(c.name);
        const ScrollView& view = *list.Find<ScrollView>();
        EXPECT_FLOAT_EQ(view.ScrollPosition().y, c.begins) << c.name;
        Drag(list, {0, 50}, 50);
        for (int i = 0; i < 50; ++i) Frame();  // springs back if it was pulled past its end
        EXPECT_NEAR(view.ScrollPosition().y, c.dragged, 1e-4f) << c.name;
    }
    top.FindNode("Middle/Rows")->GetRectangle().SetSize({100, 1100});
    Frame();
    EXPECT_EQ(top.FindNode("Middle")->Find<ScrollView>()->ScrollPosition().y, 0)
        << "no gap at its end";
}

TEST_F(CanvasTest, AFingerPullsAListALittlePastItsEnds) {
    Node& top =
        Show(R"({ place: { height: 400 }, Image: {}, ScrollView: { content: "Rows" }, children: {
        Rows: { place: { top: 0, height: 1400 } } } })");
    ScrollView& list = *top.Find<ScrollView>();
    Hold(top);
    const Vector2 start = input.pointer;
    float place = 1;
    for (const float pixels : {-20, -40, -400}) {
        input.MovePointer(start + Vector2{0, pixels});
        Frame();
        EXPECT_GT(list.ScrollPosition().y, place);
        place = list.ScrollPosition().y;
    }
    EXPECT_LE(place, 1.16f) << "it follows less and less";
    input.MovePointer(start);
    Frame();
    EXPECT_LT(list.ScrollPosition().y, 1) << "inside its ends, it follows as usual";
    input.MovePointer(start - Vector2{0, 500});
    Frame();
    input.PressButton(PointerButton::Left, false);
    for (int i = 0; i < 50; ++i) Frame();
    EXPECT_EQ(list.ScrollPosition().y, 1);

    list.SetScrollPosition({0, -0.1f});
    EXPECT_NEAR(list.ScrollPosition().y, -0.1f, 1e-4f);
    for (int i = 0; i < 50; ++i) Frame();
    EXPECT_EQ(list.ScrollPosition().y, 0);
}

TEST_F(CanvasTest, AListStopsUnderAFinger) {
    Node& top =
        Show(R"({ place: { height: 400 }, Image: {}, ScrollView: { content: "Rows" }, children: {
        Rows: { place: { top: 0, height: 9000 }, children: { Row: { Image: {}, Button: {} } } } } })");
    const ScrollView& list = *top.Find<ScrollView>();
    const auto goesOn = [&] {
        const float before = list.ScrollPosition().y;
        for (int i = 0; i < 5; ++i) Frame();
        return list.ScrollPosition().y != before;
    };
    Drag(top, {0, 100}, 50);
    EXPECT_FALSE(goesOn()) << "the finger has rested";
    Drag(top, {0, 100}, 1);
    EXPECT_TRUE(goesOn());
    Hold(top);
    EXPECT_FALSE(goesOn());
}

TEST_F(CanvasTest, DragsGoToTheListThatScrollsThatWay) {
    Node& top =
        Show(R"({ place: { height: 400 }, Image: {}, ScrollView: { content: "Rows" }, children: {
        Rows: { place: { top: 0, height: 800 }, children: {
            Row: { Image: {}, ScrollView: { content: "Line", across: true, down: false }, children: {
                Line: { place: { left: 0, width: 3000 } } } } } } } })");
    const ScrollView &list = *top.Find<ScrollView>(),
                     &row = *top.FindNode("Rows/Row")->Find<ScrollView>();
    Drag(top, {10, 50}, 50);
    EXPECT_EQ(row.ScrollPosition().x, 0);
    EXPECT_NEAR(list.ScrollPosition().y, 0.75f, 1e-4f);
    Drag(top, {-50, 10}, 50);
    EXPECT_GT(row.ScrollPosition().x, 0);
    EXPECT_NEAR(list.ScrollPosition().y, 0.75f, 1e-4f);
    input.TurnWheel({0, -1});
    Frame();
    EXPECT_LT(list.ScrollPosition().y, 0.75f);
}

TEST_F(CanvasTest, WheelScrollsHorizontalLists) {
    Node& row = Show(R"({ Image: {}, ScrollView: { content: "Line", across: true, down: false },
        children: { Line: { place: { left: 0, width: 3000 } } } })");
    input.MovePointer({10, 10});
    input.TurnWheel({0, -1});
    Frame();
    EXPECT_GT(row.Find<ScrollView>()->ScrollPosition().x, 0);
}

// ---------------------------------------------------------------- other elements
TEST_F(CanvasTest, SwitchesSlidersAndBarsShowTheirValues) {
    Node& top = Show(R"({ children: {
        Switch: { place: { width: 100, height: 100 }, Image: {}, Toggle: { shownOn: "On", shownOff: "Off" }, children: { On: {}, Off: {} } },
        Slider: { place: { top: 0, width: 400, height: 80 }, Image: {}, Slider: { high: 10, whole: true, bar: "Bar" }, children: {
            Bar: { Bar: { fill: "Fill" }, children: { Fill: { place: { left: 10, right: 10 } } } } } },
    } })");
    Toggle& toggle = *top.FindBelow<Toggle>();
    EXPECT_FALSE(top.FindNode("Switch/On")->Active());
    for (int click = 0; click < 2; ++click) Press(toggle.Owner());  // a double click counts once
    EXPECT_TRUE(toggle.Get() && top.FindNode("Switch/On")->Active() &&
                !top.FindNode("Switch/Off")->Active());

    Slider& slider = *top.FindBelow<Slider>();
    float told = 0;
    const Connection kept = slider.Changed.Connect([&](float value) { told = value; });
    Press(slider.Owner());
    EXPECT_EQ(told, 5);
    Frame();
    EXPECT_NEAR(top.FindNode("Slider/Bar/Fill")->GetRectangle().Size().x, 190, 0.1);
    slider.Set(0.4f);
    EXPECT_EQ(told, 0);
}

TEST_F(CanvasTest, DropDownOpensAListToChooseFrom) {
    files["Row"] = "{ place: { height: 50 }, Image: {}, Text: {} }";
    Node& top = Show(R"({ children: { Menu: { place: { top: 0, width: 400, height: 100 }, Image: {},
        DropDown: { options: ["Quay", "Hill", "Mill"], text: "Menu/Name", list: "Menu/List", row: "Row" },
        children: { Name: { Text: {} }, List: { active: false, place: { top: 100, height: 300 }, Column: {} } } } } })");
    DropDown& menu = *top.FindBelow<DropDown>();
    Node& list = *top.FindNode("Menu/List");
    std::string told;
    const Connection kept =
        menu.Changed.Connect([&](int option) { told += std::to_string(option) + " "; });
    const auto choose = [&](std::size_t option) {
        for (int click = 0; click < 2; ++click) Press(menu.Owner());
        Frame();
        ASSERT_EQ(list.Children().size(), 3u);
        Press(*list.Children()[option]);
        EXPECT_FALSE(list.Active());
    };
    Frame();
    for (const std::size_t option : {1, 1, 2}) choose(option);
    EXPECT_EQ(told, "1 2 ") << "choosing the same option again isn't a change";
    EXPECT_EQ(top.FindNode("Menu/Name")->Find<Text>()->Get(), "Mill");
    Press(menu.Owner());
    menu.SetOptions({"Pier"});
    EXPECT_FALSE(list.Active());
    EXPECT_EQ(top.FindNode("Menu/Name")->Find<Text>()->Get(), "Pier");
}

TEST_F(CanvasTest, ReturnKeepsTypedTextAndEscapeDiscardsIt) {
    Node& top = Show(R"({ children: { Name: { place: { width: 400, height: 100 }, Image: {},
        InputField: { text: "Typed", hint: "Hint", limit: 5 }, children: { Typed: { Text: {} }, Hint: { Text: { text: "Name" } } } } } })");
    InputField& field = *top.FindBelow<InputField>();
    Frame();
    EXPECT_TRUE(top.FindNode("Name/Hint")->Active());
    Press(field.Owner());
    input.Type("Matilda");
    Frame();
    Frame();
    EXPECT_EQ(field.Get(), "Matil");
    EXPECT_FALSE(top.FindNode("Name/Hint")->Active());
    input.PressKey(Key::Return);
    Frame();
    Frame();
    EXPECT_FALSE(field.IsTyping());
    EXPECT_EQ(top.FindNode("Name/Typed")->Find<Text>()->Get(), "Matil");

    Press(field.Owner());
    input.PressKey(Key::Backspace);
    Frame();
    input.PressKey(Key::Escape);
    Frame();
    Frame();
    EXPECT_EQ(field.Get(), "Matil");
}

TEST_F(CanvasTest, TouchingAButtonEndsTypingAndStillClicks) {
    Node& top = Show(R"({ children: {
        Name: { place: { top: 0, height: 100 }, Image: {}, InputField: { text: "Typed" }, children: { Typed: { Text: {} } } },
        Play: { place: { bottom: 0, height: 100 }, Image: {}, Button: {} } } })");
    const InputField& field = *top.FindBelow<InputField>();
    int clicks = 0;
    const Connection kept = top.FindBelow<Button>()->Clicked.Connect([&] { ++clicks; });
    for (int i = 0; i < 2; ++i) Press(*top.FindNode("Name"));
    input.Type("a\tb\n<b>");
    Frame();
    EXPECT_TRUE(field.IsTyping());
    Press(*top.FindNode("Play"));
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(field.IsTyping());
    EXPECT_EQ(field.Get(), "ab<b>");
    EXPECT_EQ(top.FindBelow<Text>()->GetLaidOutText()->LetterCount(), 6)
        << "a typed mark is plain text";
}

TEST_F(CanvasTest, TheCaretOfALongLineStaysInSight) {
    Node& top =
        Show(R"({ place: { width: 400, height: 100 }, Image: {}, InputField: { text: "Typed" },
        children: { Typed: { place: { left: 20, width: "fit" }, Text: { wrap: false } } } })");
    const Node& line = *top.FindNode("Typed");
    const auto edges = [&] {  // left and right edge of the text, from the left side of the field
        Frame();
        Frame();
        const float left = line.position.x + line.GetRectangle().AreaInParent().x;
        return std::pair(left, left + line.GetRectangle().Size().x);
    };
    Press(top);
    input.Type(std::string(60, 'o'));
    EXPECT_NEAR(edges().second, 380, 1);
    input.PressKey(Key::Home);
    EXPECT_NEAR(edges().first, 20, 1);
    input.PressKey(Key::End);
    EXPECT_NEAR(edges().second, 380, 1);
    input.PressKey(Key::Return);
    EXPECT_EQ(edges().first, 20) << "after typing, the beginning is shown";
}

TEST_F(CanvasTest, TheLineThatIsTypedInABoxStaysInSight) {
    Node& top = Show(
        R"({ place: { width: 400, height: 200 }, Image: {}, InputField: { text: "Typed", severalLines: true },
        children: { Typed: { place: { left: 20, right: 20, top: 20, height: "fit" }, Text: { down: "start" } } } })");
    const Node& lines = *top.FindNode("Typed");
    const auto edges = [&] {  // lower and upper edge of the text, from the lower side of the box
        Frame();
        Frame();
        const float low = lines.position.y + lines.GetRectangle().AreaInParent().y;
        return std::pair(low, low + lines.GetRectangle().Size().y);
    };
    Press(top);
    input.Type(std::string(60, '\n'));
    EXPECT_GE(edges().first, 20);
    EXPECT_LT(edges().first, 100);
    input.PressKey(Key::Home);
    for (int i = 0; i < 60; ++i) input.PressKey(Key::Left);
    EXPECT_NEAR(edges().second, 180, 1);
}

TEST_F(CanvasTest, TextsGiveTheirRowsTheirSizesAndShrinkWhereTheyMay) {
    Node& top = Show(R"({ Row: { align: "start" }, children: {
        Short: { place: { height: 100 }, Text: { text: "Take all", wrap: false } },
        Long: { place: { height: 100 }, Text: { text: "A sentence that is far too long for one row of this screen", wrap: false, smallest: 10 } } } })");
    Text& longText = *top.FindNode("Long")->Find<Text>();
    EXPECT_NEAR(top.FindNode("Short")->GetRectangle().Size().x,
                typesetter.Set("Take all", longText.Style())->Size().x, 0.1);
    EXPECT_LE(top.FindNode("Long")->GetRectangle().WorldArea().High().x,
              screen.GetRectangle().WorldArea().High().x + 1);
    EXPECT_LT(longText.GetLaidOutText()->FontSize(), 40);
}

TEST_F(CanvasTest, KeysGoToTheLastPressedElement) {
    struct Listener : Component, INavigationHandler {
        void OnMove(MoveDirection direction) override { heard += "LURD"[int(direction)]; }
        void OnSubmit() override { heard += '!'; }
        std::string heard;
    };
    Node& top = Show("{ Image: {} }");
    Listener& listener = top.Add<Listener>();
    Navigation keys;
    Input hands;
    const auto always = [](const Node&) { return true; };
    const auto hold = [&](Key key, double seconds) {
        hands.PressKey(key);
        for (const double end = frameClock.unscaledTime + seconds; frameClock.unscaledTime < end;
             frameClock.unscaledTime += 0.02) {
            hands.NextFrame();
            keys.Update(hands, always);
        }
        hands.PressKey(key, false);
        hands.NextFrame();
        keys.Update(hands, always);
        return std::exchange(listener.heard, {});
    };
    EXPECT_EQ(hold(Key::Return, 0.1), "");
    keys.SelectFrom(&top);
    EXPECT_EQ(hold(Key::Return, 0.1), "!");
    EXPECT_EQ(hold(Key::Right, 0.4), "R");
    EXPECT_EQ(hold(Key::W, 0.8), "UUUU");  // at once, after half a second, then ten times a second
}

TEST_F(CanvasTest, KeysOnlyReachTouchableElements) {
    Node& top = Show(R"({ Group: {}, children: {
        Play: { place: { width: 400, height: 100 }, Image: {}, Button: {} },
        Name: { place: { top: 0, height: 100 }, Image: {}, InputField: {} },
        Veil: { active: false, Image: {} } } })");
    int clicks = 0;
    const Connection kept = top.FindBelow<Button>()->Clicked.Connect([&] { ++clicks; });
    const auto pressReturn = [&] {
        clicks = 0;
        input.PressKey(Key::Return);
        Frame();
        input.PressKey(Key::Return, false);
        Frame();
        return clicks;
    };
    Press(*top.FindNode("Play"));
    EXPECT_EQ(pressReturn(), 1);
    top.FindNode("Veil")->SetActive(true);
    EXPECT_EQ(pressReturn(), 0);
    top.FindNode("Veil")->SetActive(false);
    top.Find<CanvasGroup>()->touch = false;
    EXPECT_EQ(pressReturn(), 0);
    top.Find<CanvasGroup>()->touch = true;
    EXPECT_EQ(pressReturn(), 1);

    Press(*top.FindNode("Name"));
    Frame();
    EXPECT_TRUE(top.FindBelow<InputField>()->IsTyping());
    top.Find<CanvasGroup>()->touch = false;
    Frame();
    EXPECT_FALSE(top.FindBelow<InputField>()->IsTyping());
}
