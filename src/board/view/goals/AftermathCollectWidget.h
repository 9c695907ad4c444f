// The goal panel during the finale, after a level is won. A single slot replaces the goals and
// counts the reward; coins fly into it from the power pieces that are hit.
#pragma once
#include "VisualCollectGoalWidget.h"
#include "foundation/fibers/fiber_runner.h"
#include "level/end/IAftermathWidgetComponent.h"
#include "story/media/SoundEffectTrigger.h"
#include "ui/flights/BezierCurves.h"

// Shows the reward so far.
class AftermathGoalSlot : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    void UpdateGoalAmount(int addedAmount);
    void Collect(int amount);  // the sound gets higher each time
    void Impact();             // shows that something lands; ignored while the icon still bounces

private:
    static Routine Bounce(Ref<AftermathGoalSlot> slot);

    Ref<Text> goalAmountLabel_;
    Ref<Particles> impact_;
    Ref<SoundEffectTrigger> sound_;
    Ref<Node> icon_;
    float bounceDuration_ = 0;
    Curve bounceCurve_;
    int goalAmountCollected_ = 0;
    Fiber fiber_{FiberBucket::Manual};
};

// Flies into the slot. Each frame of the flight counts as one tick of the board.
class AftermathCollectEffect : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    // Ends at the slot, or when the effect or the slot is destroyed.
    Routine Fly(Ref<AftermathGoalSlot> slot);

private:
    void Show(float progress, Vector3 size);

    Curve scaleCurve_;
    float duration_ = 0;
    Ref<Particles> trail_;
    Ref<FlyingCubicBezierGoal> bezier_;
    float rotationSpeed_ = 0;
    Ref<Node> rotationPivot_;
    Vector3 rotationAxis_{0, 0, 1};
};

class AftermathCollectWidget : public Component, public IAftermathWidgetComponent {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { fiberRunner_.Step(); }
    void OnDestroyed() override { fiberRunner_.Terminate(); }

    void Initialize(const ILevelSessionData&) override {}
    Routine ReplaceGoalsWithAftermathGoal(int initialGoalAmount) override;
    void ForceUpdateAmount(int amount) override;
    void AnimateCollectedAmountToGoal(int amount, Vector3 startWorldPosition) override;
    Ref<AmountChangeEffect> AnimateCollectedEffect(int amount, Vector3 startWorldPosition,
                                                   AmountChangeEffect* customEffect) override;

private:
    AmountChangeEffect& ShowAmount(int amount, Vector3 place, AmountChangeEffect* custom) const;

    Ref<VisualCollectGoalWidget> collectGoalWidget_;
    TemplatePath slotPrefab_, collectEffect_, amountChangeEffect_;
    Ref<Node> slotGrid_;
    Ref<AftermathGoalSlot> slot_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
