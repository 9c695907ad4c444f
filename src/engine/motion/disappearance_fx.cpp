#include "disappearance_fx.h"

void DisappearanceFX::OnUpdate() {
    constexpr float nearlyGone = 0.1f;
    if (popped_ || Owner().scale.x >= nearlyGone) return;
    popped_ = true;
    if (Node* const effect = fx_.Copy(Owner().Scene())) {
        effect->SetWorldPosition(Owner().WorldPosition());
        effect->SetWorldRotation(Owner().WorldRotation());
    }
}
