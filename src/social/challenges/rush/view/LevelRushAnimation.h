// How the track of the mail run moves from what was shown last to how it is now: what comes before
// the way, the way itself, and what comes after it.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "social/challenges/rush/LevelRushViewState.h"

// Where each stage stands, in units of the track; the first one is the start.
using StagePositions = std::vector<float>;

struct ProgressWay {
    ViewProgress from, to;
    float duration = 0;  // 0 when the stage stays the same
    Curve curve;         // of whatever rides; may go past its end
    Curve followCurve;   // of the eye that follows
    bool LeadsBack() const { return to.currentStage < from.currentStage; }
};

struct IProgressAnimator {
    virtual ~IProgressAnimator() = default;
    virtual void Initialize(const StagePositions& positions) = 0;
    virtual void SnapTo(const ViewProgress& progress) = 0;
    // Those that have nothing to do there answer with no routine.
    virtual Routine AnimatePreProgress(const ProgressWay&) { return {}; }
    virtual Routine AnimateProgress(const ProgressWay&) { return {}; }
    virtual Routine AnimatePostProgress(const ViewProgress& /*current*/) { return {}; }
};

struct IStageAnimator {
    virtual ~IStageAnimator() = default;
    virtual void Animate(int currentStage) = 0;  // it is being passed
};

struct ITierAnimator {
    virtual ~ITierAnimator() = default;
    virtual void Animate(bool isCurrent) = 0;  // is it the one that was reached last?
};

struct LevelRushAnimationConfig : Component {
    void Members(MemberList& m) override;
    float DurationPerStage = 1, MaxDuration = 5;
    Curve ProgressionCurve, FollowCurve;
};

// ---------------------------------------------------------------- what is passed on the way
struct LevelRushAnimationTrigger {
    int Index = 0;       // a stage, or how many tiers are reached
    float Progress = 0;  // of the way, from 0 to 1
};

std::vector<LevelRushAnimationTrigger> CreateStageMarkers(const StagePositions& positions, int from,
                                                          int to);
std::vector<LevelRushAnimationTrigger> CreateTierMarkers(const StagePositions& positions, int from,
                                                         int to,
                                                         const std::vector<ViewReward>& rewards);

class LevelRushAnimationController {
public:
    // The tiers are the nodes that belong to each.
    LevelRushAnimationController(Node& viewRoot, StagePositions positions,
                                 const std::vector<Ref<Node>>& tiers);

    void Initialize(const ViewProgress& progress);
    // Ends what runs; that counts as shown.
    void Animate(const ViewProgress& to, std::vector<ViewReward> rewards);
    void Stop() { animationFiber_.Terminate(); }
    bool IsRunning() const { return !animationFiber_.IsTerminated(); }

private:
    using Triggers = std::vector<LevelRushAnimationTrigger>;
    using Phase = std::function<Routine(IProgressAnimator&)>;

    ViewProgress OnTrack(ViewProgress progress) const;
    Routine Animations(ViewProgress to, std::vector<ViewReward> rewards);
    Routine RunPhase(const Phase& phase, Routine beside = {}) const;
    Routine Process(const ProgressWay& way, const std::vector<ViewReward>& rewards);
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
