// The reward for minigames between levels and in scenes.
#pragma once
#include "foundation/flows/flow.h"

struct IGameItemsDistributor;
struct IMinigame;
struct IRewardFlowFactory;
struct IVisualRewardFactory;
struct RewardPackage;
struct VisualReward;

using SharedRewardPackage = std::shared_ptr<const RewardPackage>;

struct IRewardResolver {
    virtual ~IRewardResolver() = default;
    virtual SharedRewardPackage GetReward(const IMinigame& minigame, int levelIndex) const = 0;
};

struct RewardResolver final : IRewardResolver {  // the same for all minigames
    SharedRewardPackage GetReward(const IMinigame& minigame, int levelIndex) const override;
};

struct MinigameRewardServices {
    IVisualRewardFactory& visualRewardFactory;
    IGameItemsDistributor& gameItemsDistributor;
    IRewardFlowFactory& rewardFlowFactory;
};

// The constructor grants the reward, and Run() shows it. So players have the reward even if they
// close the game in between.
class MinigameMainProgressionRewardFlow final : public IFlow {
public:
    MinigameMainProgressionRewardFlow(const MinigameRewardServices& services,
                                      SharedRewardPackage reward, std::string commonName);
    Routine Run() override;

private:
    const MinigameRewardServices& services_;
    const std::shared_ptr<VisualReward> shown_;  // counts up from what the player had before
};

struct IMinigameMainProgressionRewardFlowFactory {
    virtual ~IMinigameMainProgressionRewardFlowFactory() = default;
    // For commonName, see GameItemsDistributionPackage.
    virtual std::shared_ptr<IFlow> Create(SharedRewardPackage reward, std::string commonName) = 0;
};

class MinigameMainProgressionRewardFlowFactory final
    : public IMinigameMainProgressionRewardFlowFactory {
public:
    explicit MinigameMainProgressionRewardFlowFactory(const MinigameRewardServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> Create(SharedRewardPackage reward, std::string commonName) override {
        return std::make_shared<MinigameMainProgressionRewardFlow>(services_, std::move(reward),
                                                                   std::move(commonName));
    }

private:
    const MinigameRewardServices& services_;
};
