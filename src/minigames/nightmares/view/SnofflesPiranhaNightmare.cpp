#include "SnofflesPiranhaNightmare.h"

#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/random.h"

void SnofflesPiranhaNightmareBackgroundContent::Members(MemberList& m) {
    NightmareBackgroundContent::Members(m);
    m("piranhas", piranhas_);
    m("piranhasAnimations", piranhasAnimations_);
    m("minWaitTimeBetweenAnimations", minWaitTimeBetweenAnimations_);
    m("maxWaitTimeBetweenAnimations", maxWaitTimeBetweenAnimations_);
}

void SnofflesPiranhaNightmareBackgroundContent::OnSceneBegins() {
    if (piranhasAnimations_.empty()) return;
    for (const Ref<Figure>& piranha : piranhas_)
        skeldaFibers_.emplace_back(RunPiranhaAnimation(piranha));
}

Routine SnofflesPiranhaNightmareBackgroundContent::RunPiranhaAnimation(Ref<Figure> piranha) const {
    co_yield OnExit([piranha] {
        if (piranha) piranha->ClearTracks();
    });
    while (piranha) {
        const int picked = VellumRandom().Range(0, int(piranhasAnimations_.size()));
        co_yield FiberHelper::Wait(VellumRandom().RangeFloat(minWaitTimeBetweenAnimations_,
                                                             maxWaitTimeBetweenAnimations_));
        if (areFed_) co_return;
        PlayDangerSound();
        co_yield SkeldaExtensions::PlayUntilEnd(piranha, piranhasAnimations_[std::size_t(picked)]);
        if (piranha) piranha->ClearTracks();
        co_yield NextStep;
    }
}

Routine SnofflesPiranhaNightmareBackgroundContent::AnimateOut() {
    skeldaFibers_.clear();
    co_return;
}

void SnofflesPiranhaNightmareBackgroundContent::OnDestroyed() {
    skeldaFibers_.clear();
    NightmareBackgroundContent::OnDestroyed();
}
