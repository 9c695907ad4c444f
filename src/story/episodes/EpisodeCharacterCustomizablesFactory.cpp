#include "EpisodeCharacterCustomizablesFactory.h"

#include "WardrobeCharacter.h"
#include "engine/node/node.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>

const EpisodeCharacterCustomizableCollection*
EpisodeCharacterCustomizablesFactory::TryCreateCustomizables() {
    return TryCreateCustomizables(episodeModel_.CurrentEpisode());
}

const EpisodeCharacterCustomizableCollection*
EpisodeCharacterCustomizablesFactory::TryCreateCustomizables(const Episode* episode) {
    if (!episode) return nullptr;
    const auto known = [&] {
        const auto found = customizablesPerEpisode_.find(episode->id);
        return found == customizablesPerEpisode_.end() ? nullptr : &found->second;
    };
    if (const auto* const collection = known()) return collection;
    const std::optional<std::string> characterId =
        FindWardrobeCharacter(*episode, cutsceneInfoDatabaseFactory_);
    if (!characterId) return nullptr;
    // What is in memory is there when the fiber has started.
    Fiber& fiber = loading_[episode->id];
    if (fiber.IsTerminated()) fiber.Start(Load(episode->id, *characterId));
    return known();
}

Routine EpisodeCharacterCustomizablesFactory::Load(std::string episodeId, std::string characterId) {
    EnumeratorResult<CharacterTemplate> result;
    co_yield characterLoader_.LoadCharacterTemplate(characterId, result);
    const CharacterTemplate person = result;
    if (!person) co_return;
    auto& customizables = customizablesPerEpisode_[episodeId].Customizables;
    for (const auto* const one : person->FindAllBelow<ICustomizableVisualizer>(Search::All))
        if (std::ranges::find(customizables, one->CustomizableId(),
                              &EpisodeCharacterCustomizable::Id) == customizables.end())
            customizables.push_back({one->Type(), one->CustomizableId()});
}
