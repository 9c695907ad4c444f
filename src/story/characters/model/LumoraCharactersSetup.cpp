#include "LumoraCharactersSetup.h"

#include "foundation/collections/contains.h"

void CustomizationCategoryOverrides::Members(MemberList& m) {
    m("category", category);
    m("renderOrder", renderOrder);
}

const LumoraCharactersSetup& LumoraCharactersSetup::Get() {
    static const LumoraCharactersSetup usual;
    const auto* const written = Templates::Current().FindData<LumoraCharactersSetup>(path);
    return written ? *written : usual;
}

void LumoraCharactersSetup::Members(MemberList& m) {
    m("characterLightTemplate", characterLightTemplate);
    m("customizationCategories", customizationCategories);
    m("attachmentTags", attachmentTags);
    m("categoryOverrides", categoryOverrides_);
    m("defaultCustomizationIcon", defaultCustomizationIcon);
    m("defaultBlobShadowTemplate", defaultBlobShadowTemplate);
    m("defaultBlinkSetup", defaultBlinkSetup);
    m("attachBlobShadowToBone", attachBlobShadowToBone);
    m("materialsTextureDatabaseId", materialsTextureDatabaseId);
}

void LumoraCharactersSetup::OnMembersRead() {
    if (!Contains(attachmentTags, "")) attachmentTags.insert(attachmentTags.begin(), "");
    for (const CustomizationCategoryOverrides& overrides : categoryOverrides_)
        overridesMap_[overrides.category] = overrides;
}

const CustomizationCategoryOverrides& LumoraCharactersSetup::GetCategoryOverrides(
    const std::string& category) const {
    return overridesMap_.try_emplace(category, category).first->second;
}
