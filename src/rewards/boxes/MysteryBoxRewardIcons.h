// Icons of boxes that are offered closed. A factory that recognises the prizes of a box can create
// its icon. Other boxes are shown by their picture.
#pragma once
#include "IGameItemLottery.h"
#include "rewards/core/IRewardIconFactory.h"

struct ICustomizationItemCollection;
struct IMysteryBoxEntriesGetter;

// Creates icons and names for boxes, by the prizes that they can hold.
struct IMysteryBoxItemRewardIconFactory {
    virtual ~IMysteryBoxItemRewardIconFactory() = default;
    virtual std::unique_ptr<Node> TryCreateIcon(
        const std::vector<GameItemLotteryEntry>& entries) = 0;  // or null
    virtual std::optional<std::string> TryGetItemName(
        const std::vector<GameItemLotteryEntry>& entries) const = 0;
};

// For boxes that may contain a customization item. The icon is the same for all items; the name is
// that of the first one in the box's lotteries.
class CustomizationMysteryBoxItemRewardIconFactory final : public IMysteryBoxItemRewardIconFactory {
public:
    explicit CustomizationMysteryBoxItemRewardIconFactory(
        const ICustomizationItemCollection& itemCollection)
        : itemCollection_(itemCollection) {}
    std::unique_ptr<Node> TryCreateIcon(const std::vector<GameItemLotteryEntry>& entries) override;
    std::optional<std::string> TryGetItemName(
        const std::vector<GameItemLotteryEntry>& entries) const override;

private:
    const ICustomizationItemCollection& itemCollection_;
};

class MysteryBoxRewardIconFactory final : public IRewardIconFactory {
public:
    explicit MysteryBoxRewardIconFactory(const IMysteryBoxEntriesGetter& entriesGetter)
        : entriesGetter_(entriesGetter) {}
    // The first factory that returns something wins.
    void Register(IMysteryBoxItemRewardIconFactory& factory) { factories_.push_back(&factory); }

    std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                        const GameItemAmount& gameItemAmount) override;
    std::optional<std::string> TryGetItemName(const GameItemAmount& gameItemAmount) const override;

private:
    const IMysteryBoxEntriesGetter& entriesGetter_;
    std::vector<IMysteryBoxItemRewardIconFactory*> factories_;
};

class MysteryBoxRewardIconsSystem {
public:
    MysteryBoxRewardIconsSystem(IRewardIconFactoryRegistry& icons,
                                const IMysteryBoxEntriesGetter& entriesGetter,
                                const ICustomizationItemCollection& itemCollection)
        : customizationItems_(itemCollection), boxes_(entriesGetter) {
        boxes_.Register(customizationItems_);
        icons.Register(boxes_);
    }

private:
    CustomizationMysteryBoxItemRewardIconFactory customizationItems_;
    MysteryBoxRewardIconFactory boxes_;
};
