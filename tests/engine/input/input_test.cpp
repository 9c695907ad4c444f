#include "engine/input/input.h"

#include "engine/input/text_entry.h"

#include <gtest/gtest.h>

TEST(Input, APressAndItsReleaseWithinOneFrameAreBothSeen) {
    Input hands;
    hands.MovePointer({30, 40});
    hands.PressButton(PointerButton::Left);
    hands.PressButton(PointerButton::Left, false);
    EXPECT_FALSE(hands[PointerButton::Left].wentDown)
        << "input is only visible from the next frame on";

    hands.NextFrame();
    EXPECT_EQ(hands.pointer, (Vector2{30, 40}));
    EXPECT_TRUE(hands[PointerButton::Left].wentDown && hands[PointerButton::Left].wentUp);
    EXPECT_FALSE(hands[PointerButton::Left].held);

    hands.NextFrame();
    EXPECT_FALSE(hands[PointerButton::Left].wentDown || hands[PointerButton::Left].wentUp);
}

TEST(Input, TheFirstFingerIsAlsoThePointer) {
    Input hands;
    hands.MoveFinger(7, TouchPhase::Began, {10, 10});
    hands.MoveFinger(8, TouchPhase::Began, {90, 90});
    hands.NextFrame();
    ASSERT_EQ(hands.touches.size(), 2u);
    EXPECT_EQ(hands.touches[0].phase, TouchPhase::Began);
    EXPECT_EQ(hands.pointer, (Vector2{10, 10}));
    EXPECT_TRUE(hands[PointerButton::Left].wentDown);

    hands.MoveFinger(7, TouchPhase::Ended, {20, 10});
    hands.MoveFinger(8, TouchPhase::Moved, {80, 90});
    hands.NextFrame();
    EXPECT_TRUE(hands[PointerButton::Left].wentUp);
    EXPECT_EQ(hands.pointer, (Vector2{20, 10})) << "the second finger never becomes the pointer";
    hands.NextFrame();
    ASSERT_EQ(hands.touches.size(), 1u);
    EXPECT_EQ(hands.touches[0].phase, TouchPhase::Resting);
}

TEST(Input, TapWithinOneFrameStillBeginsAndEnds) {
    Input hands;
    std::string phases;
    for (int tap = 0; tap < 2; ++tap) {
        hands.MoveFinger(1, TouchPhase::Began, {});
        hands.MoveFinger(1, TouchPhase::Ended, {});
    }
    for (int frame = 0; frame < 6; ++frame) {
        hands.NextFrame();
        for (const Touch& touch : hands.touches)
            phases += touch.phase == TouchPhase::Began ? "began " : "ended ";
    }
    EXPECT_EQ(phases, "began ended began ended ");
    EXPECT_FALSE(hands.IsAnythingHeld());
}

// On a slow machine, several of these events may arrive in one frame.
TEST(Input, PressMoveAndReleaseKeepTheirPositions) {
    using Hand = std::function<void(Input&, TouchPhase, float)>;
    const Hand finger = [](Input& hands, TouchPhase phase, float x) {
        hands.MoveFinger(1, phase, {x, 0});
    };
    const Hand mouse = [](Input& hands, TouchPhase phase, float x) {
        hands.MovePointer({x, 0});
        if (phase != TouchPhase::Moved)
            hands.PressButton(PointerButton::Left, phase == TouchPhase::Began);
    };
    using enum TouchPhase;
    const struct {
        std::vector<std::vector<std::pair<TouchPhase, float>>> frames;
        std::string seen;
    } cases[] = {
        {{{{Began, 10}, {Moved, 20}, {Moved, 50}, {Ended, 50}}}, "down10 held50 up50 "},
        {{{{Began, 10}, {Moved, 20}}, {{Moved, 50}, {Ended, 50}}}, "down10 held50 up50 "},
        {{{{Began, 10}}, {{Moved, 50}, {Ended, 50}}}, "down10 held50 up50 "},
        {{{{Began, 10}}, {{Moved, 12}, {Ended, 12}}}, "down10 up12 "},
        {{{{Began, 10}}, {{Ended, 10}, {Began, 50}}}, "down10 up10 down50 held50 "},
    };
    for (const Hand& hand : {mouse, finger})
        for (const auto& [frames, expected] : cases) {
            Input hands;
            std::string seen;
            for (std::size_t frame = 0; frame < 4; ++frame) {
                if (frame < frames.size())
                    for (const auto& [phase, x] : frames[frame]) hand(hands, phase, x);
                hands.NextFrame();
                const Press& press = hands[PointerButton::Left];
                if (!press.held && !press.wentUp) continue;
                seen += press.wentDown ? "down" : press.wentUp ? "up" : "held";
                seen += std::to_string(int(hands.pointer.x)) + " ";
            }
            EXPECT_EQ(seen, expected);
        }
}

