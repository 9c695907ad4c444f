#include "CharacterMaterialsConfiguration.h"

#include "foundation/text/strings.h"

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

static bool MatchesPattern(const std::string& name, const std::string& pattern) {
    return !pattern.empty() && ContainsIgnoringCase(name, pattern);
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
        else if (MatchesPattern(materialName, byName))
            reason = "it contains \"" + byName + "\"";
        else if (MatchesPattern(mainTextureName, byTexture))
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
