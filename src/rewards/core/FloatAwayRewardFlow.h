// Icons rise from a place on the screen and fade, one after another. Opens no view, and changes no
// counter.
#pragma once
#include "IRewardFlowFactory.h"
#include "engine/canvas/groups.h"
#include "foundation/values/curve.h"

struct IRewardIconFactory;

class FloatAwayEffect : public Component {
public:
    static constexpr auto path = "Rewards/FloatAwayRewardEffect";
    void Members(MemberList& m) override;

    Node& Content() const { return *content_; }  // holds the icon
    Routine Play();

private:
    Ref<Node> content_, destination_;
    Ref<CanvasGroup> canvasGroup_;
    Curve scaleAnimationCurve_, moveAnimationCurve_, fadeAnimationCurve_;
    float animationDuration_ = 0;
};

class FloatAwayRewardFlow : public IFlow, public std::enable_shared_from_this<FloatAwayRewardFlow> {
public:
    FloatAwayRewardFlow(IRewardIconFactory& iconFactory, IRewardFlowEvents& events,
                        std::shared_ptr<VisualReward> reward, Ref<Node> anchor)
        : iconFactory_(iconFactory),
          events_(events),
          reward_(std::move(reward)),
          anchor_(std::move(anchor)) {}
    Routine Run() override;

private:
    std::vector<Routine> CreateEffects();
    static Routine FloatAfter(float delay, Ref<FloatAwayEffect> effect, bool isFirst);

    IRewardIconFactory& iconFactory_;
    IRewardFlowEvents& events_;
    std::shared_ptr<VisualReward> reward_;
    Ref<Node> anchor_;
};
