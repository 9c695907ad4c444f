// Looks at whoever plays first in the episode's scene for the wardrobe.
#pragma once
#include "IEpisodeCharacterCustomizablesFactory.h"
#include "foundation/fibers/fiber.h"

#include <map>

struct ICharacterLoader;
struct ICutsceneInfoDatabaseFactory;
struct IEpisodeModel;

class EpisodeCharacterCustomizablesFactory final : public IEpisodeCharacterCustomizablesFactory {
public:
    EpisodeCharacterCustomizablesFactory(
        const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
        ICharacterLoader& characterLoader, const IEpisodeModel& episodeModel)
        : cutsceneInfoDatabaseFactory_(cutsceneInfoDatabaseFactory),
          characterLoader_(characterLoader),
          episodeModel_(episodeModel) {}

    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() override;
    // Who isn't in memory is loaded from here on; until then there is no answer.
    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(
        const Episode* episode) override;

private:
    Routine Load(std::string episodeId, std::string characterId);

    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory_;
    ICharacterLoader& characterLoader_;
    const IEpisodeModel& episodeModel_;
    std::map<std::string, EpisodeCharacterCustomizableCollection> customizablesPerEpisode_;
    std::map<std::string, Fiber> loading_;  // by episode
};

struct EpisodeCharacterCustomizablesSystem {
    EpisodeCharacterCustomizablesSystem(
        const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
        ICharacterLoader& characterLoader, const IEpisodeModel& episodeModel)
        : episodeCharacterCustomizablesFactory(cutsceneInfoDatabaseFactory, characterLoader,
                                               episodeModel) {}
    EpisodeCharacterCustomizablesFactory episodeCharacterCustomizablesFactory;
};
