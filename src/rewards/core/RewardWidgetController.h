/*
 * Declares the controller of one reward display and the factory that supplies it with its
 * services. The controller owns the data of a claim: the reward, rewards that were added later,
 * the targets and the flights prepared for them. Initialize has to come first, because the open
 * and claim flows throw without a widget, while HidePackage and ShowItems then do nothing.
 */
#pragma once
#include "IRewardIconFactory.h"
#include "IRewardWidgetController.h"
#include "RewardWidget.h"
#include "economy/visuals/ITransactionEffectRunner.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "rewards/effects/VisualReward.h"

#include <map>

struct IGameItemAmountGetter;
struct IRewardTransactionEffectDatabase;

class RewardWidgetController : public IRewardWidgetController {
public:
    // Holds references only, so all four services have to outlive the controller.
    struct Services {
        IRewardIconFactory& icons;
        ITransactionEffectRunnerFactory& runners;
        const IGameItemAmountGetter& held;
        const IRewardTransactionEffectDatabase& effects;
    };

    RewardWidgetController(const Services& services, std::shared_ptr<VisualReward> reward)
        : services_(services), reward_(std::move(reward)) {}

    void Initialize(Node& anchor,
                    std::vector<Ref<IRewardTransactionTarget>> transactionTargets) override;
    void HidePackage() override;
    void ShowItems() override;
    Routine RunOpenFlow(RewardStateWriter state) override;
    Routine RunOpen() override;
    void AddReward(std::shared_ptr<VisualReward> more, Node& anchor) override;
    Routine RunClaimFlow() override;
    void ShowCurrentAmounts() override;

private:
    // An icon that will fly away.
    struct FlyingIcon {
        // Points into the items of a VisualReward, which has to outlive this entry.
        const VisualRewardItem* item;
        Ref<Node> icon;
        float delay;
    };

    // Throws std::logic_error before Initialize has created the widget.
    RewardWidget& GetWidget() const;
    std::vector<IRewardTransactionTarget*> TargetsOf(const GameItemId& id) const;
    void ShowStartAmounts(const VisualReward& reward);
    std::vector<FlyingIcon> CreateIcons(const VisualReward& reward, Node& anchor);
    void CreateFlights(const std::vector<FlyingIcon>& icons);

    Services services_;
    std::shared_ptr<VisualReward> reward_;
    Ref<RewardWidget> widget_;
    std::vector<Ref<IRewardTransactionTarget>> transactionTargets_;
    // The state of one item's counter after the flights prepared so far. CreateFlights reads it
    // for the item's next icon and then moves it on.
    struct Counted {
        int amount;
        float nextDeparture;  // when the item's next icon may leave, in seconds
    };
    // An entry appears with the item's first flight. AddReward uses this to tell which counters it
    // must not set back.
    std::map<std::string, Counted> counters_;  // amounts that counters will show, by item
    std::vector<std::shared_ptr<VisualReward>> addedRewards_;  // rewards that fly along
    // Filled by CreateFlights and moved out by RunClaimFlow.
    TransactionEffectRunnerData transactionEffectRunnerData_;
};

class RewardWidgetControllerFactory : public IRewardWidgetControllerFactory {
public:
    RewardWidgetControllerFactory(IRewardIconFactory& icons,
                                  ITransactionEffectRunnerFactory& runners,
                                  const IGameItemAmountGetter& held)
        : icons_(icons), runners_(runners), ownedAmounts_(held) {}
    std::unique_ptr<IRewardWidgetController> CreateRewardWidgetController(
        std::shared_ptr<VisualReward> reward) override;

private:
    IRewardIconFactory& icons_;
    ITransactionEffectRunnerFactory& runners_;
    const IGameItemAmountGetter& ownedAmounts_;
};
