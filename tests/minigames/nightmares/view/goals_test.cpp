#include "board/view/GoalLooks.h"
#include "engine/canvas/groups.h"
#include "minigames/nightmares/view/NightmareCollectGoalWidget.h"
#include "ui/views/WrittenScreen.h"

void RegisterNightmareViewClasses();
void RegisterVisualGoals();

namespace {
struct Icon : VisualGoalPiece {
    void Initialize(MatchColors) override {}
};

struct GoalsOfDreams : WrittenScreen {
    GoalsOfDreams() {
        RegisterOnce({RegisterNightmareViewClasses, RegisterVisualGoals});
        files["Slot"] = goalSlotLook;
    }

    std::pair<IGoalData*, VisualGoalPiece*> WithIcon(GivenGoal& goal) {
        Node& icon = screen.AddChild("Icon");
        icon.AddRectangle();
        return {&goal, &icon.Add<Icon>()};
    }
};
}  // namespace

TEST_F(GoalsOfDreams, AreCountedTogetherAndFillTheBar) {
    auto& panel = *Show(R"({
        NightmareCollectGoalWidget: { animatingPivot: "Slots", slotGrid: "Slots", slotTemplate: "Slot", timerLabel: "Count",
                                      collectedText: "Count", progressBar: "Bar", direction: "Rightwards",
                                      progressAnimationSpeed: { keys: [{ value: 0.1 }] } },
        children: { Slots: {}, Count: { Text: {} }, Bar: { place: { width: 100, height: 10 }, Clip: {} } } })")
                       .Find<NightmareCollectGoalWidget>();
    GivenGoal plain, pincushions, boxes;
    pincushions.id = "pincushion";
    pincushions.left = 7;
    pincushions.isSpecial = true;
    boxes.id = "dc";
    boxes.left = 0;
    boxes.collectsItems = true;
    panel.SetupGoals({WithIcon(plain), WithIcon(pincushions), WithIcon(boxes)});
    const auto shown = [&] {
        Frames(3);
        return panel.Owner().FindNode("Count")->Find<Text>()->Get() + " hides " +
               std::to_string(int(panel.Owner().FindNode("Bar")->Find<Clip>()->margins.right));
    };
    EXPECT_EQ(shown(), "0/10 hides 100");
    panel.UpdateGoalNumber("n", MatchColors::None, true, 1);
    EXPECT_EQ(shown(), "1/10 hides 90");
    pincushions.left = 3;  // one hit took several pins
    panel.UpdateGoalNumber("pincushion", MatchColors::None, true, 1);
    EXPECT_EQ(shown(), "5/10 hides 50");
    pincushions.left = 2;  // without a flying piece
    pincushions.GoalStateChanged.Raise();
    EXPECT_EQ(shown(), "6/10 hides 40");
    panel.UpdateGoalNumber("dc", MatchColors::None, true, 1);
    EXPECT_EQ(shown(), "6/10 hides 40") << "collecting as many as possible doesn't count";
}
