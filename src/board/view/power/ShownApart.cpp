#include "ShownApart.h"

#include "board/view/board/BoardEffect.h"
#include "foundation/time/clock.h"

void ShownApart::Members(MemberList& m) {
    m("distance", distance_);
    m("seconds", seconds_);
}

bool ShownApart::CanHideOthers(double time) const {
    return Owner().ActiveSelf() && time - startTime_ < seconds_;
}

// Only looks at effects that were added earlier, because those are already either shown or hidden.
void ShownApart::OnFirstRun() {
    startTime_ = frameClock.time;
    const auto* const effect = Owner().FindAbove<BoardEffect>();
    if (!effect || !effect->Owner().Parent()) return;
    const Node& own = effect->Owner();
    const std::string path = Owner().PathFrom(own);
    for (Node* const other : own.Parent()->Children()) {
        if (other == &own) return;
        if (other->name != own.name ||
            Length(Vector2(other->position) - Vector2(own.position)) >= distance_)
            continue;
        const Node* const part = other->FindNode(path);
        const auto* const alike = part ? part->Find<ShownApart>() : nullptr;
        if (alike && alike->CanHideOthers(startTime_)) return Owner().SetActive(false);
    }
}
