/*
 * Keeps a list of the side buttons' animators and plays them together on request. The prepare
 * event marks a request, and Run uses it up, starts PlayAll on the fiber and waits until that
 * ends. The interrupt event ends the fiber and stops the animators one by one. Animators can come
 * and go at any point, so the registry is asked again before each one is used.
 */
#include "FeatureSideButtonAnimations.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"

#include <algorithm>

void FeatureSideButtonAnimationsConfig::Members(MemberList& m) {
    m("Enabled", Enabled, "Enable/disable feature button animations.");
}

// ---------------------------------------------------------------- registered buttons
void FeatureSideButtonAnimatorRegistry::Register(IFeatureSideButtonAnimator& animator) {
    // A button that registers twice is kept once, otherwise its animations would be started twice.
    if (!IsRegistered(animator)) animators_.push_back(&animator);
}

void FeatureSideButtonAnimatorRegistry::Unregister(IFeatureSideButtonAnimator& animator) {
    std::erase(animators_, &animator);
}

bool FeatureSideButtonAnimatorRegistry::IsRegistered(
    const IFeatureSideButtonAnimator& animator) const {
    // Compares addresses only and reads nothing from the animator.
    return std::ranges::find(animators_, &animator) != animators_.end();
}

FeatureSideButtonAnimatorRegistry::Animators FeatureSideButtonAnimatorRegistry::Sorted() const {
    Animators sorted = animators_;
    // A greater vertical position is higher up: in one column, a button at 200 comes before one at
    // 50. Equal positions keep the order of registration.
    std::ranges::stable_sort(sorted, [](const auto* a, const auto* b) {
        if (a->GetColumn() != b->GetColumn()) return a->GetColumn() < b->GetColumn();
        return a->GetVerticalPosition() > b->GetVerticalPosition();
    });
    return sorted;
}

// ---------------------------------------------------------------- playing the animations
FeatureSideButtonAnimationsInvoker::FeatureSideButtonAnimationsInvoker(
    const FeatureSideButtonAnimatorRegistry& registry, IFeatureSideButtonAnimatorEvents& events,
    IConfigGetter<FeatureSideButtonAnimationsConfig>& config)
    : registry_(registry),
      config_(config),
      prepare_(events.PrepareAnimations.Connect([this] { waitingToRun_ = true; })),
      interrupt_(events.InterruptAnimations.Connect([this] { Interrupt(); })) {}

void FeatureSideButtonAnimationsInvoker::Interrupt() {
    fiber_.Terminate();
    // Works on a copy, as stopping an animator may change the registry. The check then skips those
    // that were removed during the loop.
    for (auto* const animator : std::vector(registry_.RegisteredAnimators()))
        if (registry_.IsRegistered(*animator)) animator->StopAnimations();
}

// A request that arrives while the animations are still playing is dropped.
Routine FeatureSideButtonAnimationsInvoker::Run() {
    // The exchange comes first, so the request is used up even if Run then returns early. Without
    // a prepare event since the last Run, nothing plays.
    if (!std::exchange(waitingToRun_, false) || IsRunning()) co_return;
    fiber_.Start(PlayAll());
    while (IsRunning()) co_yield NextStep;
}

// Starts all animations in the same frame. A button may be destroyed while it moves.
Routine FeatureSideButtonAnimationsInvoker::PlayAll() {
    if (!config_.Get()->Enabled) co_return;
    std::vector<Routine> animations;
    // Sorted returns a copy, so the loop isn't disturbed if PlayAnimations registers or removes a
    // button. RunWhile ends just the one animation whose button leaves the registry, and the
    // others play on.
    for (IFeatureSideButtonAnimator* const animator : registry_.Sorted())
        if (ShouldRunAnimator(*animator))
            animations.push_back(FiberHelper::RunWhile(
                animator->PlayAnimations(),
                [this, animator] { return registry_.IsRegistered(*animator); }));
    co_yield FiberHelper::RunParallel(std::move(animations));
}

bool FeatureSideButtonAnimationsInvoker::ShouldRunAnimator(
    const IFeatureSideButtonAnimator& animator) const {
    return registry_.IsRegistered(animator) && animator.HasAnimationsToPlay();
}
