// A rocket that goes off: its body vanishes, and a head flies each way.
#pragma once
#include "board/power/RocketHeadUtility.h"
#include "board/view/board/BoardEffect.h"
#include "engine/node/template_path.h"
#include "liveops/outreach/IHapticFeedback.h"

class VisualRocket : public VisualBusyState<ActiveRocketState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<ActiveRocketState> state) override;

    TemplatePath head_, launchEffect_;
    Ref<Node> body_;
};

// A flying head. Its parameters are its RocketHead, the shared ActiveRocketState and the haptic
// feedback to use. It moves along with the head in the rules.
class FlyingRocketHeadEffect : public BoardEffect {
public:
    void Members(MemberList& m) override;
    void OnFixedStep() override { interpolator_.Tick(); }
    bool Flies() const override { return true; }

protected:
    Routine AnimationLogic(EffectParameters parameters) override;

private:
    void UpdateVibration(float time);

    TemplatePath stopEffect_;  // where a blocker stops it
    // Seconds, at most. If a rocket needs longer for its maxDistance, its head vanishes on the way,
    // but still hits.
    float lifeTime_ = 2;
    float feedbackInterval_ = 0.2f;  // seconds from one pulse to the next
    int maxFeedbackIterations_ = 3, pulseCount_ = 0;
    HapticFeedbackType hapticFeedbackType_ = HapticFeedbackType::Light;
    IHapticFeedback* hapticFeedback_ = nullptr;
    float secondsSincePulse_ = 0;
    std::shared_ptr<ActiveRocketState> flight_;
    TickInterpolator interpolator_;
};

namespace VisualRocketUtility {
// Adds a FlyingRocketHeadEffect for each head. They follow the flight by themselves.
void Run(std::shared_ptr<ActiveRocketState> state, VisualBoard& board, const std::string& head);
}  // namespace VisualRocketUtility