// The first press may open something in front, which the second one must then hit.
TEST(Input, DoubleClickWithinOneFrameIsSpreadOverTwo) {
    Input hands;
    hands.PressButton(PointerButton::Left);
    hands.NextFrame();
    hands.PressButton(PointerButton::Left, false);
    hands.PressButton(PointerButton::Left);
    hands.PressButton(PointerButton::Left, false);
    for (const bool isSecond : {false, true}) {
        hands.NextFrame();
        const Press& press = hands[PointerButton::Left];
        EXPECT_TRUE(press.wentUp && !press.held);
        EXPECT_EQ(press.wentDown, isSecond);
        EXPECT_EQ(press.again, isSecond);
    }
}

TEST(Input, WithoutManyFingersOnlyTheFirstOneCounts) {
    Input hands;
    hands.isMultiTouch = false;
    hands.MoveFinger(1, TouchPhase::Began, {});
    hands.MoveFinger(2, TouchPhase::Began, {});
    hands.NextFrame();
    EXPECT_EQ(hands.touches.size(), 1u);
}

TEST(Input, NothingStaysPressedWhenTheFocusIsLost) {
    Input hands;
    hands.PressKey(Key::W);
    hands.MoveFinger(1, TouchPhase::Began, {});
    hands.NextFrame();
    EXPECT_TRUE(hands.IsAnythingPressed() && hands.IsAnythingHeld());
    hands.LoseFocus();
    hands.NextFrame();
    EXPECT_TRUE(hands[Key::W].wentUp && hands[PointerButton::Left].wentUp);
    EXPECT_EQ(hands.touches.at(0).phase, TouchPhase::Lost);
    hands.NextFrame();
    EXPECT_FALSE(hands.IsAnythingHeld());
}

// ---------------------------------------------------------------- text entry
namespace {
void PressKeys(std::initializer_list<Key> keys) {
    for (const Key key : keys) {
        input.PressKey(key);
        input.PressKey(key, false);
    }
    input.NextFrame();
}

void Type(std::string text) {
    input.Type(std::move(text));
    input.NextFrame();
}
}  // namespace

TEST(TextEntry, EditsWholeLettersUpToItsLimit) {
    TextEntry entry({.text = "Añb", .limit = 5});
    PressKeys({Key::Left, Key::Backspace});
    EXPECT_EQ(entry.Text(), "Ab");
    Type("é\n猫猫猫");
    EXPECT_EQ(entry.Text(), "Aé猫猫b") << "one line, five letters";
    PressKeys({Key::Home, Key::Delete, Key::Right});
    Type("x");
    EXPECT_EQ(entry.Text(), "éx猫猫b");
    EXPECT_TRUE(input.typed.empty() && !input.IsAnythingPressed()) << "the entry takes everything";
}

TEST(TextEntry, ReplacesWhatIsSelected) {
    TextEntry entry({.text = "Wrenna"});
    const auto after = [&](const std::function<void()>& deed) {
        input.SelectAll();
        deed();
        input.NextFrame();
        return entry.Text();
    };
    EXPECT_EQ(after([] { PressKeys({Key::Right}), input.Type("!"); }), "Wrenna!");
    EXPECT_EQ(input.SelectedText(), "");
    EXPECT_EQ(after([] { input.Type(""); }), "Wrenna!") << "the clipboard contains no text";
    EXPECT_EQ(input.SelectedText(), "Wrenna!");
    EXPECT_EQ(after([] { input.Type("Zoë"); }), "Zoë");
    EXPECT_EQ(after([] { PressKeys({Key::Backspace}); }), "");
    EXPECT_EQ(after([] { input.Type("Ada"); }), "Ada");
    input.Compose("猫");
    EXPECT_EQ(after([&] { input.Type("犬"); }), "Ada犬")
        << "nothing can be selected during composition";
}

TEST(TextEntry, ReportsHowItEnded) {
    TextEntry first({.text = "first"});
    TextEntry lines({.isMultiline = true});
    EXPECT_EQ(first.Is(), TextEntry::State::LostFocus);
    PressKeys({Key::Return});
    EXPECT_EQ(lines.Text(), "\n");
    PressKeys({Key::Escape});
    EXPECT_EQ(lines.Is(), TextEntry::State::Cancelled);

    TextEntry name({});
    PressKeys({Key::Return});
    EXPECT_EQ(name.Is(), TextEntry::State::Done);
    PressKeys({Key::Escape});
    EXPECT_TRUE(input[Key::Escape].wentDown) << "after it is closed, the game gets the keys again";
}

TEST(TextEntry, ReturnEndsTheEntryAndShiftReturnAddsALine) {
    input = {};
    const TextEntry box({.text = "a", .isMultiline = true, .submitsOnReturn = true});
    const auto press = [](Key key, bool down) {
        input.PressKey(key, down);
        input.NextFrame();
    };
    press(Key::Shift, true);
    press(Key::Return, true);
    press(Key::Return, false);
    press(Key::Shift, false);
    EXPECT_EQ(box.Text(), "a\n");
    EXPECT_EQ(box.Is(), TextEntry::State::Visible);
    press(Key::Return, true);
    EXPECT_EQ(box.Is(), TextEntry::State::Done);
    input = {};
}
