/*
 * Works out which person a place for looks belongs to and the id under which it is customized. The
 * person is found through the sheet on a node above, and the ids are kept once known.
 */
#include "CharacterCustomizationVisualizer.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"

// The two ids aren't listed here; they are derived from the node.
void CharacterCustomizationVisualizer::Members(MemberList& m) {
    m("category", Category);
    m("customizableType", customizableType_);
}

// Search::All, because people are inactive while they are created.
static std::string FindParentCharacterId(const Node& node) {
    const auto* const sheet = node.FindAbove<CharacterCustomizationConfiguration>(Search::All);
    return sheet ? sheet->characterGuid : std::string();
}

void CharacterCustomizationVisualizer::AutoDetectCharacter() {
    if (std::string id = FindParentCharacterId(Owner()); !id.empty()) characterID_ = std::move(id);
}

// "Wrenna" and "Hair" give "WrennaHair". Once made, the id no longer follows changes to Category;
// an id that was set beforehand is kept.
const std::string& CharacterCustomizationVisualizer::CustomizableId() const {
    if (characterID_.empty()) characterID_ = FindParentCharacterId(Owner());
    if (propId_.empty()) propId_ = characterID_ + Category;
    return propId_;
}
