// The effect for each part of people's looks, from
// content/CharacterCustomizationTransitionDatabase.json. Effects have the names of their files.
// Hair and its colour are chosen together, so they need the same effect. Otherwise two effects are
// played, one after the other.
#pragma once
#include "engine/node/template_path.h"

#include <optional>

struct CharacterCustomizationTransitionMapping {
    std::string Category;  // "Hair"
    TemplatePath EffectTemplate;
    void Members(MemberList& m);
    std::string EffectName() const;  // empty without a template
};

struct CharacterCustomizationTransitionDatabase {
    static constexpr const char* path = "CharacterCustomizationTransitionDatabase";

    std::vector<CharacterCustomizationTransitionMapping> Mappings;  // the first match wins
    std::vector<TemplatePath> additionalStoryEffects;               // only if a scene names them
    void Members(MemberList& m);

    std::optional<CharacterCustomizationTransitionMapping> TryGetEffectMapping(
        const std::string& category) const;
    std::optional<CharacterCustomizationTransitionMapping> TryGetEffect(
        const std::string& effectName) const;
    std::vector<std::string> AllEffectNames() const;
};
