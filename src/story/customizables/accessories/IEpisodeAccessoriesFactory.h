// What the person whom an episode dresses can put on, and what else can be changed about her.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"

#include <map>

struct Episode;

struct EpisodeCustomizable {
    CustomizableType customizableType = CustomizableType::Primary;
    std::string id;
};
struct EpisodeAccessory : EpisodeCustomizable {
    std::string category;
};
struct EpisodeAccessories {
    std::vector<EpisodeAccessory> accessories;
    std::map<CustomizableType, std::vector<EpisodeCustomizable>> nonAccessories;
};

struct IEpisodeAccessoriesFactory {
    virtual ~IEpisodeAccessoriesFactory() = default;
    // None while nobody is known; ask again later.
    virtual const EpisodeAccessories* TryCreateAccessories(const Episode* episode) = 0;
};
