// Tells of customizables in places that aren't loaded.
#pragma once
#include <string>
#include <vector>

struct CustomizableVariationInfo {
    std::string id;
    bool selectable = false;  // by the player
};

struct CustomizableInfo {
    std::string id, group;
    std::string defaultVariationId;  // may be empty
    std::vector<CustomizableVariationInfo> variations;
};

struct ICustomizableInfoGetter {
    virtual ~ICustomizableInfoGetter() = default;
    virtual const CustomizableInfo* TryGetCustomizableInfo(const std::string& id) = 0;  // or none
};

// Until there is a list of all of them: only what is loaded is known.
struct NoCustomizableInfos final : ICustomizableInfoGetter {
    const CustomizableInfo* TryGetCustomizableInfo(const std::string&) override { return nullptr; }
};
