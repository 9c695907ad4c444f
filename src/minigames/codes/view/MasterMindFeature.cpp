/*
 * Connects the button box to the live feature system and to its side button. A won main level adds
 * thread to the model and the same amount to the button's reminder. The button keeps showing the
 * old number until the controller plays its animations, and then takes the number from the model.
 * A new run resets the model, and finishing all stages lets the run end early.
 */
#include "MasterMindFeature.h"

#include "engine/canvas/text.h"
#include "foundation/flows/run_flow.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "minigames/codes/MasterMindModel.h"

// ---------------------------------------------------------------- the side button
void MasterMindFeatureButton::Members(MemberList& m) {
    m("energy", energyDisplay_);
    m("alert", alertPivot_, "Shown if there is enough thread for the row");
    m("tokens", flyingTokensAnimator_);
}

void MasterMindFeatureButton::SetEnergy(int energy) {
    displayedEnergy_ = energy;
    energyDisplay_->Set(std::to_string(energy));
}

Routine MasterMindFeatureButton::AnimateEnergy(int newEnergy) const {
    return flyingTokensAnimator_->AnimateTokens(newEnergy);
}

void MasterMindProgressionFeatureButtonController::OnButtonInstanceCreated() {
    ButtonInstance()->Owner().name = "MasterMind";
    featureButton_ = ButtonInstance()->Owner().Find<MasterMindFeatureButton>();
    UpdateButton();
}

void MasterMindProgressionFeatureButtonController::UpdateButton() const {
    // There is nothing to update until OnButtonInstanceCreated() has found the button.
    if (!featureButton_) return;
    featureButton_->SetEnergy(model_.Energy());
    // A locked feature shows no alert, even if there is enough thread.
    featureButton_->SetAlert(!ShowsLock() && model_.HasEnoughEnergyToCompleteGuess());
}

// A changed total is reason enough, for instance after thread was spent in the box. The reminder
// covers the case where winning and spending cancel out and the total looks the same.
bool MasterMindProgressionFeatureButtonController::HasAnimationsToPlay() const {
    return ProgressionFeatureButtonController::HasAnimationsToPlay() ||
           (featureButton_ &&
            (featureButton_->DisplayedEnergy() != model_.Energy() || unseenNewEnergy_ > 0));
}

Routine MasterMindProgressionFeatureButtonController::PlayAnimations() {
    co_yield ProgressionFeatureButtonController::PlayAnimations();
    // The reminder is set to 0 before the tokens fly, so thread won in the meantime is kept for
    // the next animation.
    if (featureButton_ && unseenNewEnergy_ > 0)
        co_yield featureButton_->AnimateEnergy(std::exchange(unseenNewEnergy_, 0));
    // Comes last, so that the old number stays visible while the tokens fly. It also catches up
    // when only the total has changed.
    UpdateButton();
}

// ---------------------------------------------------------------- the feature
MasterMindFeature::MasterMindFeature(MasterMindFeatureHandler& handler,
                                     const MasterMindFlowServices& services,
                                     const ProgressionFeatureThemes& themes,
                                     const ProgressionFeatureFactory& factory)
    : services_(services), assets_("MasterMind", handler, themes), button_(services.model) {
    factory.CreateFeature("MasterMind", handler, assets_, *this, button_,
                          RegisterFeatureTimer::Yes);
}

std::shared_ptr<IFlow> MasterMindFeature::CreatePlayFlow(IsLastVisit isLast) const {
    return std::make_shared<MasterMindPlayFlow>(services_, assets_, isLast);
}

void MasterMindFeature::OnFeatureActivated() { services_.model.Reset(); }
bool MasterMindFeature::ShouldDeactivateFeatureEarly() {
    return services_.model.AreAllStagesComplete();
}
Routine MasterMindFeature::FeatureButtonFlow() { return RunFlow(CreatePlayFlow()); }

// Opens the box once more if there are stages left and the player still has thread, because the
// thread is lost after this run.
Routine MasterMindFeature::FeatureDeactivatedFromPlacementFlow() {
    const bool canGoOn = !services_.model.AreAllStagesComplete() && services_.model.Energy() > 0;
    // An empty routine means there is nothing to play.
    return canGoOn ? RunFlow(CreatePlayFlow(IsLastVisit::Yes)) : Routine();
}

void MasterMindFeature::OnLevelWon(const LevelPlayingContext& level) {
    if (!FlowContextMatching::IsMainFlow(level)) return;
    const int thread = services_.setup.GetEnergyRewardForLevel(level);
    // Without a run the reward is 0, so neither the button nor the model is touched.
    if (thread < 1) return;
    button_.AddNewEnergyReminder(thread);
    services_.model.GiveEnergy(thread);
}
