// A sample page of all items that the game can give, as icons of rewards.
#pragma once
#include "IRewardIconFactory.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

struct IGameItemInfoProviderRegistry;

struct RewardIconGallery : ComponentLifecycleBroadcaster {
    void Members(MemberList& m) override;

    Ref<Node> icons;
    RewardIconContext context = RewardIconContext::Default;
    int amount = 1, seconds = 60;  // of each plain item, and of each that is unlimited for a while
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
