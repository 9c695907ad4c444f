#include "FloatAwayRewardFlow.h"

#include "IRewardIconFactory.h"
#include "engine/assets/asset_loader.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/effects/VisualReward.h"

static constexpr float secondsBetweenIcons = 0.65f;  // so that they don't overlap

// ---------------------------------------------------------------- one icon
void FloatAwayEffect::Members(MemberList& m) {
    m("content", content_);
    m("destination", destination_);
    m("group", canvasGroup_);
    m("scaleCurve", scaleAnimationCurve_);
    m("moveCurve", moveAnimationCurve_);
    m("fadeCurve", fadeAnimationCurve_);
    m("duration", animationDuration_);
}

Routine FloatAwayEffect::Play() {
    struct Ends {
        Vector3 place, scale;
    };
    const Ends from{content_->WorldPosition(), content_->scale};
    const Ends to{destination_->WorldPosition(), destination_->scale};
    return FiberAnimation::Animate(animationDuration_, [effect = Ref(*this), from, to](float part) {
        if (!effect) return;
        const FloatAwayEffect& e = *effect;
        e.content_->SetWorldPosition(
            LerpNoClamp(from.place, to.place, e.moveAnimationCurve_.Eased(part)));
        e.content_->scale = LerpNoClamp(from.scale, to.scale, e.scaleAnimationCurve_.Eased(part));
        e.canvasGroup_->alpha = e.fadeAnimationCurve_.EasedAt(part);
    });
}

// ---------------------------------------------------------------- all of them
Routine FloatAwayRewardFlow::Run() {
    const auto self = shared_from_this();
    events_.RewardFlowStarted.Raise();
    co_yield OnExit([self] { self->events_.RewardFlowEnded.Raise(); });
    std::vector<Routine> effects = CreateEffects();
    if (!effects.empty()) co_yield FiberHelper::RunParallel(std::move(effects));
}

std::vector<Routine> FloatAwayRewardFlow::CreateEffects() {
    std::vector<Routine> effects;
    const int first = anchor_ ? int(anchor_->RawChildren().size()) : 0;
    float delay = 0;
    for (const VisualRewardItem& item : reward_->items) {
        auto icon = iconFactory_.TryCreateIcon(RewardIconContext::Collect, item.itemAmount);
        if (icon && anchor_) {
            auto& effect = Assets::Create<FloatAwayEffect>(FloatAwayEffect::path, *anchor_);
            effect.Content().Add(std::move(icon));
            // Behind earlier icons, so that their amounts stay readable
            effect.Owner().SetIndex(first);
            effect.Owner().SetActive(false);
            effects.push_back(FloatAfter(delay, effect, effects.empty()));
        }
        delay += secondsBetweenIcons;
    }
    return effects;
}

Routine FloatAwayRewardFlow::FloatAfter(float delay, Ref<FloatAwayEffect> effect, bool isFirst) {
    co_yield OnExit([effect] {
        if (effect) effect->Owner().Destroy();
    });
    co_yield FiberHelper::Wait(delay);
    if (!effect) co_return;
    effect->Owner().SetActive(true);
    if (isFirst) effect->Owner().Call("Play");  // one sound for all of them
    co_yield effect->Play();
}
