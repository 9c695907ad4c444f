// Chooses replacements for the materials of models that were made elsewhere. Only content tools
// need this.
#pragma once
#include "foundation/records/members.h"

#include <functional>
#include <string>
#include <vector>

struct CharacterMaterialsConfiguration {
    struct MaterialConfiguration {
        // Parts of names, ignoring case. An entry with neither fits everything.
        std::string MaterialNameSearchPattern, MainTextureNameSearchPattern;
        std::string TemplateMaterial;  // the material's name
        void Members(MemberList& m);
        void OnMembersRead();

    private:
        std::string oldSearchPattern_;  // MaterialNameSearchPattern in older files
    };
    static constexpr const char* path = "CharacterMaterialsConfiguration";

    std::vector<MaterialConfiguration> materialConfigurations;
    void Members(MemberList& m) { m("materialConfigurations", materialConfigurations); }

    // The first entry that fits, or null. The callback gets one line with the reason.
    const MaterialConfiguration* TryFindTemplateMaterial(
        const std::string& materialName, const std::string& mainTextureName,
        const std::function<void(const std::string&)>& logCallback) const;
};
