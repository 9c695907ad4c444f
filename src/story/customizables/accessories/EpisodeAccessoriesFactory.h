/*
 * Answers which accessories the person of an episode can wear by passing the question on to
 * accessories_.
 */
#pragma once
#include "IEpisodeAccessoriesFactory.h"
#include "story/episodes/WardrobeCharacter.h"

class EpisodeAccessoriesFactory final : public IEpisodeAccessoriesFactory {
public:
    EpisodeAccessoriesFactory(const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
                              ICharacterLoader& characterLoader);

    /* Null is passed on as it comes, so callers must check for it. */
    const EpisodeAccessories* TryCreateAccessories(const Episode* episode) override {
        return accessories_.TryGet(episode);
    }

private:
    WardrobeCharacterData<EpisodeAccessories> accessories_;
};
