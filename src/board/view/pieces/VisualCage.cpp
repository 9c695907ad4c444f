#include "VisualCage.h"

#include "board/elements/Cage.h"
#include "board/game/GameBoard.h"
#include "board/view/board/VisualBoard.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

void VisualCage::Members(MemberList& m) {
    m("skeletons", skeletons_);
    m("spawnAnimationName", spawnAnimationName_);
    m("hitAnimationName", hitAnimationName_);
    m("nearbyPowerAnimation", nearbyPowerAnimation_);
}

void VisualCage::OnInitialized() {
    wasHit_ =
        GetPiece().WasHit.Connect([this](const HitInfo&) { PlayAnimation(hitAnimationName_); });
    if (auto* const cages = GetVisualBoard().GetGameBoard().GetSystem<CageSystem>())
        neighbourShakes_ = cages->OnNeibourShake.Connect([this](const Piece& cage) {
            if (&cage == &GetPiece()) PlayAnimation(nearbyPowerAnimation_);
        });
}

static Routine PlayOnce(Ref<Figure> skeleton, std::string animationName) {
    if (!skeleton || !skeleton->Owner().Active() ||
        !SkeldaExtensions::HasAnimation(*skeleton, animationName))
        co_return;
    const auto entry =
        SkeldaExtensions::PlayAnimation(*skeleton, 0, animationName, Loop::No, ForceUpdate::Yes);
    while (!entry->IsOver()) co_yield NextStep;
}

// Does nothing if another animation has only just begun.
void VisualCage::PlayAnimation(const std::string& animationName) {
    constexpr double cooldown = 0.2;
    if (frameClock.time - lastAnimationTime_ < cooldown) return;
    lastAnimationTime_ = frameClock.time;
    std::vector<Routine> all;
    for (const Ref<Figure>& skeleton : skeletons_) all.push_back(PlayOnce(skeleton, animationName));
    fiber_.Start(FiberHelper::RunParallel(std::move(all)));
}
