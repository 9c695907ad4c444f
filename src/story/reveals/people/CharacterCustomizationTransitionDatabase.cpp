#include "CharacterCustomizationTransitionDatabase.h"

#include <algorithm>

using Mapping = CharacterCustomizationTransitionMapping;

void Mapping::Members(MemberList& m) {
    m("category", Category);
    m("effectTemplate", EffectTemplate);
}

std::string Mapping::EffectName() const {
    const std::string& path = EffectTemplate;
    return path.substr(path.rfind('/') + 1);
}

void CharacterCustomizationTransitionDatabase::Members(MemberList& m) {
    m("mappings", Mappings);
    m("additionalStoryEffects", additionalStoryEffects);
}

static std::optional<Mapping> First(const std::vector<Mapping>& mappings, const auto& fits) {
    const auto found = std::ranges::find_if(mappings, fits);
    return found != mappings.end() ? std::optional(*found) : std::nullopt;
}

std::optional<Mapping> CharacterCustomizationTransitionDatabase::TryGetEffectMapping(
    const std::string& category) const {
    return First(Mappings, [&](const Mapping& one) { return one.Category == category; });
}

std::optional<Mapping> CharacterCustomizationTransitionDatabase::TryGetEffect(
    const std::string& effectName) const {
    std::vector<Mapping> all = Mappings;
    for (const TemplatePath& effect : additionalStoryEffects) all.push_back({"", effect});
    return First(all, [&](const Mapping& one) {
        return one.EffectTemplate && one.EffectName() == effectName;
    });
}

std::vector<std::string> CharacterCustomizationTransitionDatabase::AllEffectNames() const {
    std::vector<std::string> names;
    for (const TemplatePath& effect : additionalStoryEffects)
        names.push_back(Mapping{"", effect}.EffectName());
    for (const Mapping& mapping : Mappings)
        if (mapping.EffectTemplate) names.push_back(mapping.EffectName());
    return names;
}
