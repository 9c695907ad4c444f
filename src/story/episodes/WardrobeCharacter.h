// The person that players dress in an episode: the first one in its wardrobe scene.
#pragma once
#include "foundation/fibers/fiber.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/episodes/model/Episode.h"

#include <map>
#include <optional>

struct ICutsceneInfoDatabaseFactory;

std::optional<std::string> FindWardrobeCharacter(
    const Episode& episode, const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory);

// Data that is read from this person's template, once for each episode.
template <class T> class WardrobeCharacterData {
public:
    using Read = T (*)(const Node& person);
    WardrobeCharacterData(const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
                          ICharacterLoader& characterLoader, Read read)
        : cutsceneInfoDatabaseFactory_(cutsceneInfoDatabaseFactory),
          characterLoader_(characterLoader),
          read_(read) {}

    // If the person isn't loaded, starts loading them, and returns null until that is done.
    const T* TryGet(const Episode* episode) {
        if (!episode) return nullptr;
        if (const T* const known = Find(episode->id)) return known;
        const auto characterId = FindWardrobeCharacter(*episode, cutsceneInfoDatabaseFactory_);
        if (!characterId) return nullptr;
        Fiber& fiber = loading_[episode->id];
        if (fiber.IsTerminated()) fiber.Start(Load(episode->id, *characterId));
        return Find(episode->id);  // there already if the template was in memory
    }

private:
    const T* Find(const std::string& episodeId) const {
        const auto found = dataByEpisode_.find(episodeId);
        return found == dataByEpisode_.end() ? nullptr : &found->second;
    }
    Routine Load(std::string episodeId, std::string characterId) {
        EnumeratorResult<CharacterTemplate> result;
        co_yield characterLoader_.LoadCharacterTemplate(std::move(characterId), result);
        const CharacterTemplate person = result;
        if (person) dataByEpisode_[episodeId] = read_(*person);
    }

    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory_;
    ICharacterLoader& characterLoader_;
    const Read read_;
    std::map<std::string, T> dataByEpisode_;
    std::map<std::string, Fiber> loading_;  // by episode
};
