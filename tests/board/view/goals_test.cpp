// The view of goals: collected pieces fly to the panel, which counts them.
#include "GoalLooks.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/visible_list.h"

// Must come after the includes above, because its function Picture hides the class Picture.
#include "ShownBoard.h"
#include "board/matching/PlayMove.h"
#include "board/view/goals/VisualCollectGoalBarWidget.h"
#include "board/view/goals/VisualCollectGoalWidget.h"
#include "board/view/goals/VisualCollectGoalsSystem.h"
#include "board/view/power/PowerPieceArrival.h"
#include "engine/motion/particles.h"

struct ShownGoals : ShownBoard {
    ShownGoals() {
        AddGoalLooks(looks);
        looks["Panel"] =
            "{ place: { width: 500, height: 500 }, VisualCollectGoalWidget: { "
            "animatingPivot: \"Flying\", slotGrid: \"Slots\", slotTemplate: \"Slot\", "
            "timerLabel: \"Time\", withoutGoals: \"Present\" }, "
            "children: { Slots: {}, Time: { Text: {} }, Flying: {}, Present: {} } }";
        panel = templates.Copy("Panel", tree.AddScene("Canvas"))->Find<VisualCollectGoalWidget>();
    }

    void ShowWithPanel(std::string_view picture, int reds) {
        goals = {{.pieceId = "n", .pieceGoal = reds, .colors = MatchColors::Red}};
        Show(picture, "SortingGroup: {}, VisualCollectGoalsSystem: { delayPerClusterPiece: 0.2 }");
        IVisualGameboardFacade& visuals = *facade->Visuals();
        visuals.InjectCollectGoalPanel(*panel);
        std::vector<std::pair<IGoalData*, VisualGoalPiece*>> icons;
        for (IGoalData* const goal : facade->GetGoalsLeft())
            icons.emplace_back(goal, visuals.CreateVisualGoalPiece(goal->PieceId()));
        panel->SetupGoals(icons);
        Frames(5);
    }

    std::string Shown() {
        auto* const slot = panel->Owner().FindBelow<VisualGoalSlot>();
        if (slot->Owner().FindNode("Done")->Active()) return "done";
        return slot->Owner().FindNode("Amount")->Find<Text>()->Get();
    }

    VisualCollectGoalWidget* panel;
};

TEST_F(ShownGoals, CountInTheirOwnWays) {
    Show("RG\n", "VisualCollectGoalsSystem: {}");
    const struct {
        bool collectsItems, isSpecial;
        const char *afterOne, *afterAll, *afterOneMore;
    } cases[] = {
        {false, false, "2", "done", "1"},  // counts what has landed
        {false, true, "1", "done", "1"},   // shows the rules' number
        {true, false, "1", "0", "1"},
        {true, true, "1", "done", "1"},  // special rules have priority
    };
    for (const auto& [collectsItems, isSpecial, afterOne, afterAll, afterOneMore] : cases) {
        GivenGoal goal;
        goal.collectsItems = collectsItems;
        goal.isSpecial = isSpecial;
        panel->SetupGoals({{&goal, System<VisualCollectGoalsSystem>().CreateGoalPiece("n")}});
        EXPECT_EQ(Shown(), "3");
        const auto count = [&](int left, int collected) {
            goal.left = left;
            panel->UpdateGoalNumber("n", MatchColors::None, true, collected);
            return Shown();
        };
        EXPECT_EQ(count(1, 1), afterOne);
        EXPECT_EQ(count(0, 2), afterAll);
        EXPECT_EQ(count(1, -1), afterOneMore);
        panel->Owner().FindBelow<VisualGoalSlot>()->Owner().Destroy();
    }
}

TEST_F(ShownGoals, ClearingTheSlotsHidesTheNoGoalsNote) {
    panel->SetupGoals({});
    const Node& saysThatThereAreNone = *panel->Owner().FindNode("Present");
    EXPECT_TRUE(saysThatThereAreNone.Active());
    panel->ClearSlots();
    EXPECT_FALSE(saysThatThereAreNone.Active());
}

TEST_F(ShownGoals, GoalsForTheSamePieceFillInOrder) {
    Show("RG\n", "VisualCollectGoalsSystem: {}");
    GivenGoal first, second;
    auto& icons = System<VisualCollectGoalsSystem>();
    panel->SetupGoals(
        {{&first, icons.CreateGoalPiece("n")}, {&second, icons.CreateGoalPiece("n")}});
    const auto slots = panel->Owner().FindAllBelow<VisualGoalSlot>();
    std::string counting;
    for (first.left = 0; int landed : {1, 2, 1}) {
        panel->UpdateGoalNumber("n", MatchColors::None, true, landed);
        for (auto* const slot : slots) counting += slot->IsCounting() ? '+' : '-';
    }
    EXPECT_EQ(counting, "++-+-+");
    EXPECT_EQ(slots[1]->Owner().FindNode("Amount")->Find<Text>()->Get(), "2");
}

