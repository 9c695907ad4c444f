#include "RegisterPanels.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "board/view/testing/InGameBoosterPanel.h"
#include "board/view/testing/PreGameBoosters.h"
#include "engine/canvas/button.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"

// Must come after the includes above, because its function Picture hides the class Picture.
#include "board/view/ShownBoard.h"

namespace {
// These boosters run until the test sets targetTapped.
struct Boosters final : IBoosterUtility {
    Routine TryPlaceAndRunBooster(std::string id, IBoosterResultHandler& handler) override {
        return Place(this, std::move(id), &handler);
    }
    static Routine Place(Boosters* self, std::string id, IBoosterResultHandler* handler) {
        self->started.emplace_back(std::move(id), frameClock.unscaledTime);
        while (!self->targetTapped) co_yield NextStep;
        handler->BoosterTriggered();
    }
    const IBoardBooster* TryGetBooster(std::string_view) const override { return nullptr; }
    std::vector<Coord> GetBoosterTargetCoords() const override { return {}; }
    bool IsBoardReadyForBoosters() const override { return true; }
    const std::vector<std::string>& AllBoosterTypes() const override { return ids; }
    const std::vector<std::string>& AllBoosterNames() const override { return names; }
    bool IsBoosterAllowed(std::string_view id) const override { return id != "saw"; }
    bool IsBoosterFree(std::string_view id) const override { return id == "hammer"; }
    void TriggerBoosterFlowStarted() override { ++flowsStarted; }

    std::vector<std::string> ids{"hammer", "saw"}, names{"Hammer", "Saw"};
    std::vector<std::pair<std::string, double>> started;
    int flowsStarted = 0;
    bool targetTapped = false;
};

struct LevelTestingPanels : ShownBoard {
    LevelTestingPanels() {
        RegisterPanels();
        goals = {{"n", 99}};
        looks["Button"] = "{ Image: {}, Button: {}, children: { Label: { Text: {} } } }";
        looks["Panels"] = R"({ Canvas: {}, children: {
            Boosters: { InGameBoosterPanel: { list: "List", pendingLabel: "Pending", buttonTemplate: "Button" },
                        children: { List: { Group: {} }, Pending: { Text: {} } } } } })";
        Show("????\n????\n????",
             "VisualBoardRevealSystem: {}, BoardHighlightSystem: { tileMesh: \"Marked\" },"
             "children: { Marked: { TileMesh: {} } }",
             "Sprite: {}");
        panels = templates.Copy("Panels", tree.CurrentScene());
    }

    bool IsShown(std::string_view path) { return panels->FindNodes(path).at(0)->Active(); }

    Node* panels = nullptr;
};
}  // namespace

TEST_F(LevelTestingPanels, OfferBoostersAndHideThemWhileOneWaitsForItsTarget) {
    Boosters boosters;
    auto& panel = *panels->FindBelow<InGameBoosterPanel>();
    panel.Initialize(nullptr);
    EXPECT_FALSE(IsShown("Boosters"));
    panel.Initialize(&boosters);
    const auto buttons = panels->FindAllBelow<Button>();
    ASSERT_EQ(buttons.size(), 2u);
    EXPECT_EQ(buttons[0]->Owner().FindBelow<Text>()->Get(), "FREE Hammer");
    EXPECT_EQ(buttons[1]->Owner().FindBelow<Text>()->Get(), "Saw");
    EXPECT_FALSE(buttons[1]->IsUsable());

    buttons[0]->Press();
    Frames(2);
    EXPECT_EQ(boosters.flowsStarted, 1);
    EXPECT_FALSE(panels->FindBelow<CanvasGroup>()->touch);
    EXPECT_EQ(panels->FindNodes("Pending").at(0)->Find<Text>()->Get(),
              "Tap to a piece to use Hammer");
    boosters.targetTapped = true;
    Frames(2);
    EXPECT_TRUE(panels->FindBelow<CanvasGroup>()->touch);
    EXPECT_FALSE(IsShown("Pending"));
}

TEST(PreGameBoostersConfig, ListsBoostersOfTheWinStreakFirst) {
    using enum PreGameBooster;
    PreGameBoostersConfig config{.winStreakLevel1 = {Magic},
                                 .winStreakLevel2 = {Bomb, Rocket},
                                 .winStrikeLevel = 2,
                                 .unlimitedMagic = true};
    EXPECT_EQ(config.GetBoosters(), std::vector<std::string>());
    config.isFeatureEnabled = true;
    EXPECT_EQ(config.GetBoosters(),
              (std::vector<std::string>{"BoosterBomb", "BoosterRocket", "BoosterMagic"}));
}

TEST_F(LevelTestingPanels, PlacePreGameBoostersOnceTheBoardIsThere) {
    Boosters boosters;
    auto& placer = panels->AddChild("PreGame").Add<PreGameBoosters>();
    placer.Initialize(*facade, &boosters,
                      {.isFeatureEnabled = true, .unlimitedRocket = true, .unlimitedBomb = true});
    Frames(100);
    EXPECT_TRUE(boosters.started.empty());  // the board hasn't been revealed yet

    Fiber reveal(System<VisualBoardRevealSystem>().Reveal({}));
    const double before = frameClock.unscaledTime;
    Frames(8);
    EXPECT_FALSE(facade->BoardInput().IsBoardInteractable());
    Frames(22);
    EXPECT_TRUE(facade->BoardInput().IsBoardInteractable());
    ASSERT_EQ(boosters.started.size(), 2u);
    EXPECT_EQ(boosters.started[0].first, "BoosterRocket");
    EXPECT_EQ(boosters.started[1].first, "BoosterBomb");
    EXPECT_LT(boosters.started[0].second, before + 0.1);
    EXPECT_NEAR(boosters.started[1].second - boosters.started[0].second, 0.2, 0.03);
}
