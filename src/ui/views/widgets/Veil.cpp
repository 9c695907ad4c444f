#include "Veil.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <algorithm>

void Veil::Members(MemberList& m) {
    m("panel", panel_, "Hidden while the panel of another dialog is in front of it");
}

void Veil::OnCreated() {
    if (const auto* const shown = Owner().Find<Graphic>()) fullAlpha_ = shown->colour.a;
}

void Veil::OnEnabled() { activeVeils_.push_back(this); }
void Veil::OnDisabled() { std::erase(activeVeils_, this); }

const Camera* Veil::GetCamera() const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    return canvas ? canvas->GetCamera() : nullptr;
}

// A view that has been created but not shown has no camera, so its veil covers nothing yet.
float Veil::Visibility() const {
    if (!GetCamera()) return 0;
    const auto* const group = Owner().Find<CanvasGroup>();
    return group ? group->alpha : 1;
}

std::pair<int, int> Veil::CameraOrder() const {
    const Camera* const camera = GetCamera();
    return camera ? std::pair(camera->order, camera->placeAmongEquals) : std::pair(0, 0);
}

// Dialogs fade in and out together with their veils. Meanwhile, the veil behind makes up the
// difference, so the game stays equally dark. Opaque backgrounds never change.
void Veil::OnEndOfFrame() {
    float covered = 0, panelCovered = 0;
    bool wasEnabledLater = false;
    for (const Veil* const other : activeVeils_) {
        if (other == this) {
            wasEnabledLater = true;
            continue;
        }
        const auto order = other->CameraOrder() <=> CameraOrder();
        if (order < 0 || (order == 0 && !wasEnabledLater)) continue;
        const float visibility = other->Visibility();
        covered = std::max(covered, visibility);
        // A dialog inside this one has the same camera, and must not hide itself with this panel.
        if (panel_ && other->panel_ && order > 0) panelCovered = std::max(panelCovered, visibility);
    }
    if (panel_) panel_->alpha = 1 - panelCovered;
    if (fullAlpha_ < 1) Show(1 - (1 - fullAlpha_) / (1 - fullAlpha_ * covered));
}

void Veil::Show(float alpha) {
    if (auto* const shown = Owner().Find<Graphic>()) shown->colour.a = alpha;
}
