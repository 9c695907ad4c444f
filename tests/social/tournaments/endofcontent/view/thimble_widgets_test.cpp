#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "social/tournaments/endofcontent/view/LumoraEocRewardBox.h"
#include "ui/views/WrittenScreen.h"

void RegisterEndOfContentTournamentClasses();
void RegisterWidgets();

using namespace tournaments;

namespace {
struct ThimbleWidgets : WrittenScreen {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterEndOfContentTournamentClasses, RegisterWidgets});
    }
    void Touch(bool down) {
        frameClock.unscaledTime += 1;  // no double click
        input.PressButton(PointerButton::Left, down);
        input.NextFrame();
        Frames(1);
        input.NextFrame();
        Frames(4);
    }
};
}  // namespace

// The box must stay closed, no matter how long the finger stays down.
TEST_F(ThimbleWidgets, TheTouchThatClosesABoxDoesNotOpenItAgain) {
    Node& node = Show(R"({
        LumoraEocTournamentRewardBox: { defaultVisual: "Plain", rankVisuals: ["Gold"], rewardPanel: "Panel", rewardText: "Words" },
        children: {
            Plain: {}, Gold: {}, Words: { Text: {} },
            Panel: { SimpleTooltipWidget: { shown: "Inside", scaled: "Inside", content: "Inside", scaleIn: { keys: [{}, { time: 0.1, value: 1 }] }, scaleOut: { keys: [{ value: 1 }, { time: 0.1 }] } }, children: { Inside: {} } },
        } })");
    const auto& box = *node.Find<LumoraEocTournamentRewardBox>();
    box.Initialize(2, {}, "  ");
    EXPECT_TRUE(node.FindNode("Plain")->ActiveSelf())
        << "there's no special look for the second place";
    EXPECT_FALSE(node.FindNode("Gold")->ActiveSelf());
    EXPECT_FALSE(node.FindNode("Words")->ActiveSelf());
    for (const bool opens : {true, false, true}) {
        Touch(true);
        node.Call("InvokeClicked");
        Touch(false);
        EXPECT_EQ(box.IsShowingRewardPopup(), opens);
    }
}
