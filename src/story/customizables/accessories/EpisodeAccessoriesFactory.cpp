#include "EpisodeAccessoriesFactory.h"

#include "AccessoryVisualizer.h"
#include "engine/node/node.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/episodes/WardrobeCharacter.h"
#include "story/episodes/model/Episode.h"

static EpisodeAccessories WhatCanBeChanged(const Node& person) {
    EpisodeAccessories found;
    for (const auto* const one : person.FindAllBelow<ICustomizableVisualizer>(Search::All)) {
        const EpisodeCustomizable customizable{one->Type(), one->CustomizableId()};
        if (const auto* const accessory = dynamic_cast<const AccessoryVisualizer*>(one))
            found.accessories.push_back({customizable, accessory->category});
        else
            found.nonAccessories[one->Type()].push_back(customizable);
    }
    return found;
}

const EpisodeAccessories* EpisodeAccessoriesFactory::TryCreateAccessories(const Episode* episode) {
    if (!episode) return nullptr;
    const auto known = [&] {
        const auto found = accessoriesPerEpisode_.find(episode->id);
        return found == accessoriesPerEpisode_.end() ? nullptr : &found->second;
    };
    if (const EpisodeAccessories* const accessories = known()) return accessories;
    const auto characterId = FindWardrobeCharacter(*episode, cutsceneInfoDatabaseFactory_);
    if (!characterId) return nullptr;
    // What is in memory is there when the fiber has started.
    Fiber& fiber = loading_[episode->id];
    if (fiber.IsTerminated()) fiber.Start(Load(episode->id, *characterId));
    return known();
}

Routine EpisodeAccessoriesFactory::Load(std::string episodeId, std::string characterId) {
    EnumeratorResult<CharacterTemplate> result;
    co_yield characterLoader_.LoadCharacterTemplate(characterId, result);
    const CharacterTemplate person = result;
    if (person) accessoriesPerEpisode_[episodeId] = WhatCanBeChanged(*person);
}
