// The parts of the team event in levels, at the side of the main screen and among its pop-ups.
#pragma once
#include "TeamCollectionFlows.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "level/session/IConsequence.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/progression/IProgressionFeatureClient.h"
#include "liveops/progression/ProgressionFeatureButton.h"

class FeatureButtonFlyingTokensAnimator;
struct ILevelSessionEvents;

// The number of tokens to show for the last level. It doesn't affect the points.
class TeamCollectionItemCalculator {
public:
    TeamCollectionItemCalculator(
        const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier,
        ILevelSessionEvents& levels);
    void ResetAmount() { rewardAmount_ = 0; }
    int GetAmount() const { return rewardAmount_; }
    int GetMultipliedAmount() const { return multiplier_.Multiplier(); }
    void CalculateItemAmount() { rewardAmount_ = GetMultipliedAmount(); }

private:
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier_;
    int rewardAmount_ = 0;
    const Connection attemptStarted_;
};

// Lets tokens fly into the side button, whose icon bounces when they arrive.
class TeamCollectionFeatureButton : public Component {
public:
    void Members(MemberList& m) override;
    Routine AnimateTokens(int count) const;

private:
    Ref<FeatureButtonFlyingTokensAnimator> tokens_;
    Ref<ClipPlayer> bookAnimation_;
    float bookAnimationDelay_ = 0.5f;
};

class TeamCollectionFeatureButtonController final : public ProgressionFeatureButtonController {
public:
    TeamCollectionFeatureButtonController(TeamCollectionItemCalculator& items,
                                          const teams::ITeamUserAccount& account)
        : items_(items), account_(account) {}
    bool HasAnimationsToPlay() const override;
    Routine PlayAnimations() override;

private:
    TeamCollectionItemCalculator& items_;
    const teams::ITeamUserAccount& account_;
};

// The timer on the side button. The button can stay after the end of the run, for example without a
// connection. It then says "Ended".
class TeamCollectionTimer : public IFeatureTimer {
public:
    explicit TeamCollectionTimer(const TeamCollectionRun& run) : run_(run) {}
    std::string FeatureType() const override { return std::string(run_.handler.FeatureType()); }
    int GetSecondsLeft() const override { return run_.GetSecondsLeft(); }
    std::string CustomLabel() const override;

private:
    const TeamCollectionRun& run_;
};

class TeamCollectionConsequence : public IConsequence {
public:
    TeamCollectionConsequence(const TeamCollectionFlowServices& services,
                              const TeamCollectionItemCalculator& items)
        : services_(services), items_(items) {}
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    const TeamCollectionFlowServices& services_;
    const TeamCollectionItemCalculator& items_;
};

class TeamCollectionClient : public IProgressionFeatureClient,
                             public ILevelRewardsModifiersAffectedItemsProvider {
public:
    TeamCollectionClient(const TeamCollectionFlowServices& services, TeamCollectionFlows& flows,
                         TeamCollectionItemCalculator& items, IGameItemsDistributor& distributor)
        : services_(services), flows_(flows), items_(items), distributor_(distributor) {}

    // After the intro, the shelves open by themselves once.
    void HookIntroViewShown(Event<>& viewShown) {
        introShown_ = viewShown.Connect([this] {
            shouldOpenMainView_ = true;
            hasExplainedProblem_ = false;
        });
    }
    void GivePoints(int amount) const;

    bool ShouldDeactivateFeatureEarly() override;
    Routine FeatureButtonFlow() override { return flows_.RunMainFlow(); }
    Routine FeatureMainPlacementFlow() override;
    bool CanDeactivateFromPlacementFlow() override { return flows_.CanRunEndFlow(); }
    Routine FeatureDeactivatedFromPlacementFlow() override { return flows_.RunEndFlow(); }
    void OnLevelLost(const LevelPlayingContext&) override { items_.ResetAmount(); }
    void OnLevelWon(const LevelPlayingContext& context) override;

    std::vector<std::string> AffectedItems() const override;

private:
    const TeamCollectionFlowServices& services_;
    TeamCollectionFlows& flows_;
    TeamCollectionItemCalculator& items_;
    IGameItemsDistributor& distributor_;
    bool shouldOpenMainView_ = false, hasExplainedProblem_ = false;
    Connection introShown_;
};
