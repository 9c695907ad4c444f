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

// What is shown follows the events of the rules, whoever sweeps.
class FindHiddenItemsMainFlow : public IFlow {
public:
    explicit FindHiddenItemsMainFlow(const FindHiddenItemsFlowServices& services) : s_(services) {}
    Routine Run() override;

private:
    bool ShowGameboard();  // false: nothing is left to find
    TemplatePath HolderOf(int tierIndex) const;
    void Connect();
    Routine Stay();
    bool IsSameRun() const;
    bool IsBusy() const;

    void OnHeapCleared(int x, int y);
    void OnChestOpened(int tierIndex, const PaidReward& paid);
    void OnClose();
    void LeaveBrooms();
    Routine UpdateForNewTier();
    Routine GiveAllUnclaimedRewards();
    Routine AskBeforeClosing();

    const FindHiddenItemsFlowServices& s_;
    Ref<FindHiddenItemsView> view_;
    std::string runId_;
    std::optional<std::deque<bool>> heaps_;  // as shown: a merge may bring another board
    bool running_ = true;
    std::vector<Connection> connections_;
    // Beside the visit: what the player has asked for, and what follows from his strokes.
    FiberRunner dialogs_{FiberBucket::Manual}, changes_{FiberBucket::Manual};
};

class FindHiddenItemsEndedFlow : public IFlow {
public:
    explicit FindHiddenItemsEndedFlow(const FindHiddenItemsFlowServices& services) : s_(services) {}
    Routine Run() override;

private:
    const FindHiddenItemsFlowServices& s_;
};
