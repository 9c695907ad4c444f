#include "Veil.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "engine/node/node.h"

#include <algorithm>

void Veil::OnCreated() {
    if (const auto* const shown = Owner().Find<Graphic>()) fullAlpha_ = shown->colour.a;
}

void Veil::OnEnabled() { activeVeils_.push_back(this); }
void Veil::OnDisabled() { std::erase(activeVeils_, this); }

// A view that has been created but not shown has no camera, so its veil covers nothing yet.
float Veil::Visibility() const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    if (canvas && !canvas->GetCamera()) return 0;
    const auto* const group = Owner().Find<CanvasGroup>();
    return group ? group->alpha : 1;
}

// Dialogs fade in and out together with their veils. Meanwhile, the veil behind makes up the
// difference, so the game stays equally dark. Opaque backgrounds never change.
void Veil::OnEndOfFrame() {
    if (fullAlpha_ >= 1) return;
    float covered = 0;
    for (auto other = activeVeils_.rbegin(); other != activeVeils_.rend() && *other != this;
         ++other)
        covered = std::max(covered, (*other)->Visibility());
    Show(1 - (1 - fullAlpha_) / (1 - fullAlpha_ * covered));
}

void Veil::Show(float alpha) {
    if (auto* const shown = Owner().Find<Graphic>()) shown->colour.a = alpha;
}
