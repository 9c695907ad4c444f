#include "CharacterCustomizablesFinder.h"

#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/episodes/IEpisodeCharacterCustomizablesFactory.h"

#include <algorithm>

std::vector<SharedCustomizable>
CharacterCustomizablesFinder::FindCustomizablesWithSameTypeAsCustomizable(
    const ICustomizable& customizable) const {
    if (const auto* const all = episodeCustomizables_.TryCreateCustomizables())
        for (const EpisodeCharacterCustomizable& one : all->Customizables)
            if (one.Id == customizable.Id()) return FindCustomizablesWithType(one.Type);
    return {};
}

std::vector<SharedCustomizable> CharacterCustomizablesFinder::FindCustomizablesWithType(
    CustomizableType type) const {
    std::vector<SharedCustomizable> found;
    if (const auto* const all = episodeCustomizables_.TryCreateCustomizables())
        for (const EpisodeCharacterCustomizable& one : all->Customizables)
            if (one.Type == type && visibility_.IsVisible(one.Id, type))
                if (auto known = customizablesRegistry_.TryGetCustomizableFromId(one.Id))
                    found.push_back(std::move(known));
    return found;
}

bool CharacterCustomizablesFinder::IsAnyVisibleWithType(CustomizableType type) const {
    const auto* const all = episodeCustomizables_.TryCreateCustomizables();
    return all && std::ranges::any_of(all->Customizables, [&](const auto& one) {
               return one.Type == type && visibility_.IsVisible(one.Id, type);
           });
}
