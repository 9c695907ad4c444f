// Shows the present for a choice in front of its view. The contents fly to the counters there.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/curve.h"
#include "story/customization/choosing/ICustomizationPrizeHandler.h"
#include "ui/views/stack/GenericView.h"

class ClipPlayer;
class CustomizationRewardGetter;
class GivenRewardsModel;
class RewardPackageWidget;
struct GameItemsPackage;
struct IGameItemsDistributor;
struct IRewardTransactionTarget;
struct IRewardWidgetController;
struct IRewardWidgetControllerFactory;
struct IViewStack;
struct IVisualRewardFactory;
struct VisualReward;

// Knows nothing of grants or of the order of events: it reports clicks and plays animations, and
// CustomizationPrizeRewardHandler decides what comes when.
class CustomizationRewardView final : public GenericView {
public:
    static constexpr auto path = "CustomizationRewards/CustomizationRewardsView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // Opens the present, and moves it to where its contents will appear.
    static Routine AnimateReward(Ref<CustomizationRewardView> view);
    // Returns at once, without waiting for the clip.
    void StartBackgroundFadeOut();

    // Raised by the actions "InvokeClicked" and "InvokeClaimClicked".
    Event<> RewardClicked, ClaimClicked;
    Ref<RewardPackageWidget> packageWidget;
    Ref<Node> rewardWidgetPivot, claimPivot;

private:
    // Static and given a Ref, so that the routine doesn't depend on `this` across its waits.
    static Routine MoveAnchor(Ref<CustomizationRewardView> view);

    Ref<ClipPlayer> rewardAnimation_, backgroundAnimation_;  // each plays its clip "Play"
    Curve movementCurve_;
    Ref<Node> targetFrame_, rewardAnchor_;
};

// Holds references only, so these objects must outlive the handler that keeps a copy of this
// struct.
struct CustomizationPrizeServices {
    IViewStack& viewStack;
    const CustomizationRewardGetter& rewardGetter;
    IRewardWidgetControllerFactory& rewardWidgetControllerFactory;
    IGameItemsDistributor& gameItemsDistributor;
    IVisualRewardFactory& visualRewardFactory;
    GivenRewardsModel& givenRewardsModel;
};

class CustomizationPrizeRewardHandler final : public ICustomizationPrizeHandler {
public:
    // Registers itself, so creating the handler is enough to make it known.
    CustomizationPrizeRewardHandler(const CustomizationPrizeServices& services,
                                    ICustomizationPrizeHandlerRegistry& registry)
        : services_(services) {
        registry.Register(*this);
    }
    Routine ShowPrize(CustomizationPrizeContext context) override;

private:
    // Expects the view to be on display with its package set. Runs from the first click to the end
    // of the claim.
    Routine OpenReward(Ref<CustomizationRewardView> view, CustomizationPrizeContext context,
                       GameItemsPackage package);
    // Doesn't check whether the present was given before: ShowPrize does that, and a second call
    // would distribute the items again.
    std::shared_ptr<VisualReward> Grant(const GameItemsPackage& package, const std::string& id);

    const CustomizationPrizeServices services_;
};
