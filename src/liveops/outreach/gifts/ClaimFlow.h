// Opens a present that the player got from a link: greets the player, looks up the contents, and
// grants them or says why not. The pop-up "EngagementRewards" opens one present on each return to
// the main screen.
#pragma once
#include "EngagementRewards.h"
#include "liveops/outreach/presents/PaidPresents.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/views/stack/GenericView.h"

class EventClasses;
struct IAnalytics;
struct IViewPresentation;

class EngagementRewardView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("CloseView", [this] { isReadyToClose_ = true; });
    }
    bool IsReadyToClose() const { return isReadyToClose_; }

private:
    bool isReadyToClose_ = false;
};

struct ClaimFlowServices {
    IEngagementRewards& engagementRewards;
    const PaidPresents& presents;
    IViewPresentation& viewPresentation;
    ISpinnerViewController& spinner;
    IAnalytics& analytics;
};

class ClaimFlow {
public:
    explicit ClaimFlow(const ClaimFlowServices& services) : services_(services) {}
    Routine Run(std::string identifier) const;

    // If the item's id looks like "Type.Item", that type wins. Returns nullopt if it has more than
    // one dot.
    static std::optional<GameItemAmount> ConvertToGameItemAmount(const GameItem& item);

private:
    Routine Claim(std::string identifier, EngagementReward reward) const;
    Routine GrantAndShow(std::string identifier, EngagementReward reward) const;
    Routine ShowView(std::string name) const;
    void LogOutcome(const std::string& identifier, const EngagementReward& reward,
                    const char* state) const;

    const ClaimFlowServices services_;
};

class EngagementRewardsPlacement : public IPlacementRunnableNoBreak {
public:
    explicit EngagementRewardsPlacement(const ClaimFlowServices& services) : services_(services) {}
    std::string ID() const override { return "EngagementRewards"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    const ClaimFlowServices services_;
};

class EngagementRewardsClientSystem {
public:
    EngagementRewardsClientSystem(IEngagementRewards& engagementRewards,
                                  const PaidPresents& presents, IViewPresentation& viewPresentation,
                                  ISharedViewControllersFactory& sharedViews, IAnalytics& analytics,
                                  IPlacementRunnableRegistry& placements);

private:
    const std::unique_ptr<ISpinnerViewController> spinner_;
    EngagementRewardsPlacement placement_;
};

void AddEngagementRewardsEvents(EventClasses& events);
