#include "skelda_time_setter.h"

void SkeldaTimeSetter::Members(MemberList& m) {
    m("figure", skeletonGraphic_);
    m("time", time, "Seconds");
}

void SkeldaTimeSetter::OnEndOfFrame() {
    const auto entry = skeletonGraphic_ ? skeletonGraphic_->Current(0) : nullptr;
    if (!entry || entry->Time() == time) return;
    entry->SetTime(time);
    skeletonGraphic_->Advance(0);
}
