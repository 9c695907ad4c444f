// One look of a category of a person ("Hair"), and sets of them.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

// 24 letters that nobody has used before.
std::string NewElementId();

struct CharacterCustomization {
    std::vector<std::string> elementIds;  // the visual elements that show it, in this order
    bool isDefault = false;               // worn as long as nothing is chosen
    std::string id = NewElementId();      // no two people may share one
    std::string formerId;  // of a look that this one has replaced: who has chosen it wears this one
    std::string category;
    std::string name;
    bool isUserSelectable = true;
    bool isPurchasable = false;
    std::string attachmentTag;  // worn only with things of this tag

    void Members(MemberList& m);
    void AddElement(const std::string& elementId);
    void RemoveElement(const std::string& elementId);
    bool HasElement(const std::string& elementId) const;
};

struct CharacterLoadout {
    std::string name;
    std::vector<std::string> customizationIds, categoryIds;  // side by side

    void Members(MemberList& m);
    std::string GetCustomization(const std::string& category) const;  // empty: none
    void SetCustomization(const std::string& category, const std::string& customizationId);
    std::string GetIconId(const std::string& characterId) const {
        return GetIconId(characterId, name);
    }
    static std::string GetIconId(const std::string& characterId, const std::string& loadoutId) {
        return characterId + "lo" + loadoutId;
    }
};
