/*
 * Lists the stored fields of fabric types and their database, and finds a type or its texture by
 * id.
 */
#include "FabricTypeDatabase.h"

#include "engine/draw/picture.h"
#include "foundation/records/members.h"

#include <algorithm>

void FabricType::LuminanceCurve::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("z", z);
    m("w", w);
}

void FabricType::Members(MemberList& m) {
    m("id", id);
    m("lutTexture", lutTexture.picture);
    m("reflectionEnabled", reflectionEnabled);
    m("reflectionPower", reflectionPower);
    m("reflectionLuminanceCurve", reflectionLuminanceCurve);
}

void FabricTypeDatabase::Members(MemberList& m) {
    m("fabricTypes", fabricTypes);
    m("defaultLutTexture", defaultLutTexture.picture);
}

// If two types have the same id, the first one wins. The result points into fabricTypes, so it is
// no longer valid once that vector changes its elements.
const FabricType* FabricTypeDatabase::TryFindFabricType(const std::string& id) const {
    const auto found = std::ranges::find(fabricTypes, id, &FabricType::id);
    return found == fabricTypes.end() ? nullptr : &*found;
}

SharedTexture FabricTypeDatabase::GetFabricLutTexture(const std::string& id) const {
    // The default is only for ids that no type has. A known type gives its own texture, whatever
    // that is.
    const FabricType* const type = TryFindFabricType(id);
    return (type ? type->lutTexture : defaultLutTexture).Texture();
}
