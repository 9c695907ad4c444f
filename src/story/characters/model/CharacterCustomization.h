// One look in a category of a person, such as "Hair", and sets of looks.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

// Returns 16 random bytes in base64, so no two ids are the same.
std::string NewElementId();

struct CharacterCustomization {
    std::vector<std::string> elementIds;  // the visual elements that show it, in this order
    bool isDefault = false;               // worn until something is chosen
    std::string id = NewElementId();      // must be unique among all people
    std::string formerId;  // an older look: players who chose it get this one instead
    std::string category;
    std::string name;
    bool isUserSelectable = true;
    bool isPurchasable = false;
    std::string attachmentTag;  // worn only with attachments of this tag

    void Members(MemberList& m);
    void AddElement(const std::string& elementId);
    void RemoveElement(const std::string& elementId);
    bool HasElement(const std::string& elementId) const;
};

struct CharacterLoadout {
    std::string name;
    std::vector<std::string> customizationIds, categoryIds;  // parallel lists

    void Members(MemberList& m);
    std::string GetCustomization(const std::string& category) const;  // empty if there is none
    void SetCustomization(const std::string& category, const std::string& customizationId);
    std::string GetIconId(const std::string& characterId) const {
        return GetIconId(characterId, name);
    }
    static std::string GetIconId(const std::string& characterId, const std::string& loadoutId) {
        return characterId + "lo" + loadoutId;
    }
};
