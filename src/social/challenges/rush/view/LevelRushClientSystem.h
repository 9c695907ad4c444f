// The mail run (LevelRush) as the player sees it: starts and ends runs on the main screen, and
// opens the views that appear by themselves.
#pragma once
#include "LevelRushConsequence.h"
#include "LevelRushFeatureButton.h"
#include "LevelRushInfoViews.h"
#include "LevelRushProgressFlow.h"
#include "liveops/features/IFeatureActivatorRegistry.h"
#include "liveops/placements/IPlacementRunnable.h"

class Commands;
class LevelRushPersistedState;
class LevelRushPopupRequest;
class LevelRushProgression;
struct IFeatureSideButtonAnimatorEvents;

class LevelRushFeatureActivator : public IFeatureActivator {
public:
    LevelRushFeatureActivator(ILevelRushActivator& activator,
                              LevelRushFeatureSideButtonFactory& buttons)
        : activator_(activator), buttons_(buttons) {}
    void Run() override {
        if (activator_.TryActivate()) buttons_.Unlock();
    }

private:
    ILevelRushActivator& activator_;
    LevelRushFeatureSideButtonFactory& buttons_;
};

struct LevelRushPlacementServices {
    LevelRushPopupRequest& popups;
    ILevelRushActivator& activator;
    const LevelRushRewardFlows& rewardFlows;
    const LevelRushProgressServices& progress;
    const LevelRushIntroViewController& intro;
};

// When a run's time is up or the mail run was switched off, pays the unclaimed presents and ends
// the run. During a run, opens the requested views: first the track, then the intro.
class LevelRushPlacement : public IPlacementRunnableCanBreak {
public:
    LevelRushPlacement(const LevelRushPlacementServices& services,
                       const LevelRushFeatureSideButtonFactory& buttons)
        : services_(services), buttons_(buttons) {}
    std::string ID() const override { return "LevelRushPlacement"; }
    Routine Run(IPlacementViewMediator&, EnumeratorResult<bool>) override;

private:
    Routine End() const;
    Routine ShowRequestedPopups() const;

    const LevelRushPlacementServices& services_;
    const LevelRushFeatureSideButtonFactory& buttons_;
};

struct LevelRushClientServices {
    IFlowStack& flowStack;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureActivatorRegistry& activators;
    IPlacementRunnableRegistry& placements;
    const LevelRushButtonServices& buttons;
    const LevelRushPlacementServices& placement;
};

class LevelRushClientSystem {
public:
    explicit LevelRushClientSystem(const LevelRushClientServices& services);

private:
    LevelRushFeatureSideButtonFactory buttons_;

public:
    LevelRushFeatureActivator featureActivator;

private:
    LevelRushPlacement placement_;
    const Connection pressed_;
};

struct LevelRushCheats {
    LevelRushFeatureActivator& featureActivator;
    ILevelRushActivator& activator;
    LevelRushPersistedState& state;
    LevelRushProgression& progression;
    const ILevelRushRewards& rewards;
    const LevelRushRewardFlows& rewardFlows;
    ILevelRushClientLevelResult& levelResult;
    IFeatureSideButtonAnimatorEvents& animatorEvents;
    const ILevelRushClientAssets& assets;
};

class LevelRushCommands {
public:
    LevelRushCommands(Commands& commands, const LevelRushCheats& cheats);

private:
    void AddRunCommands();
    void AddLevelCommands();
    bool IsActive() const;  // if not, the command fails
    void SetTier(int tierNumber) const;
    void Claim(int tierNumber) const;
    void Print() const;
    void PrintRewards() const;

    Commands& commands_;
    const LevelRushCheats& services_;
};
