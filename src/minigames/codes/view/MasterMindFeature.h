// The button box as a live feature that is unlocked at a certain level. Players get thread by
// winning main levels.
#pragma once
#include "MasterMindPlayFlow.h"
#include "liveops/progression/IProgressionFeatureClient.h"
#include "liveops/progression/ProgressionFeatureFactory.h"

// Declares the side button, its controller, the feature itself and its debug commands. The feature
// owns the controller and hands out play flows, which both the button and the commands use to open
// the box. The button only displays what the controller gives it, while the amount of thread
// itself stays in the model.
class Commands;
class FeatureButtonFlyingTokensAnimator;

// Belongs on the same node as the ProgressionFeatureButton.
class MasterMindFeatureButton : public Component {
public:
    void Members(MemberList& m) override;

    void SetEnergy(int energy);
    int DisplayedEnergy() const { return displayedEnergy_; }
    void SetAlert(bool alert) const { alertPivot_->SetActive(alert); }
    Routine AnimateEnergy(int newEnergy) const;

private:
    Ref<Text> energyDisplay_;
    Ref<Node> alertPivot_;
    Ref<FeatureButtonFlyingTokensAnimator> flyingTokensAnimator_;
    // Starts at a number that a normal amount of thread never has, so a button that hasn't been
    // set yet counts as out of date.
    int displayedEnergy_ = -1;
};

// Decides when the side button changes. It compares the number on display with the model, which it
// can only read, and remembers how much thread was won since the last animation.
class MasterMindProgressionFeatureButtonController : public ProgressionFeatureButtonController {
public:
    explicit MasterMindProgressionFeatureButtonController(const MasterMindModel& model)
        : model_(model) {}

    // Adds up, so two wins of 1 and 3 before the next visit to the main screen play as one
    // animation of 4.
    void AddNewEnergyReminder(int energy) { unseenNewEnergy_ += energy; }
    bool HasAnimationsToPlay() const override;
    Routine PlayAnimations() override;

private:
    void OnButtonInstanceCreated() override;
    void UpdateButton() const;

    const MasterMindModel& model_;
    // Empty until the button has been created, so it is checked before use.
    Ref<MasterMindFeatureButton> featureButton_;
    int unseenNewEnergy_ = 0;
};

class MasterMindFeature : IProgressionFeatureClient {
public:
    MasterMindFeature(MasterMindFeatureHandler& handler, const MasterMindFlowServices& services,
                      const ProgressionFeatureThemes& themes,
                      const ProgressionFeatureFactory& factory);

    // The last visit is the one offered after the run was deactivated; opening the box by its
    // button uses the default.
    std::shared_ptr<IFlow> CreatePlayFlow(IsLastVisit isLast = IsLastVisit::No) const;

private:
    void OnFeatureActivated() override;
    bool ShouldDeactivateFeatureEarly() override;
    Routine FeatureButtonFlow() override;
    Routine FeatureDeactivatedFromPlacementFlow() override;
    void OnLevelWon(const LevelPlayingContext& level) override;

    // Only a reference, so the services have to outlive the feature.
    const MasterMindFlowServices& services_;
    MasterMindFeatureAssets assets_;
    MasterMindProgressionFeatureButtonController button_;
};

class MasterMindCommands {
public:
    MasterMindCommands(Commands& commands, const MasterMindFeature& feature,
                       const MasterMindFlowServices& services, IFlowStack& flowStack);

private:
    bool IsActive() const;  // makes the command fail if there is no run
    void Open() const;
    void Print() const;
    void DrawPanel() const;

    Commands& commands_;
    const MasterMindFeature& feature_;
    const MasterMindFlowServices& services_;
    IFlowStack& flowStack_;
    // Keeps what Panels::Add() returned. The panel and the commands call back into this object
    // through `this`, so it must stay at the same address while they are in use.
    const std::shared_ptr<void> panel_;
};
