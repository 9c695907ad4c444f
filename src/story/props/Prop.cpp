#include "Prop.h"

#include "engine/node/node.h"
#include "foundation/records/marks.h"

// tools/archives also reads the members of props by name. If you rename one, change it there, too,
// otherwise the furniture has no icons.
void PropVariation::Members(MemberList& m) {
    m("id", id_);
    m("name", name, Mark::SourceText);
    m("template", templateReference, "The name of its template in the furniture archives");
    m("isUserSelectable", isUserSelectable_);
    m("hides", staticObjectsToDisable_, "Hidden while this is shown");
}

void PropVariation::SetStaticObjectsActive(bool active) const {
    for (const Ref<Node>& object : staticObjectsToDisable_)
        if (object) object->SetActive(active);
}

void Prop::Members(MemberList& m) {
    m("id", id_);
    m("name", name_, Mark::SourceText);
    m("defaultVariationId", defaultVariationId_, "Shown until the player has chosen");
    m("variations", variations_);
}

std::vector<SharedVariation> Prop::Variations() const {
    std::vector<SharedVariation> all;
    for (const PropVariation& variation : variations_)
        all.emplace_back(shared_from_this(), &variation);
    return all;
}
