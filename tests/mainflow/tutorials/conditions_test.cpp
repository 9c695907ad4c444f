#include "economy/items/InventoryManager.h"
#include "economy/items/OwnedItems.h"
#include "engine/canvas/button.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/next/ProgressionInMemory.h"
#include "level/rewards/ILevelRewardGetter.h"
#include "mainflow/MainView.h"
#include "mainflow/tutorials/TutorialConditions.h"
#include "minigames/frame/given_slots.h"
#include "minigames/frame/small_minigame.h"
#include "rewards/core/RewardPackage.h"
#include "story/episodes/model/GivenStory.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/tutorials/TutorialRegistries.h"

void RegisterMainFlowClasses();

namespace {
// The parts of the game that conditions look at.
struct World : GivenTasks,
               IAvailableLevelPlayingContext,
               ILevelRewardGetter,
               GivenSlots,
               ICustomizableButtonVisibilityRegistry,
               GivenEpisode {
    LevelPlayingContext GetContextForNextAvailableLevel() override { return next; }
    void UpdateContext() override {}
    std::shared_ptr<const RewardPackage> TryFindReward() const override { return present; }
    void Register(const ICustomizableButtonVisibilityHandler&) override {}
    bool IsVisible(const std::string& id, CustomizableType type) const override {
        return id.ends_with("Earrings") && type == CustomizableType::Salon;
    }

    LevelPlayingContext next{"Main", "Normal", "Normal"};
    std::shared_ptr<const RewardPackage> present;
};

struct TutorialConditionsTest : CanvasViewsTest, OwnedItems {
    // Returns the ids of the conditions that are true.
    std::string Holding(std::initializer_list<const char*> ids) {
        std::string holding;
        for (const char* const id : ids)
            if (registry.Find(id)->CanRun()) holding += std::string(id) + " ";
        return holding;
    }

    World world;
    ProgressionInMemory progression;
    InventoryManager all{inventory};
    IInventoryManager& manager = all;
    TutorialConditionRegistry registry;
    ViewTutorialConditionsSystem conditions{
        {registry, world, progression, world, world, manager, world, stack, world, world}};
};
}  // namespace

TEST_F(TutorialConditionsTest, TasksComeBeforeLevels) {
    const auto holding = [this] {
        return Holding({"FirstTask", "SecondTask", "FirstLevel", "SecondLevel", "ThirdLevel"});
    };
    EXPECT_EQ(holding(), "FirstLevel SecondLevel ThirdLevel ");
    manager.Add("star", 150, "test");
    EXPECT_EQ(holding(), "FirstTask SecondTask ");
    manager.Consume("star", 150, "test");
    world.automaticTask = true;
    EXPECT_EQ(holding(), "");
}

TEST_F(TutorialConditionsTest, LookAtTheNextLevel) {
    const auto holding = [this] { return Holding({"LevelDifficultyCondition", "LevelReward"}); };
    EXPECT_EQ(holding(), "");
    world.next = LevelPlayingContext("Main", "Normal", "Hard");
    EXPECT_EQ(holding(), "LevelDifficultyCondition ");
    world.next = LevelPlayingContext("VideoMatchLevel", "Normal", "Hard");
    world.present = std::make_shared<RewardPackage>();
    EXPECT_EQ(holding(), "LevelReward ");
    SmallMinigame minigame("Game");
    world.minigame = &minigame;
    EXPECT_EQ(holding(), "");
}

TEST_F(TutorialConditionsTest, BeforeLevelSixThePlayerGetsBoosters) {
    manager.Add("BoosterBomb", 5, "test");
    for (const int progress : {4, 6, 5}) {
        progression.SetProgress(progress);
        EXPECT_EQ(Holding({"PreGameBoosterLevelCondition"}).empty(), progress != 5);
        EXPECT_EQ(manager.GetAmount("BoosterRocket"), progress == 5 ? 3 : 0);
    }
    EXPECT_EQ(manager.GetAmount("BoosterBomb"), 5);
}

TEST_F(TutorialConditionsTest, EarringTutorialNeedsTheSalonButton) {
    RegisterMainFlowClasses();
    files["Main"] =
        "{ place: {}, Canvas: {}, Group: {}, MainView: { mainCanvas: \".\" },"
        "  children: { SafeArea: { children: { EpisodeFlowButtons: {"
        "    children: { Salon: { Button: {} } } } } } } }";
    MainView& main = *templates.Copy("Main", tree.CurrentScene())->Find<MainView>();
    framework.viewPresentation.ShowView(main);
    const auto holds = [this] { return !Holding({"EarringsCustomizableVisible"}).empty(); };
    EXPECT_FALSE(holds());
    world.episode = "Wrenna";
    EXPECT_TRUE(holds());
    main.Root().FindNode("SafeArea/EpisodeFlowButtons/Salon")->SetActive(false);
    EXPECT_FALSE(holds());
}
