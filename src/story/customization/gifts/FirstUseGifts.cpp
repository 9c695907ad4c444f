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
    if (config->rewards.empty()) return {};
    const int index = random_.Range(0, int(config->rewards.size()));
    const GameItemsPackage& package = config->rewards[std::size_t(index)].reward;
    return package.items.empty() ? std::nullopt : std::optional(package);
}

Routine CustomizationItemRewardFlow::Run() {
    auto reward = rewardGetter_.TryGetReward();
    if (!reward) co_return;
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage = std::move(*reward);
    // Must be created before the grant. Otherwise it opens mystery boxes with other seeds, and
    // shows things that the player doesn't get.
    const auto shown = services_.visualRewardFactory.CreateVisualReward(package);
    services_.distributor.Distribute(
        {package->gameItemsPackage, "CustomizationItemReward", commonName_});
    co_yield ::Run(services_.rewardFlowFactory.CreateAutoOpenFlow(shown));
}

CustomizationItemRewardsController::CustomizationItemRewardsController(
    const CustomizationItemRewardServices& services,
    const CustomizationItemRewardGetter& rewardGetter, IChooseCustomizationFlowEvents& events,
    IAppliedItemsModel& appliedItemsModel)
    : services_(services),
      rewardGetter_(rewardGetter),
      itemApplied_(appliedItemsModel.ItemApplied.Connect(
          [this](const std::string& customizableId, const std::string& itemId) {
              lastAppliedCustomizableId_ = customizableId;
              lastAppliedItemId_ = itemId;
          })),
      customizableSelected_(
          events.CustomizableSelectedFlow.Register([this](const SharedCustomizable& customizable) {
              return CustomizableSelected(customizable);
          })) {}

Routine CustomizationItemRewardsController::CustomizableSelected(SharedCustomizable customizable) {
    if (lastAppliedCustomizableId_ != customizable->Id()) co_return;
    lastAppliedCustomizableId_.reset();
    co_yield ::Run(std::make_shared<CustomizationItemRewardFlow>(
        services_, rewardGetter_, Format("{0} on {1}", lastAppliedItemId_, customizable->Id())));
}
