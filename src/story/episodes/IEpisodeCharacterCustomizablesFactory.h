// The customizables of the person whom players dress in an episode.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"

struct Episode;

struct EpisodeCharacterCustomizable {
    CustomizableType Type = CustomizableType::Primary;
    std::string Id;  // unique
};

struct EpisodeCharacterCustomizableCollection {
    std::vector<EpisodeCharacterCustomizable> Customizables;
};

struct IEpisodeCharacterCustomizablesFactory {
    virtual ~IEpisodeCharacterCustomizablesFactory() = default;
    // For the current episode. Null if it has no person to dress, or while this person isn't
    // loaded.
    virtual const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() = 0;
    virtual const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(
        const Episode* episode) = 0;
};
