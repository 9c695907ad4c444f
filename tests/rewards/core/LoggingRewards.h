#pragma once
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/call_log.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

struct LoggingFlow : IFlow {
    explicit LoggingFlow(std::string word) : word(std::move(word)) {}
    Routine Run() override {
        AddToLog(word);
        co_return;
    }
    const std::string word;
};

// Logs "display" when a reward is displayed. Tests override the flows that they need.
struct LoggingRewardDisplays : IVisualRewardFactory, IRewardFlowFactory {
    using Reward = std::shared_ptr<VisualReward>;
    using Flow = std::shared_ptr<IFlow>;
    Reward CreateVisualReward(std::shared_ptr<const RewardPackage> package) override {
        AddToLog("display");
        return std::make_shared<VisualReward>(std::move(package));
    }
    Flow CreateFlow(Reward) override { return {}; }
    Flow CreateAutoOpenFlow(Reward) override { return {}; }
    Flow CreateAutoOpenClaimFlow(Reward) override { return {}; }
    Flow CreateFloatAwayFlow(Reward, Ref<Node>) override { return {}; }
};

// Also logs what is given, such as "level-rush:1Rocket".
struct LoggingRewards : LoggingRewardDisplays, IGameItemsDistributor {
    static std::string Text(const GameItemsPackage& package) {
        std::string text;
        for (const GameItemAmount& item : package.items)
            text += Format("{0}{1}", item.amount, item.id.item);
        return text;
    }
    void Distribute(const GameItemsDistributionPackage& given) override {
        AddToLog(given.descriptionOfOrigin + ":" + Text(given.package));
    }
};
