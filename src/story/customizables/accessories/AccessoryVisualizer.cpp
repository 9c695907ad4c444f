#include "AccessoryVisualizer.h"

#include "engine/node/node.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"

void AccessoryVisualizer::Members(MemberList& m) {
    m("customizableType", customizableType_);
    m("category", category);
    m("preferredVariationIds", preferredVariationIds);
}

// Search::All, because people are inactive while they are created.
const CharacterCustomizationConfiguration* AccessoryVisualizer::FindCharacterConfiguration() const {
    return Owner().FindAbove<CharacterCustomizationConfiguration>(Search::All);
}

const std::string& AccessoryVisualizer::CustomizableId() const {
    if (!propId_.empty()) return propId_;
    if (characterID_.empty())
        if (const auto* const sheet = FindCharacterConfiguration())
            characterID_ = sheet->characterGuid;
    return propId_ = characterID_ + category;
}
