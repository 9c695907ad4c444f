// Looks up customizables in places that aren't loaded.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct CustomizableVariationInfo {
    std::string id;
    bool selectable = false;  // the player can choose it

    void Members(MemberList& m) {
        m("id", id);
        m("selectable", selectable);
    }
};

struct CustomizableInfo {
    std::string id, group;
    std::string defaultVariationId;  // may be empty
    std::vector<CustomizableVariationInfo> variations;

    void Members(MemberList& m) {
        m("id", id);
        m("group", group);
        m("dvid", defaultVariationId);
        m("variations", variations);
    }
};

struct ICustomizableInfoGetter {
    virtual ~ICustomizableInfoGetter() = default;
    virtual const CustomizableInfo* TryGetCustomizableInfo(const std::string& id) = 0;  // or null
};
