// Shows the player's next reward in a minigame, from "MinigamesRewards" in the configuration.
// Nothing here grants it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "rewards/core/RewardPackage.h"

#include <memory>

class RewardPackageWidget;
struct IMinigame;
struct IMinigamesModel;
struct IMinigamesRegistry;
template <class T> struct IConfigGetter;

struct MinigameLevelReward {
    int LevelNumber = 1;
    std::shared_ptr<RewardPackage> Reward;

    int LevelIndex() const { return LevelNumber - 1; }
    void Members(MemberList& m);
};

struct MinigameRewards {
    std::string GameId;
    std::vector<MinigameLevelReward> Rewards;  // in any order
    void Members(MemberList& m);
};

struct MinigamesRewardsConfig {
    std::vector<MinigameRewards> Rewards;
    void Members(MemberList& m);
};

struct IMinigameRewardsModel {
    virtual ~IMinigameRewardsModel() = default;
    // The reward of this level or of the first later one that has any, otherwise null.
    virtual std::shared_ptr<const RewardPackage> TryGetNextReward(const std::string& minigameId,
                                                                  int levelIndex) const = 0;
};

class MinigameRewardsModel final : public IMinigameRewardsModel {
public:
    explicit MinigameRewardsModel(const IConfigGetter<MinigamesRewardsConfig>& config)
        : config_(config) {}
    std::shared_ptr<const RewardPackage> TryGetNextReward(const std::string& minigameId,
                                                          int levelIndex) const override;

private:
    const IConfigGetter<MinigamesRewardsConfig>& config_;
};

class MinigameRewardWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    const std::string& MinigameId() const { return minigameId_; }
    void UpdateUI(std::shared_ptr<const RewardPackage> reward);
    void HideReward();

private:
    std::string minigameId_;
    Ref<RewardPackageWidget> rewardWidget_;
};

class MinigameRewardWidgetController final : ComponentLifecycleHandler<MinigameRewardWidget> {
public:
    MinigameRewardWidgetController(IMinigamesModel& minigames, const IMinigamesRegistry& registry,
                                   const IMinigameRewardsModel& rewards);

private:
    void InitializeComponent(MinigameRewardWidget& widget) override;
    void TeardownComponent(MinigameRewardWidget& widget) override { std::erase(widgets_, &widget); }
    void UpdateWidget(MinigameRewardWidget& widget) const;

    const IMinigamesModel& minigames_;
    const IMinigamesRegistry& registry_;
    const IMinigameRewardsModel& rewards_;
    std::vector<MinigameRewardWidget*> widgets_;
    const Connection progressed_;
};

struct MinigamesRewardSystem {
    MinigamesRewardSystem(const IConfigGetter<MinigamesRewardsConfig>& config,
                          IMinigamesModel& minigames, const IMinigamesRegistry& registry)
        : model(config), controller(minigames, registry, model) {}
    MinigameRewardsModel model;
    MinigameRewardWidgetController controller;
};
