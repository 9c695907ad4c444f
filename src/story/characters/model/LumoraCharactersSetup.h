// What all people share, out of content/LumoraCharactersSetup.json.
#pragma once
#include "engine/node/template_path.h"

#include <map>

struct CustomizationCategoryOverrides {
    std::string category;
    int renderOrder = 0;  // of its layers on a layered texture
    void Members(MemberList& m);
};

class LumoraCharactersSetup {
public:
    static constexpr const char* path = "LumoraCharactersSetup";
    static constexpr int charactersLayer = 9;  // that of their nodes

    static const LumoraCharactersSetup& Get();
    void Members(MemberList& m);
    void OnMembersRead();

    TemplatePath characterLightTemplate, defaultBlobShadowTemplate, defaultBlinkSetup;
    // What can be chosen of a person, in this order.
    std::vector<std::string> customizationCategories{"Hair",  "HairColor", "Legs", "Feet",
                                                     "Torso", "Ears",      "Face", "Hands"};
    // Of what people carry. The empty one stands for none.
    std::vector<std::string> attachmentTags{"", "FlatShoes", "HighHeels"};
    std::string defaultCustomizationIcon;
    std::string attachBlobShadowToBone = "_Root";
    std::string materialsTextureDatabaseId;

    // Of a category that nobody has written anything about, too.
    const CustomizationCategoryOverrides& GetCategoryOverrides(const std::string& category) const;

private:
    std::vector<CustomizationCategoryOverrides> categoryOverrides_;
    mutable std::map<std::string, CustomizationCategoryOverrides> overridesMap_;
};
