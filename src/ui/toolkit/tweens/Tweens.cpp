#include "Tweens.h"

#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/views/effects/UIFadeUtility.h"

// ---------------------------------------------------------------- turning
void TweenRotation::Members(MemberList& m) { m("rotateDegressPerSecond", rotateDegressPerSecond); }

void TweenRotation::OnUpdate() {
    Node& node = Owner();
    node.rotation =
        node.rotation * Quaternion::FromAngles({0, 0, rotateDegressPerSecond * frameClock.step});
}

// ---------------------------------------------------------------- fading
void TweenAlpha::Members(MemberList& m) {
    m("graphic", graphic);
    m("alphaCurve", alphaCurve);
    m("speed", speed);
    m("progress", progress);
    m("useNegativeTime", useNegativeTime);
}

void TweenAlpha::OnUpdate() {
    if (!graphic) return;
    UIFadeUtility::SetAlpha(*graphic, alphaCurve(progress));
    progress += (useNegativeTime ? speed : -speed) * frameClock.step;
    if (progress > 1) {
        progress = 1;
        useNegativeTime = true;
    } else if (progress < 0) {
        progress = 0;
        useNegativeTime = false;
    }
}

// ---------------------------------------------------------------- figures
void PlayAnimationsSequentially::Members(MemberList& m) {
    m("startDelay", startDelay);
    m("loopLastAnimation", loopLastAnimation);
    m("animationSequence", animationSequence);
}

Routine PlayAnimationsSequentially::Play() {
    const Ref<Figure> figure = Owner().Find<Figure>();
    co_yield FiberHelper::WaitForRealtime(startDelay);
    for (std::size_t i = 0; i < animationSequence.size() && figure; ++i) {
        const bool loops = loopLastAnimation && i + 1 == animationSequence.size();
        const auto entry = SkeldaExtensions::PlayAnimation(
            *figure, 0, animationSequence[i], loops ? Loop::Yes : Loop::No, ForceUpdate::No);
        co_yield FiberHelper::WaitForRealtime(entry->Length());
    }
}

// ---------------------------------------------------------------- switching on
void ActiveObjectOnEnable::Members(MemberList& m) {
    m("listenToObjectState", listenToObjectState);
    m("activateObjects", activateObjects);
    m("onDeactivation", onDeactivation);
}

void ActiveObjectOnEnable::OnUpdate() {
    const bool isActive = listenToObjectState && listenToObjectState->ActiveSelf();
    if (isActive && !activated_) {
        activated_ = true;
        for (const Ref<Node>& node : activateObjects)
            if (node) node->SetActive(true);
    } else if (!isActive && activated_ && !deactivated_) {
        deactivated_ = true;
        onDeactivation.Run(Owner());
    }
}

// ---------------------------------------------------------------- destroying
void AutoDestroy::Members(MemberList& m) { m("destroyAfterSeconds", destroyAfterSeconds); }

void AutoDestroy::OnUpdate() {
    if (timer_ >= destroyAfterSeconds) {
        timer_ = 0;
        Owner().Destroy();
    }
    timer_ += frameClock.step;
}
