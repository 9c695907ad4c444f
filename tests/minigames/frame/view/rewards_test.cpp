#include "boot/configuration/IConfigGetter.h"
#include "minigame_screens.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/MinigamesRegistry.h"
#include "minigames/frame/small_minigame.h"
#include "minigames/frame/view/MinigameRewards.h"
#include "rewards/core/RewardPackageWidget.h"

namespace {
struct MinigameRewardsTest : MinigameScreensTest,
                             IConfigGetter<MinigamesRewardsConfig>,
                             IMinigamesModel {
    static void SetUpTestSuite() {
        MinigameScreensTest::SetUpTestSuite();
        static bool registered = false;
        if (!std::exchange(registered, true))
            RegisterComponent<RewardPackageWidget>("RewardPackageWidget");
    }
    MinigameRewardsTest() {
        registry.RegisterMinigame(heap);
        registry.RegisterMinigame(pins);
        config->Rewards = {{"Heap", {{10, later}, {5, first}}}, {"Pins", {{1, first}}}};
    }
    std::shared_ptr<const MinigamesRewardsConfig> Get() const override { return config; }
    void SetProgress(const IMinigame& minigame, int value) override {
        progress = value;
        ProgressChanged.Raise(minigame);
    }
    int GetProgress(const IMinigame*) const override { return progress; }

    std::shared_ptr<RewardPackage> first = std::make_shared<RewardPackage>(),
                                   later = std::make_shared<RewardPackage>();
    std::shared_ptr<MinigamesRewardsConfig> config = std::make_shared<MinigamesRewardsConfig>();
    SmallMinigame heap{"Heap"}, pins{"Pins"};
    MinigamesRegistry registry;
    int progress = 0;
};
}  // namespace

TEST_F(MinigameRewardsTest, NextRewardBelongsToTheNearestLevelAhead) {
    const MinigameRewardsModel model(*this);
    const struct {
        const char* game;
        int level;
        const RewardPackage* next;
    } cases[] = {{"Heap", 0, first.get()}, {"Heap", 4, first.get()}, {"Heap", 5, later.get()},
                 {"Heap", 9, later.get()}, {"Heap", 10, nullptr},    {"Heap", -1, nullptr},
                 {"Nobody", 0, nullptr}};
    for (const auto& one : cases)
        EXPECT_EQ(model.TryGetNextReward(one.game, one.level).get(), one.next)
            << one.game << one.level;
    config = nullptr;
    EXPECT_FALSE(model.TryGetNextReward("Heap", 0));
}

TEST_F(MinigameRewardsTest, WidgetsFollowTheProgressOfTheirGame) {
    const MinigamesRewardSystem system(*this, *this, registry);
    std::vector<RewardPackageWidget*> shown;
    for (const std::string game : {"Heap", "Heap", "Pins", "Nobody"}) {
        files[game] = "{ MinigameRewardWidget: { minigameId: \"" + game +
                      "\", rewardWidget: \"Reward\" }, children: { Reward: { RewardPackageWidget: "
                      "{} } } }";
        Node& widget = *templates.Copy(game, tree.AddScene("Scene"));
        shown.push_back(widget.FindBelow<RewardPackageWidget>(Search::All));
    }
    const auto seen = [&] {
        std::string all;
        for (const RewardPackageWidget* const widget : shown)
            all += !widget->Owner().Active() ? '-' : widget->Package() == first ? '1' : '2';
        return all;
    };
    EXPECT_EQ(seen(), "111-");
    SetProgress(heap, 7);
    EXPECT_EQ(seen(), "221-") << "the other game's progress hasn't changed";
    SetProgress(pins, 1);
    EXPECT_EQ(seen(), "22--");
}
