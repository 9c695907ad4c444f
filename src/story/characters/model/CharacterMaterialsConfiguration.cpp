#include "CharacterMaterialsConfiguration.h"

#include <algorithm>
#include <cctype>
#include <utility>

void CharacterMaterialsConfiguration::MaterialConfiguration::Members(MemberList& m) {
    m("SearchPattern", oldSearchPattern_, Mark::LeaveOut);
    m("MaterialNameSearchPattern", MaterialNameSearchPattern);
    m("MainTextureNameSearchPattern", MainTextureNameSearchPattern);
    m("TemplateMaterial", TemplateMaterial);
}

void CharacterMaterialsConfiguration::MaterialConfiguration::OnMembersRead() {
    if (!oldSearchPattern_.empty())
        MaterialNameSearchPattern = std::exchange(oldSearchPattern_, {});
}

static bool Fits(const std::string& name, const std::string& pattern) {
    const auto small = [](char c) { return std::tolower(static_cast<unsigned char>(c)); };
    return !pattern.empty() && !std::ranges::search(name, pattern, {}, small, small).empty();
}

auto CharacterMaterialsConfiguration::TryFindTemplateMaterial(
    const std::string& materialName, const std::string& mainTextureName,
    const std::function<void(const std::string&)>& logCallback) const
    -> const MaterialConfiguration* {
    for (const MaterialConfiguration& one : materialConfigurations) {
        const std::string &byName = one.MaterialNameSearchPattern,
                          &byTexture = one.MainTextureNameSearchPattern;
        std::string reason;
        if (byName.empty() && byTexture.empty())
            reason = "it's the default";
        else if (Fits(materialName, byName))
            reason = "it contains \"" + byName + "\"";
        else if (Fits(mainTextureName, byTexture))
            reason = "the texture name " + mainTextureName + " contains \"" + byTexture + "\"";
        else
            continue;
        logCallback("Using template material " + one.TemplateMaterial + " for " + materialName +
                    " because " + reason);
        return &one;
    }
    logCallback("No template material found for " + materialName);
    return nullptr;
}
