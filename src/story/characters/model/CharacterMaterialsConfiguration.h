// Which material stands for one that comes with a model made elsewhere. Only tools for content need
// it.
#pragma once
#include "foundation/records/members.h"

#include <functional>
#include <string>
#include <vector>

struct CharacterMaterialsConfiguration {
    struct MaterialConfiguration {
        // Parts of names; capitals don't count. An entry without both fits everything.
        std::string MaterialNameSearchPattern, MainTextureNameSearchPattern;
        std::string TemplateMaterial;  // its name
        void Members(MemberList& m);
        void OnMembersRead();

    private:
        std::string oldSearchPattern_;  // what older files call the first one
    };
    static constexpr const char* path = "CharacterMaterialsConfiguration";

    std::vector<MaterialConfiguration> materialConfigurations;
    void Members(MemberList& m) { m("materialConfigurations", materialConfigurations); }

    // The first that fits, or none. The callback gets one line that says why.
    const MaterialConfiguration* TryFindTemplateMaterial(
        const std::string& materialName, const std::string& mainTextureName,
        const std::function<void(const std::string&)>& logCallback) const;
};
