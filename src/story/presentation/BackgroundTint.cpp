#include "BackgroundTint.h"

#include "engine/draw/fog.h"
#include "foundation/fibers/fiber_animation.h"

#include <algorithm>

namespace {
constexpr float fogStartDistance = -5, fogEndDistance = 5, farAway = 20;
}  // namespace

void BackgroundTintActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("color", Color);
    m("fade", Fade);
    m("enable", Enable);
}

Routine BackgroundTintActionLogic::Run(const BackgroundTintActionData& data, ActionRun&) {
    if (data.Fade > 0) {
        // Starts where the fog can't be seen, because no place is that deep.
        if (!sceneFog.isOn)
            sceneFog = {.isOn = true, .colour = data.Color, .start = farAway, .end = farAway};
        const float start = data.Enable ? fogStartDistance : farAway;
        const float end = data.Enable ? fogEndDistance : farAway;
        co_yield FiberAnimation::Animate(
            data.Fade, [from = sceneFog, colour = data.Color, start, end](float part) {
                part = std::clamp(part, 0.0f, 1.0f);
                sceneFog.colour = LerpNoClamp(from.colour, colour, part);
                sceneFog.start = from.start + (start - from.start) * part;
                sceneFog.end = from.end + (end - from.end) * part;
            });
    }
    sceneFog = {.isOn = data.Enable,
                .colour = data.Color,
                .start = fogStartDistance,
                .end = fogEndDistance};
}

// Also removes any fog that the place had before.
void BackgroundTintActionLogic::Cleanup(const BackgroundTintActionData&, ActionRun&) {
    sceneFog.isOn = false;
}
