// Shows icons for the contents of a package.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "rewards/core/IRewardIconFactory.h"

struct GameItemsPackage;

// The factory must be injected before a package with items is shown.
// GameItemRewardInstantiatorLifecycleHandler does that.
class GameItemRewardInstantiator : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void InjectDependencies(IRewardIconFactory& rewardIconFactory) {
        rewardIconFactory_ = &rewardIconFactory;
    }

    // Replaces the icons that were there before. Items without an icon are left out.
    void InstantiateRewards(const GameItemsPackage& gameItemsPackage);
    // A Ref becomes null when its icon is destroyed elsewhere, so check it before use. The next
    // InstantiateRewards() replaces the whole list.
    const std::vector<Ref<Node>>& InstantiatedRewards() const { return instantiatedRewards_; }

private:
    Ref<Node> layoutGroup_;
    RewardIconContext context_ = RewardIconContext::Default;
    // Not owned.
    IRewardIconFactory* rewardIconFactory_ = nullptr;
    std::vector<Ref<Node>> instantiatedRewards_;
};

// Gives its factory to each row that it has to initialize, with the timing set to Creation.
class GameItemRewardInstantiatorLifecycleHandler
    : ComponentLifecycleHandler<GameItemRewardInstantiator> {
public:
    explicit GameItemRewardInstantiatorLifecycleHandler(IRewardIconFactory& rewardIconFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          rewardIconFactory_(rewardIconFactory) {}

private:
    void InitializeComponent(GameItemRewardInstantiator& row) override {
        row.InjectDependencies(rewardIconFactory_);
    }
    // The rows keep its address, so it has to outlive them and not just this handler.
    IRewardIconFactory& rewardIconFactory_;
};
