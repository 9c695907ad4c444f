// Boxes among rewards, where they are offered closed: whoever knows a prize in them may make their
// icon. The others get the picture of the box.
#pragma once
#include "IGameItemLottery.h"
#include "rewards/core/IRewardIconFactory.h"

struct ICustomizationItemCollection;
struct IMysteryBoxEntriesGetter;

// By what a box can hold.
struct IMysteryBoxItemRewardIconFactory {
    virtual ~IMysteryBoxItemRewardIconFactory() = default;
    virtual std::unique_ptr<Node> TryCreateIcon(
        const std::vector<GameItemLotteryEntry>& entries) = 0;  // or null
    virtual std::optional<std::string> TryGetItemName(
        const std::vector<GameItemLotteryEntry>& entries) const = 0;
};

// Something to wear, of which nobody knows yet what it will be.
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
    // The first with an answer wins.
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
