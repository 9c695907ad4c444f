// Settings that all people share, from content/LumoraCharactersSetup.json.
#pragma once
#include "engine/node/template_path.h"
#include "story/cameras/RenderLayers.h"

#include <map>

struct CustomizationCategoryOverrides {
    std::string category;
    int renderOrder = 0;  // of its layers on a layered texture
    void Members(MemberList& m);
};

class LumoraCharactersSetup {
public:
    static constexpr const char* path = "LumoraCharactersSetup";
    static constexpr int charactersLayer = RenderLayers::Characters;  // except during reveals

    static const LumoraCharactersSetup& Get();
    void Members(MemberList& m);
    void OnMembersRead();

    // defaultBlobShadowTemplate has no effect: the shadow is in content/People/Body.json.
    TemplatePath characterLightTemplate, defaultBlobShadowTemplate, defaultBlinkSetup;
    // The categories in which people can be changed, in this order.
    std::vector<std::string> customizationCategories{"Hair",  "HairColor", "Legs", "Feet",
                                                     "Torso", "Ears",      "Face", "Hands"};
    // Tags of attachments. The empty one means no tag.
    std::vector<std::string> attachmentTags{"", "FlatShoes", "HighHeels"};
    std::string defaultCustomizationIcon;
    std::string attachBlobShadowToBone = "_Root";
    std::string materialsTextureDatabaseId;

    // Returns default values if the content has none for this category.
    const CustomizationCategoryOverrides& GetCategoryOverrides(const std::string& category) const;

private:
    std::vector<CustomizationCategoryOverrides> categoryOverrides_;
    mutable std::map<std::string, CustomizationCategoryOverrides> overridesMap_;
};
