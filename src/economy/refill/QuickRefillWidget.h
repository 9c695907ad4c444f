// Shows the offer: an icon for each item, and a button with the price.
#pragma once
#include "IQuickRefill.h"
#include "QuickRefillConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"

class QuickRefill;
struct IGivableItems;
struct IProducts;

struct QuickRefillWidgetServices {
    IProducts& products;
    IConfigGetter<QuickRefillConfig>& config;
    const IGivableItems& givable;
    QuickRefill& quickRefill;
};

struct IInjectQuickRefill {
    virtual ~IInjectQuickRefill() = default;
    virtual void Inject(QuickRefillWidgetServices& services) = 0;
};

class QuickRefillWidget : public Component, public IQuickRefillWidget, public IInjectQuickRefill {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(QuickRefillWidgetServices& services) override { services_ = &services; }

    bool TryShow() override;
    void Hide() override;
    Node& RewardsContainer() const { return *rewardsContainer_; }

private:
    bool CanGive(const GameItemsPackage& rewards) const;
    void AddReward(const GameItemAmount& reward) const;

    Ref<Node> rewardsContainer_;
    Ref<Text> continueButtonLabel_;
    QuickRefillWidgetServices* services_ = nullptr;
    std::shared_ptr<const QuickRefillConfig> offer_;  // the one on screen
    std::shared_ptr<void> priceLock_;
};

// For items that have a different picture here. Add it to the same node as the RewardIcon.
class QuickRefillCustomRewardIcon : public Component {
public:
    void Members(MemberList& m) override { m("iconImage", iconImage_); }
    void SetPicture(const Picture& picture);

private:
    Ref<Image> iconImage_;  // replaces the item's usual picture
};

struct QuickRefillRewardItem {
    std::string ItemId;
    const Picture* Icon = nullptr;

    void Members(MemberList& m);
};

struct QuickRefillDatabase {
    static constexpr auto path = "QuickRefill/QuickRefillDatabase";
    std::vector<QuickRefillRewardItem> rewardItems;

    void Members(MemberList& m) { m("rewardItems", rewardItems); }
    const Picture* GetIcon(std::string_view itemId) const;  // or null
};
