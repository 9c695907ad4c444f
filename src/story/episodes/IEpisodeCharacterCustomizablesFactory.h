// What can be changed about the person whom an episode dresses.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"

struct Episode;

struct EpisodeCharacterCustomizable {
    CustomizableType Type = CustomizableType::Primary;
    std::string Id;  // each only once
};

struct EpisodeCharacterCustomizableCollection {
    std::vector<EpisodeCharacterCustomizable> Customizables;
};

struct IEpisodeCharacterCustomizablesFactory {
    virtual ~IEpisodeCharacterCustomizablesFactory() = default;
    // Of the present episode. None while nobody is known; ask again later.
    virtual const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() = 0;
    virtual const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(
        const Episode* episode) = 0;
};
