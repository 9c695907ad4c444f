// A visit to the button box. Each row gets its answer as soon as its last button is sewn on.
#pragma once
#include "MasterMindAssets.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/flows/flow.h"
#include "minigames/codes/MasterMindData.h"
#include "rewards/core/PayReward.h"

class MasterMindModel;
class MasterMindSetupProvider;
struct IRewardFlowFactory;
struct IRewardIconFactory;
struct IViewPresentation;

struct MasterMindFlowServices {
    MasterMindModel& model;
    const MasterMindSetupProvider& setup;
    IViewPresentation& viewPresentation;
    IRewardIconFactory& icons;
    IVisualRewardFactory& visualRewardFactory;
    IGameItemsDistributor& distributor;
    IRewardFlowFactory& rewardFlowFactory;
};

enum class IsLastVisit { No, Yes };  // Yes: the run ends when the player closes the box

class MasterMindPlayFlow : public IFlow {
public:
    MasterMindPlayFlow(const MasterMindFlowServices& services,
                       const MasterMindFeatureAssets& assets, IsLastVisit isLast)
        : services_(services), assets_(assets), isLast_(isLast) {}
    Routine Run() override;

private:
    void Connect();
    Routine RunUntilClosed();
    bool IsStillOpen() const;  // false once the player leaves or the run changes
    Routine FindNextStep();    // null if there is no answer or reward to show
    struct WonStage {
        PaidReward paid;  // null if there was no reward
        bool isFinal = false;
    };
    WonStage GiveRewardsToPlayer() const;
    Routine ShowAnswer(MasterMindGuessResult result, std::optional<WonStage> won);
    Routine ShowWonStage(WonStage won) const;
    Routine ShowStages() const;
    void OnCloseRequested();
    void OnPieceChosen(int color);
    void Refresh();
    bool IsUpToDate() const;

    const MasterMindFlowServices& services_;
    const MasterMindFeatureAssets& assets_;
    const IsLastVisit isLast_;
    Ref<MasterMindView> view_;
    std::string runId_;
    int shownStage_ = -1;
    std::vector<std::optional<MasterMindGuessEntry>> shownGuess_;
    bool wasWarned_ = false, shouldQuit_ = false;
    std::vector<Connection> connections_;
    FiberRunner dialogs_{FiberBucket::Manual};
};
