#include "RarityPivot.h"

void PivotInfo::Members(MemberList& m) {
    m("rarity", rarity);
    m("pivot", pivot);
}

void RarityPivot::Members(MemberList& m) { m("pivots", pivots_); }

void RarityPivot::UpdateUI(Rarity rarity) {
    for (const PivotInfo& info : pivots_) info.pivot->SetActive(info.rarity == rarity);
}
