#pragma once
#include "IEpisodeCharacterCustomizablesFactory.h"
#include "WardrobeCharacter.h"

struct IEpisodeModel;

class EpisodeCharacterCustomizablesFactory final : public IEpisodeCharacterCustomizablesFactory {
public:
    EpisodeCharacterCustomizablesFactory(
        const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
        ICharacterLoader& characterLoader, const IEpisodeModel& episodeModel);

    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() override;
    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(
        const Episode* episode) override {
        return customizables_.TryGet(episode);
    }

private:
    const IEpisodeModel& episodeModel_;
    WardrobeCharacterData<EpisodeCharacterCustomizableCollection> customizables_;
};

struct EpisodeCharacterCustomizablesSystem {
    EpisodeCharacterCustomizablesSystem(
        const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
        ICharacterLoader& characterLoader, const IEpisodeModel& episodeModel)
        : episodeCharacterCustomizablesFactory(cutsceneInfoDatabaseFactory, characterLoader,
                                               episodeModel) {}
    EpisodeCharacterCustomizablesFactory episodeCharacterCustomizablesFactory;
};
