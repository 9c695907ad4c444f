// The sample page's: shows one reward, and multiplies it again and again.
#pragma once
#include "LevelRewardItem.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

class LevelRewardItemSample : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;

    void Start(const IIconCollection& icons, const IUnlimitedItemsService& unlimitedItems);

private:
    Routine Repeat(const IIconCollection* icons, const IUnlimitedItemsService* unlimitedItems);

    Ref<LevelRewardItem> reward_;
    std::string item_;
    int amount_ = 0, multiplier_ = 1;
    bool useSpecialColor_ = false;
    Fiber fiber_;
};

class LevelRewardItemSampleHandler : public ComponentLifecycleHandler<LevelRewardItemSample> {
public:
    LevelRewardItemSampleHandler(IIconCollection& icons, IUnlimitedItemsService& unlimitedItems)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          icons_(icons),
          unlimitedItems_(unlimitedItems) {}

private:
    void InitializeComponent(LevelRewardItemSample& sample) override {
        sample.Start(icons_, unlimitedItems_);
    }

    const IIconCollection& icons_;
    const IUnlimitedItemsService& unlimitedItems_;
};
