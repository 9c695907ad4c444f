// Shows the track, moves it to the current progress, and pays the presents that the player claims.
#pragma once
#include "LevelRushAssetModel.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/flows/flow.h"

class LevelRushRewardFlows;
struct ILevelRushActivator;
struct ILevelRushRewards;
struct ILevelRushTiers;
struct IProgressViewState;
struct IRewardIconFactory;
struct IViewPresentation;
struct ViewReward;

struct LevelRushProgressServices {
    LevelRushFeatureAssets& assets;
    IViewPresentation& viewPresentation;
    IRewardIconFactory& icons;
    IProgressViewState& state;
    const ILevelRushActivator& activator;
    const ILevelRushTiers& tiers;
    const ILevelRushRewards& rewards;
    const LevelRushRewardFlows& rewardFlows;
};

class LevelRushProgressFlow : public IFlow {
public:
    explicit LevelRushProgressFlow(const LevelRushProgressServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    Routine RunUntilClosed();
    void Connect();
    void UpdateRewards();
    void OnClaimReward(int tier);
    void OnClaimAllRewards();
    std::vector<ViewReward> Rewards() const;

    const LevelRushProgressServices& services_;
    Ref<LevelRushProgressView> view_;
    std::string runId_;
    bool waitingForDismiss_ = true, hadExpired_ = false;
    bool hasClaimed_ = false;  // the track still has to go on to the next reward
    std::vector<Connection> connections_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
