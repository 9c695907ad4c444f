#include "VisualMagicToMagic.h"

#include "VisualMagic.h"
#include "foundation/time/clock.h"

#include <algorithm>

void VisualMagicToMagic::Members(MemberList& m) {
    m("buildUpEffect", buildUpEffect_);
    m("blastEffect", blastEffect_);
    m("buildUpSize", buildUpSize_);
    m("spin", spin_);
}

namespace {
struct MagicDance {
    Ref<Node> piece, look;
    Vector3 at;
    Curve size;
    float spin;
    std::shared_ptr<int> blastsLeft;
    Connection blasted;
};

Routine Dance(MagicDance dance) {
    constexpr float vanishing = 0.3f;  // seconds, from the last blast on
    float left = vanishing;
    for (float time = 0; dance.look && left > 0; time += frameClock.step) {
        if (*dance.blastsLeft <= 0) left -= frameClock.step;
        const float size = dance.size(time) * std::max(left, 0.0f) / vanishing;
        dance.piece->position = dance.at;
        dance.look->scale = {size, size, 1};
        dance.look->turn = Turn::FromAngles({0, 0, dance.spin * time * time});
        co_yield NextStep;
    }
}
}  // namespace

void VisualMagicToMagic::ShowCombo(MagicToMagic& combo, const ComboLogicInput& input) {
    const VisualPiece* const piece = VisualBoard().GetVisualPiece(*input.pieceA);
    const auto* const magic = piece ? piece->Owner().Find<VisualMagic>() : nullptr;
    if (!magic || !magic->EffectPivot()) return;
    const Vector3 at(float(input.origin.x), float(input.origin.y), -16);
    SpawnEffectInstance(VisualBoard(), buildUpEffect_, at + Vector3(0, 0, 1));
    const auto blastsLeft = std::make_shared<int>(combo.NumAttacks());
    Connection blasted = combo.OnBlast.Connect([this, blastsLeft, at] {
        --*blastsLeft;
        SpawnEffectInstance(VisualBoard(), blastEffect_, at - Vector3(0, 0, 1));
    });
    Run(Dance({piece->Owner(), magic->EffectPivot(), at, buildUpSize_, spin_, blastsLeft,
               std::move(blasted)}));
}
