// Animates the track of the mail run from the previous progress to the current one. There are three
// phases: before, during and after the ride. Then it shows the first reward that is waiting.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "social/challenges/rush/LevelRushViewState.h"

// The position of each stage along the track. The first one is the start.
using StagePositions = std::vector<float>;

struct ProgressTransition {
    ViewProgress from, to;
    float duration = 0;  // 0 when the stage stays the same
    Curve curve;         // of the rider; may overshoot
    Curve followCurve;   // of the scrolling
    bool IsBackwards() const { return to.currentStage < from.currentStage; }
};

struct IProgressAnimator {
    virtual ~IProgressAnimator() = default;
    virtual void Initialize(const StagePositions& positions) = 0;
    virtual void SnapTo(const ViewProgress& progress) = 0;
    // Return an empty routine if there is nothing to do in a phase.
    virtual Routine AnimatePreProgress(const ProgressTransition&) { return {}; }
    virtual Routine AnimateProgress(const ProgressTransition&) { return {}; }
    virtual Routine AnimatePostProgress(const ViewProgress& /*current*/) { return {}; }
    // Comes last, with the stage of the first reward that is waiting, or the current one.
    virtual Routine ShowStage(const ViewProgress&) { return {}; }
};

struct IStageAnimator {
    virtual ~IStageAnimator() = default;
    virtual void Animate(int currentStage) = 0;  // called when the rider passes a stage
};

struct ITierAnimator {
    virtual ~ITierAnimator() = default;
    virtual void Animate(bool isCurrent) = 0;  // true for the last tier reached
};

struct LevelRushAnimationConfig : Component {
    void Members(MemberList& m) override;
    float DurationPerStage = 1, MaxDuration = 5;
    Curve ProgressionCurve, FollowCurve;
};

// ---------------------------------------------------------------- what the rider passes
struct LevelRushAnimationTrigger {
    int Index = 0;       // a stage, or the number of tiers reached
    float Progress = 0;  // part of the way, from 0 to 1
};

std::vector<LevelRushAnimationTrigger> CreateStageMarkers(const StagePositions& positions, int from,
                                                          int to);
std::vector<LevelRushAnimationTrigger> CreateTierMarkers(const StagePositions& positions, int from,
                                                         int to,
                                                         const std::vector<ViewReward>& rewards);

class LevelRushAnimationController {
public:
    // tiers has one node for each tier.
    LevelRushAnimationController(Node& viewRoot, StagePositions positions,
                                 const std::vector<Ref<Node>>& tiers);

    void Initialize(const ViewProgress& progress);
    // Cuts a running animation short, and continues from where it would have ended.
    void Animate(const ViewProgress& to, std::vector<ViewReward> rewards);
    // Only shows the first reward that is waiting, or the rider.
    void ShowNextReward(const std::vector<ViewReward>& rewards);
    void Stop() { animationFiber_.Terminate(); }
    bool IsRunning() const { return !animationFiber_.IsTerminated(); }

private:
    using Triggers = std::vector<LevelRushAnimationTrigger>;
    using Phase = std::function<Routine(IProgressAnimator&)>;

    ViewProgress ClampToTrack(ViewProgress progress) const;
    Routine Animations(ViewProgress to, std::vector<ViewReward> rewards);
    Routine ShowFirstWaiting(ViewProgress shown, const std::vector<ViewReward>& rewards) const;
    Routine RunPhase(const Phase& phase, Routine beside = {}) const;
    Routine Process(const ProgressTransition& way, const std::vector<ViewReward>& rewards);
    void Pass(float progress);
    void RefreshTiers(int reached) const;

    const StagePositions positions_;
    const LevelRushAnimationConfig& config_;
    std::vector<IProgressAnimator*> progressAnimators_;
    std::vector<IStageAnimator*> stageAnimators_;
    std::vector<std::vector<ITierAnimator*>> tierAnimators_;
    ViewProgress previousProgress_;
    Triggers stageTriggers_, tierTriggers_;
    Fiber animationFiber_;
};