TEST_F(ShownGoals, CountPiecesWhenTheyHaveLanded) {
    ShowWithPanel("GRGB\nRBRG\n", 3);
    IVisualGameboardFacade& visuals = *facade->Visuals();
    PlayMove(Rules().Input(), {{1, 1}, {1, 0}}, MoveSource::Player);

    std::vector<std::string> seen{Shown()};
    float wayLeft = 1000;
    for (int frame = 0; frame < 100; ++frame) {
        Frames(1);
        if (frame == 10) panel->Owner().position.x += 300;  // the window is resized
        if (const auto* const icon =
                panel->Owner().FindNode("Flying")->FindBelow<VisualAnimatingGoalPiece>())
            wayLeft = Length(icon->Owner().WorldPosition() -
                             panel->Owner().FindBelow<VisualGoalSlot>()->GetPivotPosition());
        if (Shown() == seen.back()) continue;
        seen.push_back(Shown());
        EXPECT_EQ(visuals.AreGoalsAnimating(), seen.size() < 4);
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"3", "2", "1", "done"}));
    EXPECT_LT(wayLeft, 1);
}

TEST_F(ShownGoals, SparkleWherePiecesLandButNotTooOften) {
    Show("RG\n", "");
    looks["Stars"] =
        "{ VisualGoalParticlesExtension: { timeBetweenImpact: 0.3, particles: \".\" }, "
        "Particles: { playsByItself: false, length: 0.01, bursts: [{ count: 1 }], lifetime: 0.05 } "
        "}";
    Node& stars = *templates.Copy("Stars", tree.CurrentScene());
    const struct {
        int left;
        bool hasLanded;
        int framesLater;
        bool sparkles;
    } cases[] = {{9, true, 0, true},  {9, true, 8, false}, {8, false, 0, false},
                 {7, true, 0, false}, {6, true, 40, true}, {7, true, 40, false}};
    for (const auto& [left, hasLanded, framesLater, sparkles] : cases) {
        Frames(framesLater);
        stars.Find<VisualGoalParticlesExtension>()->OnGoalAmountUpdated(left, hasLanded);
        Frames(1);
        EXPECT_EQ(stars.Find<Particles>()->IsAlive(), sparkles) << left;
    }
}

// The view is only finished when the check mark is seen, long after the rules, and after the last
// icon has landed.
TEST_F(ShownGoals, EndWhenTheirCheckMarkIsSeen) {
    ShowWithPanel("GRGB\nRBRG\n", 3);
    PlayMove(Rules().Input(), {{1, 1}, {1, 0}}, MoveSource::Player);
    Frames(3);
    while (facade->Visuals()->IsAnythingPlaying()) Frames(1);
    EXPECT_EQ(Shown(), "done");
    EXPECT_EQ(panel->Owner().FindBelow<VisualGoalSlot>()->Owner().FindNode("Done")->scale.x, 1);
}

// The icons of merged pieces start to fly where the new piece is.
TEST_F(ShownGoals, IconsFlyBehindANewPowerPiece) {
    looks["GameBoard/Pieces/h"] = looks["GameBoard/Pieces/v"] =
        "{ world: true, VisualPiece: {}, VisualMergeSpawnBusyState: {}, Sprite: {} }";
    ShowWithPanel("GGRB\nRRBR\n", 9);
    Node& screen = tree.AddScene("Screen");
    for (Node* const one : {&shown->Owner(), &panel->Owner()}) one->SetParent(screen);
    Node& eye = screen.AddChild("Eye");
    eye.position = {0, 0, -100};
    const Camera& camera = eye.Add<Camera>();
    PlayMove(Rules().Input(), {{2, 1}, {2, 0}}, MoveSource::Player);

    std::string inFront;  // in each frame that shows both
    for (int frame = 0; frame < 100; ++frame) {
        Frames(1);
        VisibleList seen;
        seen.Collect(camera);
        std::string order;
        for (const VisibleList::Element* const one : seen.FromFrontToBack()) {
            const Node& node = one->component->Owner();
            if (node.FindAbove<VisualMergeSpawnBusyState>()) order += 'p';
            if (node.FindAbove<VisualAnimatingGoalPiece>() && !node.FindAbove<VisualGoalSlot>())
                order += 'i';
        }
        if (order.find('p') != order.npos && order.find('i') != order.npos) inFront += order[0];
    }
    EXPECT_EQ(inFront.substr(0, 30), std::string(30, 'p'));
    EXPECT_EQ(inFront.back(), 'i');
}
