#include "VisualMagicToMagic.h"

#include "VisualMagic.h"
#include "board/view/surfaces/VisualBoardDarkening.h"
#include "foundation/fibers/fiber_animation.h"

void VisualMagicToMagic::Members(MemberList& m) {
    m("buildUpEffect", buildUpEffect_);
    m("blastEffect", blastEffect_);
    m("blastSound", blastSound_);
}

// The rules have taken both pieces off their cells, so the one that is left is drawn where they
// met.
Routine VisualMagicToMagic::RunVisualCombo(MagicToMagic* combo) {
    const VisualPiece* const piece = VisualBoard().GetVisualPiece(*combo->Input().pieceA);
    const Ref<VisualMagic> magic = piece ? piece->Owner().Find<VisualMagic>() : nullptr;
    if (!magic) co_return;
    const Ref<VisualBoardDarkening> darkening = VisualBoard().Owner().Find<VisualBoardDarkening>();
    if (darkening) {
        darkening->PlaceInFront(magic->EffectPivot());
        darkening->EnableDarkness();
    }
    co_yield OnExit([darkening] {
        if (darkening) darkening->DisableDarkness();
    });

    const int numAttacks = combo->NumAttacks();
    Node& look = magic->Owner();
    const Vector2 origin = Vector2(combo->Input().origin) + VisualBoard().NormalPieceOffset();
    const Vector3 effectAt(origin.x, origin.y, look.position.z + magic->EffectPivot().position.z);
    const Vector3 at(effectAt.x, effectAt.y, look.position.z - 1);  // between its effects
    SpawnEffectInstance(VisualBoard(), buildUpEffect_, effectAt);
    int blasts = 0;
    const Connection blasted = combo->OnBlast.Connect([&, this] {
        ++blasts;
        if (numAttacks > 1 && darkening) darkening->DisableDarkness();
        if (numAttacks > 1 && magic) magic->PlayActiveCycleAnimation();
        SpawnEffectInstance(VisualBoard(), blastEffect_, effectAt - Vector3(0, 0, 2));
        VisualBoard().SoundPlayer().Play(blastSound_);
    });
    magic->StartMagicToMagicAnimation(combo->Input());
    for (; magic && blasts < numAttacks; co_yield NextStep) look.position = at;

    constexpr float vanishing = 0.3f;  // seconds
    if (!magic) co_return;
    const Vector3 scale = look.scale;
    co_yield FiberAnimation::Animate(vanishing, [=, &look](float part) {
        if (!magic) return;
        look.position = at;
        look.scale = {scale.x * (1 - part), scale.y * (1 - part), scale.z};
    });
}
