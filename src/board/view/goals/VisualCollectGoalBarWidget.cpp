#include "VisualCollectGoalBarWidget.h"

#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualCollectGoalBarWidget::Members(MemberList& m) {
    VisualCollectGoalWidget::Members(m);
    m("progressBarMask", progressBarMask_);
    m("collectProgressText", collectProgressText_);
    m("durationCurve", durationCurve_);
    m("animationCurve", animationCurve_);
}

void VisualCollectGoalBarWidget::SetupGoals(
    const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) {
    VisualCollectGoalWidget::SetupGoals(goals);
    goals_.clear();
    for (const auto& [goal, icon] : goals)
        goals_.push_back({std::string(goal->PieceId()), goal->Colors(), goal->GoalAmountLeft()});
    ShowProgress(0, 0, goals_.empty() ? 0 : goals_.back().toCollect);
}

void VisualCollectGoalBarWidget::UpdateGoalNumber(std::string_view pieceId, MatchColors colors,
                                                  bool, int amountCollected) {
    const auto goal = std::ranges::find_if(goals_, [&](const Goal& one) {
        return one.pieceId == pieceId && (one.colors == colors || one.colors == MatchColors::None);
    });
    if (goal == goals_.end()) return;
    const int from = goal->collected;
    goal->collected += amountCollected;
    progressFiber_.Start(AnimateProgressBar(*this, from, goal->collected, goal->toCollect));
}

void VisualCollectGoalBarWidget::ShowProgress(float part, int collected, int endGoal) {
    const float width = progressBarMask_->Owner().GetRectangle().Size().x;
    progressBarMask_->margins.right = width - width * part;
    collectProgressText_->Set(Format("{0}/{1}", collected, endGoal));
}

Routine VisualCollectGoalBarWidget::AnimateProgressBar(Ref<VisualCollectGoalBarWidget> bar,
                                                       int from, int to, int endGoal) {
    const auto partOf = [endGoal](int amount) {
        // A goal of 0 pieces is already reached.
        return endGoal > 0 ? float(amount) / float(endGoal) : 1.0f;
    };
    const float start = partOf(from), gained = partOf(to) - start;
    const float duration = bar->durationCurve_(gained);
    for (float time = 0; time < duration && bar; time += frameClock.step) {
        const float eased = bar->animationCurve_.EasedAt(time / duration);
        const float counted = float(from) + std::clamp(eased, 0.0f, 1.0f) * float(to - from);
        bar->ShowProgress(start + eased * gained, int(std::floor(counted)), endGoal);
        co_yield NextStep;
    }
    if (bar) bar->ShowProgress(partOf(to), to, endGoal);
}

// ---------------------------------------------------------------- particles
void VisualGoalParticlesExtension::Members(MemberList& m) {
    m("timeBetweenImpact", timeBetweenImpact_);
    m("particles", particles_);
}

void VisualGoalParticlesExtension::OnUpdate() {
    if (!fiber_.IsTerminated()) fiber_.Step();
}

void VisualGoalParticlesExtension::OnGoalAmountUpdated(int goalAmount, bool hadPieceAnimateToGoal) {
    if (!hadPieceAnimateToGoal) return;
    if (goalAmount >= 0 && goalAmount < currentGoalAmount_ && fiber_.IsTerminated()) {
        particles_->Play();
        fiber_.Start(FiberHelper::Wait(timeBetweenImpact_));
    }
    currentGoalAmount_ = goalAmount;
}
