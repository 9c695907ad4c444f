#include "LevelRushAnimation.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

#include <cmath>

void LevelRushAnimationConfig::Members(MemberList& m) {
    m("durationPerStage", DurationPerStage);
    m("maxDuration", MaxDuration);
    m("progressionCurve", ProgressionCurve);
    m("followCurve", FollowCurve);
}

// ---------------------------------------------------------------- what the rider passes
std::vector<LevelRushAnimationTrigger> CreateStageMarkers(const StagePositions& positions, int from,
                                                          int to) {
    std::vector<LevelRushAnimationTrigger> triggers;
    const float start = positions[std::size_t(from)], end = positions[std::size_t(to)];
    for (int stage = from; stage != to; stage += to < from ? -1 : 1)
        triggers.push_back({stage, (positions[std::size_t(stage)] - start) / (end - start)});
    triggers.push_back({to, 1});
    return triggers;
}

// Returns nothing on the way back, because no tier is reached then.
std::vector<LevelRushAnimationTrigger> CreateTierMarkers(const StagePositions& positions, int from,
                                                         int to,
                                                         const std::vector<ViewReward>& rewards) {
    const auto stages = CreateStageMarkers(positions, from, to);
    std::vector<LevelRushAnimationTrigger> triggers;
    for (int i = 0; i < int(rewards.size()); ++i) {
        const int stage = rewards[std::size_t(i)].CumulativeSuccessesToUnlock;
        if (stage >= from && stage <= to)
            triggers.push_back({i + 1, stages[std::size_t(stage - from)].Progress});
    }
    return triggers;
}

// ---------------------------------------------------------------- the controller
LevelRushAnimationController::LevelRushAnimationController(Node& viewRoot, StagePositions positions,
                                                           const std::vector<Ref<Node>>& tiers)
    : positions_(std::move(positions)),
      config_(*viewRoot.FindBelow<LevelRushAnimationConfig>(Search::All)),
      progressAnimators_(viewRoot.FindAllBelow<IProgressAnimator>(Search::All)),
      stageAnimators_(viewRoot.FindAllBelow<IStageAnimator>(Search::All)) {
    for (const Ref<Node>& tier : tiers)
        tierAnimators_.push_back(tier->FindAllBelow<ITierAnimator>(Search::All));
}

// After a merge, the stored stage may be past the end of the track.
ViewProgress LevelRushAnimationController::ClampToTrack(ViewProgress progress) const {
    progress.currentStage = std::clamp(progress.currentStage, 0, int(positions_.size()) - 1);
    return progress;
}

void LevelRushAnimationController::Initialize(const ViewProgress& progress) {
    previousProgress_ = ClampToTrack(progress);
    for (IProgressAnimator* const animator : progressAnimators_) {
        animator->Initialize(positions_);
        animator->SnapTo(previousProgress_);
    }
}

void LevelRushAnimationController::Animate(const ViewProgress& to,
                                           std::vector<ViewReward> rewards) {
    animationFiber_.Terminate();
    if (rewards.size() == tierAnimators_.size())
        animationFiber_.Start(Animations(ClampToTrack(to), std::move(rewards)));
}

void LevelRushAnimationController::ShowNextReward(const std::vector<ViewReward>& rewards) {
    animationFiber_.Start(ShowFirstWaiting(previousProgress_, rewards));
}

Routine LevelRushAnimationController::Animations(ViewProgress to, std::vector<ViewReward> rewards) {
    co_yield OnExit([=, this] { previousProgress_ = to; });
    const int stages = std::abs(to.currentStage - previousProgress_.currentStage);
    const ProgressTransition way{
        .from = previousProgress_,
        .to = to,
        .duration = std::clamp(config_.DurationPerStage * float(stages), 0.0f, config_.MaxDuration),
        .curve = config_.ProgressionCurve,
        .followCurve = config_.FollowCurve};
    co_yield RunPhase([&](IProgressAnimator& part) { return part.AnimatePreProgress(way); });
    co_yield RunPhase([&](IProgressAnimator& part) { return part.AnimateProgress(way); },
                      Process(way, rewards));
    co_yield RunPhase([&](IProgressAnimator& part) { return part.AnimatePostProgress(to); });
    co_yield ShowFirstWaiting(to, rewards);
}

Routine LevelRushAnimationController::ShowFirstWaiting(
    ViewProgress shown, const std::vector<ViewReward>& rewards) const {
    const auto waiting =
        std::ranges::find(rewards, ViewReward::ClaimState::Claimable, &ViewReward::Availability);
    if (waiting != rewards.end())
        shown.currentStage = std::min(waiting->CumulativeSuccessesToUnlock, shown.currentStage);
    return RunPhase([&](IProgressAnimator& part) { return part.ShowStage(shown); });
}

// Runs one phase of all animators in parallel, together with another routine.
Routine LevelRushAnimationController::RunPhase(const Phase& phase, Routine beside) const {
    std::vector<Routine> routines;
    for (IProgressAnimator* const animator : progressAnimators_)
        if (Routine routine = phase(*animator)) routines.push_back(std::move(routine));
    if (beside) routines.push_back(std::move(beside));
    return routines.empty() ? Routine() : FiberHelper::RunParallel(std::move(routines));
}

Routine LevelRushAnimationController::Process(const ProgressTransition& way,
                                              const std::vector<ViewReward>& rewards) {
    const int from = way.from.currentStage, to = way.to.currentStage;
    stageTriggers_ = CreateStageMarkers(positions_, from, to);
    tierTriggers_ = CreateTierMarkers(positions_, from, to, rewards);
    return FiberAnimation::Animate(way.duration, way.curve,
                                   [this](float progress) { Pass(progress); });
}

// Triggers the next stage and the next tier that the rider has passed, at most one of each in a
// frame.
void LevelRushAnimationController::Pass(float progress) {
    const auto next = [progress](Triggers& triggers) {
        if (triggers.empty() || progress < triggers.front().Progress) return -1;
        const int index = triggers.front().Index;
        triggers.erase(triggers.begin());
        return index;
    };
    if (const int stage = next(stageTriggers_); stage >= 0)
        for (IStageAnimator* const animator : stageAnimators_) animator->Animate(stage);
    if (const int reached = next(tierTriggers_); reached > 0) RefreshTiers(reached);
}

void LevelRushAnimationController::RefreshTiers(int reached) const {
    for (int i = 0; i < reached; ++i)
        for (ITierAnimator* const animator : tierAnimators_[std::size_t(i)])
            animator->Animate(i + 1 == reached);
}
