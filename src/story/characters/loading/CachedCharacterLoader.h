// Loads the people of the current episode's scenes in advance, so that the scenes needn't wait.
#pragma once
#include "ICharacterLoader.h"
#include "story/episodes/IEpisodeAssetLoader.h"

#include <map>
#include <vector>

struct ICutsceneInfoDatabaseFactory;
struct ITaskTreeFactory;

// Stands in for the loader that it wraps: both have the same interface, so users needn't know
// about the cache. The wrapped loader has to be a different object, or a miss would call itself
// without end.
class CachedCharacterLoader final : public IEpisodeAssetLoader, public ICharacterLoader {
public:
    CachedCharacterLoader(ITaskTreeFactory& taskTreeFactory, ICharacterLoader& characterLoader,
                          const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory)
        : taskTreeFactory_(taskTreeFactory),
          characterLoader_(characterLoader),
          cutsceneInfoDatabaseFactory_(cutsceneInfoDatabaseFactory) {}

    Routine LoadEpisodeAssets(const Episode& episode) override;
    // The result is passed by value, yet the caller reads the template from its own copy
    // afterwards.
    Routine LoadCharacterTemplate(std::string characterId,
                                  EnumeratorResult<CharacterTemplate> result) override;

private:
    std::vector<std::string> FindAllCharactersInEpisode(const Episode& episode) const;
    Routine Load(std::vector<std::string> characterIds);

    ITaskTreeFactory& taskTreeFactory_;
    ICharacterLoader& characterLoader_;
    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory_;
    // By character id. Holds only people whose template was loaded, and is replaced with each
    // episode.
    std::map<std::string, CharacterTemplate> cachedCharacters_;
};
