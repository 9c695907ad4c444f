/*
 * Lists the fields of the shop's configuration under the names they have in the documents, which
 * differ from some of the C++ names.
 */
#include "ShopConfig.h"

#include "ShopStyles.h"
#include "foundation/records/marks.h"
#include "foundation/types/schema.h"

// Members passes these by address, so they are static and outlive each call.
static const SchemaNote gemPackStyles{.schemaEnum = GemPackStyles::identifier},
    specialPackStyles{.schemaEnum = SpecialPackStyles::identifier};

void ShopGemPackConfig::Members(MemberList& m) {
    m("Identifier", Id);
    m("StyleIdentifier", StyleId, {"", 0, &gemPackStyles});
    m("Purchase", purchase);
}

void ShopSpecialPackConfig::Members(MemberList& m) {
    m("Identifier", Id);
    // Marked as source text because it is translated only when the pack is shown, through L::Get.
    m("Title", Title, Mark::SourceText);
    m("Subtitle", Subtitle, Mark::SourceText);
    m("StyleIdentifier", StyleId, {"", 0, &specialPackStyles});
    m("Purchase", purchase);
}

void ShopConfig::Members(MemberList& m) {
    m("SpecialPacks", SpecialPacks);
    m("FirstShownSpecialPacks", FirstShownSpecialPacks);
    m("GemPacks", GemPacks);
    m("FirstShownGemPacks", FirstShownGemPacks);
}
