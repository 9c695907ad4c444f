// Which effect belongs to which part of somebody's look: content/CharacterCustomizationTransition-
// Database.json. An effect has the name of its file.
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

    std::vector<CharacterCustomizationTransitionMapping> Mappings;  // the first that fits counts
    std::vector<TemplatePath> additionalStoryEffects;               // only scenes name them
    void Members(MemberList& m);

    std::optional<CharacterCustomizationTransitionMapping> TryGetEffectMapping(
        const std::string& category) const;
    std::optional<CharacterCustomizationTransitionMapping> TryGetEffect(
        const std::string& effectName) const;
    std::vector<std::string> AllEffectNames() const;  // for the check of scenes
};
