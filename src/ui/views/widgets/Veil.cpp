#include "Veil.h"

#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "engine/node/node.h"

#include <algorithm>

void Veil::OnCreated() {
    if (const auto* const shown = Owner().Find<Graphic>()) full_ = shown->colour.a;
}

void Veil::OnEnabled() { inOrder_.push_back(this); }
void Veil::OnDisabled() { std::erase(inOrder_, this); }

// Dialogs fade as groups: while one comes or goes, the veil behind it makes up for what it lacks,
// so that the game stays as dark as it is. An opaque ground is no veil.
void Veil::OnEndOfFrame() {
    if (full_ >= 1) return;
    float covered = 0;
    for (auto other = inOrder_.rbegin(); other != inOrder_.rend() && *other != this; ++other) {
        const auto* const group = (*other)->Owner().Find<CanvasGroup>();
        covered = std::max(covered, group ? group->alpha : 1);
    }
    if (auto* const shown = Owner().Find<Graphic>())
        shown->colour.a = 1 - (1 - full_) / (1 - full_ * covered);
}
