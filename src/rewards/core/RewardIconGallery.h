// A sample page with the reward icons of all items that the game can give.
#pragma once
#include "IRewardIconFactory.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

struct IGameItemInfoProviderRegistry;

struct RewardIconGallery : ComponentLifecycleBroadcaster {
    void Members(MemberList& m) override;

    Ref<Node> icons;
    RewardIconContext context = RewardIconContext::Default;
    int amount = 1, seconds = 60;  // seconds is the amount of unlimited items
};

class RewardIconGalleryHandler : public ComponentLifecycleHandler<RewardIconGallery> {
public:
    RewardIconGalleryHandler(IGameItemInfoProviderRegistry& items, IRewardIconFactory& iconFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          items_(items),
          iconFactory_(iconFactory) {}

private:
    void InitializeComponent(RewardIconGallery& gallery) override;

    const IGameItemInfoProviderRegistry& items_;
    IRewardIconFactory& iconFactory_;
};
