/*
 * Shows in the give-up dialog how one life is lost. Show fills in the numbers before it hands the
 * element to the view; the widget then displays the old number, waits briefly and animates to the
 * new one.
 */
#include "LevelRushConsequence.h"

#include "LevelRushLives.h"
#include "foundation/time/clock.h"
#include "social/challenges/rush/ILevelRush.h"

void LevelRushConsequenceWidget::Members(MemberList& m) {
    m("livesIndicator", livesIndicator_);
    m("animationDelay", animationDelay_);
}

void LevelRushConsequenceWidget::OnFirstRun() { livesIndicator_->SetLives(From); }

void LevelRushConsequenceWidget::OnUpdate() {
    // A delay used up marks the animation as started, so it starts once. With 0.25 and steps of
    // 0.1, that happens in the third update.
    if (animationDelay_ <= 0) return;
    animationDelay_ -= frameClock.step;
    if (animationDelay_ <= 0) livesIndicator_->StartAnimation(To);
}

// Also valid if the run's time has just expired, but not once all streets are done: then there is
// nothing to lose.
bool LevelRushConsequence::IsValid(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context) && activator_.IsActive() &&
           progression_.SuccessesRequiredThisTier() > 0 && assets_.AreAssetsAvailable();
}

Routine LevelRushConsequence::Show(IConsequenceView& view) {
    auto element = assets_.GetAssetModel().CreateLevelRushAttemptConsequence();
    auto& widget = *element->Find<LevelRushConsequenceWidget>();
    widget.From = progression_.AttemptsRemaining();
    // With 3 attempts left, the widget goes from 3 to 2.
    widget.To = widget.From - 1;
    view.AddConsequence(std::move(element));
    return {};
}
