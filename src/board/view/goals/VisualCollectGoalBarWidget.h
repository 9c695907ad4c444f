// A goal panel with a bar that fills as pieces arrive, and a caption such as "3/20".
#pragma once
#include "VisualCollectGoalWidget.h"
#include "engine/canvas/groups.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "level/widgets/ICollectGoalPanelComponent.h"

class Particles;

class VisualCollectGoalBarWidget : public VisualCollectGoalWidget,
                                   public ICollectGoalPanelComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData&) override {}
    ICollectGoalPanel& Panel() override { return *this; }

    void SetupGoals(const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) override;
    void UpdateGoalNumber(std::string_view pieceId, MatchColors colors, bool hadPieceAnimateToGoal,
                          int amountCollected) override;

private:
    // The id isn't enough to find a goal, because normal pieces of all colours have the same id.
    struct Goal {
        std::string pieceId;
        MatchColors colors;
        int toCollect, collected = 0;
    };

    static Routine AnimateProgressBar(Ref<VisualCollectGoalBarWidget> bar, int from, int to,
                                      int endGoal);
    void ShowProgress(float part, int collected, int endGoal);

    Ref<Clip> progressBarMask_;
    Ref<Text> collectProgressText_;
    Curve durationCurve_;  // seconds, depending on the part of the bar that is gained
    Curve animationCurve_;
    std::vector<Goal> goals_;
    Fiber progressFiber_;
};

// Shows particles when a piece lands in its slot, but not too often.
class VisualGoalParticlesExtension : public VisualGoalSlotExtension {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnGoalAmountUpdated(int goalAmount, bool hadPieceAnimateToGoal) override;

private:
    float timeBetweenImpact_ = 0;  // seconds
    Ref<Particles> particles_;
    int currentGoalAmount_ = 2147483647;
    Fiber fiber_{FiberBucket::Manual};
};
