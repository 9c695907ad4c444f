/*
 * Turns the first use of an item into a gift, in three steps that are driven by events.
 * ItemApplied notes the customizable and the item, SelectionAccepted draws and grants a reward if
 * the accepted customizable is the noted one, and CustomizableSelectedFlow shows it. Granting
 * doesn't wait for showing, so a gift that is never shown has still been handed out.
 */
#include "FirstUseGifts.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/items/IAppliedItemsModel.h"

std::optional<GameItemsPackage> CustomizationItemRewardGetter::TryGetReward() const {
    const auto config = configGetter_.Get();
    // Without rewards there is no valid index to draw.
    if (config->rewards.empty()) return {};
    // Relies on the upper bound being excluded: with three rewards, the index must be 0, 1 or 2.
    const int index = random_.Range(0, int(config->rewards.size()));
    const GameItemsPackage& package = config->rewards[std::size_t(index)].reward;
    return package.items.empty() ? std::nullopt : std::optional(package);
}

void CustomizationItemRewardFlow::Grant() {
    auto reward = rewardGetter_.TryGetReward();
    if (!reward) return;
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage = std::move(*reward);
    // Must be created before the grant. Otherwise it opens mystery boxes with other seeds, and
    // shows things that the player doesn't get.
    granted_ = services_.visualRewardFactory.CreateVisualReward(package);
    services_.distributor.Distribute(
        {package->gameItemsPackage, "CustomizationItemReward", commonName_});
}

// Call Grant first. If that found no gift, this ends at once without showing anything.
Routine CustomizationItemRewardFlow::Run() {
    if (granted_) co_yield ::Run(services_.rewardFlowFactory.CreateAutoOpenFlow(granted_));
}

// The handlers capture this, so the controller has to stay at the same address while they are
// connected.
CustomizationItemRewardsController::CustomizationItemRewardsController(
    const CustomizationItemRewardServices& services,
    const CustomizationItemRewardGetter& rewardGetter, IChooseCustomizationFlowEvents& events,
    IAppliedItemsModel& appliedItemsModel)
    : services_(services),
      rewardGetter_(rewardGetter),
      itemApplied_(appliedItemsModel.ItemApplied.Connect(
          [this](const std::string& customizableId, const std::string& itemId) {
              // Overwrites an earlier note: after a first use on a sofa and then on a lamp, only
              // the lamp can still bring a gift.
              lastAppliedCustomizableId_ = customizableId;
              lastAppliedItemId_ = itemId;
          })),
      selectionAccepted_(events.SelectionAccepted.Connect(
          [this](const SharedCustomizable& customizable) { GrantGift(customizable->Id()); })),
      customizableSelected_(events.CustomizableSelectedFlow.Register(
          [this](const SharedCustomizable&) { return ShowGift(); })) {}

void CustomizationItemRewardsController::GrantGift(const std::string& customizableId) {
    gift_ = nullptr;  // if the last choice was cut short, its gift was never shown
    // An empty optional equals no string, so this also returns if nothing was noted. If another
    // customizable was accepted, the note is kept for later.
    if (lastAppliedCustomizableId_ != customizableId) return;
    // Uses up the note, so that accepting the same customizable again grants nothing until another
    // first use.
    lastAppliedCustomizableId_.reset();
    gift_ = std::make_shared<CustomizationItemRewardFlow>(
        services_, rewardGetter_, Format("{0} on {1}", lastAppliedItemId_, customizableId));
    gift_->Grant();
}

Routine CustomizationItemRewardsController::ShowGift() {
    // Empties gift_ before showing, so the gift can't be shown twice. The local pointer keeps the
    // flow alive while it runs, even if GrantGift resets gift_ meanwhile.
    if (const auto gift = std::exchange(gift_, nullptr)) co_yield ::Run(gift);
}
