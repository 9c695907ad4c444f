#include "ScaleUpChildrenWithDelay.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/running_work.h"
#include "foundation/records/members.h"

#include <algorithm>

void ScaleUpChildrenWithDelay::Members(MemberList& m) {
    m("stagger", stagger_, "Seconds between one child and the next");
    m("scaleUpDuration", scaleUpDuration_);
    m("curve", curve_);
    m("curveOut", curveOut_);
}

// Registered as running work, so that commands don't press buttons that haven't appeared yet.
static Routine RunAll(std::vector<Routine> all) {
    const auto work = RunningWork::Add("parts of a view", [] { return true; });
    co_yield FiberHelper::RunParallel(std::move(all));
}

Routine ScaleUpChildrenWithDelay::AnimateIn() {
    std::vector<Routine> all;
    for (Node* const child : Owner().Children()) {
        all.push_back(ScaleChild(*child, {}, child->scale, curve_, stagger_ * float(all.size())));
        child->scale = {};
    }
    return RunAll(std::move(all));
}

Routine ScaleUpChildrenWithDelay::AnimateOut() {
    std::vector<Routine> all;
    for (Node* const child : Owner().Children())
        all.push_back(
            ScaleChild(*child, child->scale, {}, curveOut_, stagger_ * float(all.size())));
    return RunAll(std::move(all));
}

Routine ScaleUpChildrenWithDelay::ScaleChild(Ref<Node> child, Vector3 from, Vector3 to, Curve curve,
                                             float delay) const {
    const float duration = scaleUpDuration_;
    co_yield FiberHelper::Wait(delay);
    co_yield FiberAnimation::Animate(duration, std::move(curve), [child, from, to](float part) {
        if (child) child->scale = from + (to - from) * std::clamp(part, 0.0f, 1.0f);
    });
}
