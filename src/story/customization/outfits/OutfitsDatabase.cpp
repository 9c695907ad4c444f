#include "OutfitsDatabase.h"

#include "engine/node/checking_content.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"

#include <algorithm>

void OutfitDatabaseItem::Members(MemberList& m) {
    m("id", id);
    m("displayName", displayName, Mark::SourceText);
    m("characterName", characterName);
    m("textureId", textureId);
    m("price", price, AtLeast(0));
    m("category", category);
    if (isCheckingContent && !price) m.ReportError(Format("\"{0}\" has no price", id));
}

void OutfitsDatabase::Members(MemberList& m) {
    m("outfits", outfits);
    m("priceItemId", priceItemId);
}

const OutfitDatabaseItem* OutfitsDatabase::GetOutfitById(const std::string& id) const {
    const auto found = std::ranges::find(outfits, id, &OutfitDatabaseItem::id);
    return found == outfits.end() ? nullptr : &*found;
}
