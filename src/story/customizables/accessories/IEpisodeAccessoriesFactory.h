// Which accessories the person of an episode can wear, and what else can be changed about them.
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
    // Null if the episode has no person to dress, or while this person isn't loaded.
    virtual const EpisodeAccessories* TryCreateAccessories(const Episode* episode) = 0;
};
