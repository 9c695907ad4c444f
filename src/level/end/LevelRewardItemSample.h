// For the sample page: shows a reward, and multiplies it again and again.
#pragma once
#include "LevelRewardItem.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

class LevelRewardItemSample : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;

    void Start(const IUnlimitedItemsService& unlimitedItems);

private:
    Routine Repeat(const IUnlimitedItemsService* unlimitedItems);

    Ref<LevelRewardItem> reward_;
    std::string item_;
    int amount_ = 0, multiplier_ = 1;
    bool useSpecialColor_ = false;
    Fiber fiber_;
};

class LevelRewardItemSampleHandler : public ComponentLifecycleHandler<LevelRewardItemSample> {
public:
    explicit LevelRewardItemSampleHandler(IUnlimitedItemsService& unlimitedItems)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          unlimitedItems_(unlimitedItems) {}

private:
    void InitializeComponent(LevelRewardItemSample& sample) override {
        sample.Start(unlimitedItems_);
    }

    const IUnlimitedItemsService& unlimitedItems_;
};
