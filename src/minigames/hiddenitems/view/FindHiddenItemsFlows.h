// A visit to the attic, and the small views around it.
#pragma once
#include "FindHiddenItemsAssets.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/flows/flow.h"
#include "rewards/core/PayReward.h"

class HiddenItemsPlay;
struct IInventoryService;
struct IRewardFlowFactory;
struct IRewardIconFactory;
struct IViewPresentation;

struct FindHiddenItemsFlowServices {
    FindHiddenItemsFeatureAssets& assets;
    IViewPresentation& viewPresentation;
    IRewardIconFactory& icons;
    IRewardFlowFactory& rewardFlowFactory;
    IInventoryService& inventory;
    const IFindHiddenItemsActivator& activator;
    const IFindHiddenItemsProgression& progression;
    const IFindHiddenItemsRewards& rewards;
    IHiddenItemsEvents& events;
    HiddenItemsPlay& play;
};

// Follows the events of the rules, so it also shows what commands do.
class FindHiddenItemsMainFlow : public IFlow {
public:
    explicit FindHiddenItemsMainFlow(const FindHiddenItemsFlowServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    bool ShowGameboard();  // false if there is no board to show
    TemplatePath HolderOf(int tierIndex) const;
    void Connect();
    Routine RunUntilClosed();
    bool IsSameRun() const;
    bool IsBusy() const;

    void OnHeapCleared(int x, int y);
    void OnChestOpened(int tierIndex, const PaidReward& paid);
    void OnClose();
    void DiscardBrooms();
    Routine UpdateForNewTier();
    Routine GiveAllUnclaimedRewards();
    Routine AskBeforeClosing();

    const FindHiddenItemsFlowServices& services_;
    Ref<FindHiddenItemsView> view_;
    std::string runId_;
    std::optional<std::deque<bool>> heaps_;  // as shown, to notice if a merge changes them
    bool running_ = true;
    std::vector<Connection> connections_;
    // These run next to the visit: views that the player has opened, and animations of whatever has
    // changed.
    FiberRunner dialogs_{FiberBucket::Manual}, changes_{FiberBucket::Manual};
};

class FindHiddenItemsEndedFlow : public IFlow {
public:
    explicit FindHiddenItemsEndedFlow(const FindHiddenItemsFlowServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    const FindHiddenItemsFlowServices& services_;
};
