#include "CharacterCustomization.h"

#include "foundation/collections/contains.h"
#include "foundation/files/hash.h"
#include "foundation/records/marks.h"
#include "foundation/text/base64.h"

#include <algorithm>

std::string NewElementId() { return ToBase64(RandomBytes(16)); }

void CharacterCustomization::Members(MemberList& m) {
    m("elementIds", elementIds);
    m("isDefault", isDefault);
    m("id", id);
    m("formerId", formerId);
    m("category", category);
    m("name", name, Mark::SourceText);
    m("isUserSelectable", isUserSelectable);
    m("isPurchasable", isPurchasable);
    m("attachmentTag", attachmentTag);
}

void CharacterCustomization::AddElement(const std::string& elementId) {
    if (!HasElement(elementId)) elementIds.push_back(elementId);
}

void CharacterCustomization::RemoveElement(const std::string& elementId) {
    const auto found = std::ranges::find(elementIds, elementId);
    if (found != elementIds.end()) elementIds.erase(found);
}

bool CharacterCustomization::HasElement(const std::string& elementId) const {
    return Contains(elementIds, elementId);
}

// ---------------------------------------------------------------- loadouts
void CharacterLoadout::Members(MemberList& m) {
    m("name", name);
    m("customizationIds", customizationIds);
    m("categoryIds", categoryIds);
}

std::string CharacterLoadout::GetCustomization(const std::string& category) const {
    const auto index = std::size_t(std::ranges::find(categoryIds, category) - categoryIds.begin());
    return index < std::min(categoryIds.size(), customizationIds.size()) ? customizationIds[index]
                                                                         : "";
}

void CharacterLoadout::SetCustomization(const std::string& category,
                                        const std::string& customizationId) {
    const auto index = std::size_t(std::ranges::find(categoryIds, category) - categoryIds.begin());
    if (index < std::min(categoryIds.size(), customizationIds.size())) {
        customizationIds[index] = customizationId;
    } else {
        customizationIds.push_back(customizationId);
        categoryIds.push_back(category);
    }
}
