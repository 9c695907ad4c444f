// A small gift for putting an item on a person or thing for the first time.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"
#include "foundation/flows/flow.h"
#include "foundation/random/random.h"
#include "story/customization/core/SharedCustomizable.h"

#include <optional>

struct IAppliedItemsModel;
struct IChooseCustomizationFlowEvents;
struct IGameItemsDistributor;
struct IRewardFlowFactory;
struct IVisualRewardFactory;
struct VisualReward;

struct CustomizationTasksRewards {
    GameItemsPackage reward;
    void Members(MemberList& m) { m("reward", reward); }
};

// The "CustomizationItemRewards" section of the configuration.
struct CustomizationItemRewardsConfig {
    std::vector<CustomizationTasksRewards> rewards;
    void Members(MemberList& m) {
        m("rewards", rewards, "Rewards for customization items, ie accessories and decorations");
    }
};

// Picks a random gift; all are equally likely. If it picks an empty one, there is no gift.
class CustomizationItemRewardGetter {
public:
    CustomizationItemRewardGetter(const IConfigGetter<CustomizationItemRewardsConfig>& configGetter,
                                  IRandom& random)
        : configGetter_(configGetter), random_(random) {}
    std::optional<GameItemsPackage> TryGetReward() const;

private:
    const IConfigGetter<CustomizationItemRewardsConfig>& configGetter_;
    IRandom& random_;
};

struct CustomizationItemRewardServices {
    IVisualRewardFactory& visualRewardFactory;
    IGameItemsDistributor& distributor;
    IRewardFlowFactory& rewardFlowFactory;
};

class CustomizationItemRewardFlow final : public IFlow {
public:
    CustomizationItemRewardFlow(const CustomizationItemRewardServices& services,
                                const CustomizationItemRewardGetter& rewardGetter,
                                std::string commonName)
        : services_(services), rewardGetter_(rewardGetter), commonName_(std::move(commonName)) {}
    void Grant();
    Routine Run() override;  // shows what was granted

private:
    const CustomizationItemRewardServices& services_;
    const CustomizationItemRewardGetter& rewardGetter_;
    const std::string commonName_;
    std::shared_ptr<VisualReward> granted_;  // null if there is no gift
};

// Remembers the last item that was put on something for the first time. Grants the gift when the
// player accepts a choice that began with the customizable that has this item, so each choice has
// at most one gift. The gift is shown once the view has closed.
class CustomizationItemRewardsController {
public:
    CustomizationItemRewardsController(const CustomizationItemRewardServices& services,
                                       const CustomizationItemRewardGetter& rewardGetter,
                                       IChooseCustomizationFlowEvents& events,
                                       IAppliedItemsModel& appliedItemsModel);

private:
    void GrantGift(const std::string& customizableId);
    Routine ShowGift();

    const CustomizationItemRewardServices& services_;
    const CustomizationItemRewardGetter& rewardGetter_;
    std::optional<std::string> lastAppliedCustomizableId_;  // its gift is still due
    std::string lastAppliedItemId_;
    std::shared_ptr<CustomizationItemRewardFlow> gift_;  // granted, but not shown yet
    const Connection itemApplied_, selectionAccepted_, customizableSelected_;
};

class CustomizationItemRewardsSystem {
public:
    CustomizationItemRewardsSystem(
        const CustomizationItemRewardServices& services,
        const IConfigGetter<CustomizationItemRewardsConfig>& configGetter,
        IChooseCustomizationFlowEvents& events, IAppliedItemsModel& appliedItemsModel)
        : rewardGetter_(configGetter, random_),
          controller_(services, rewardGetter_, events, appliedItemsModel) {}

private:
    VellumRandom random_;
    const CustomizationItemRewardGetter rewardGetter_;
    const CustomizationItemRewardsController controller_;
};
