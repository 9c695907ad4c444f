// Looks at the person in the episode's scene for the wardrobe.
#pragma once
#include "IEpisodeAccessoriesFactory.h"
#include "foundation/fibers/fiber.h"

struct ICharacterLoader;
struct ICutsceneInfoDatabaseFactory;

class EpisodeAccessoriesFactory final : public IEpisodeAccessoriesFactory {
public:
    EpisodeAccessoriesFactory(const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
                              ICharacterLoader& characterLoader)
        : cutsceneInfoDatabaseFactory_(cutsceneInfoDatabaseFactory),
          characterLoader_(characterLoader) {}

    // Who isn't in memory is loaded from here on; until then there is no answer.
    const EpisodeAccessories* TryCreateAccessories(const Episode* episode) override;

private:
    Routine Load(std::string episodeId, std::string characterId);

    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory_;
    ICharacterLoader& characterLoader_;
    std::map<std::string, EpisodeAccessories> accessoriesPerEpisode_;
    std::map<std::string, Fiber> loading_;  // by episode
};
