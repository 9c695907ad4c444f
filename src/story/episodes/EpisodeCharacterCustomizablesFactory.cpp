#include "EpisodeCharacterCustomizablesFactory.h"

#include "engine/node/node.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>

static EpisodeCharacterCustomizableCollection FindCustomizablesOf(const Node& person) {
    EpisodeCharacterCustomizableCollection found;
    for (const auto* const one : person.FindAllBelow<ICustomizableVisualizer>(Search::All))
        if (!std::ranges::count(found.Customizables, one->CustomizableId(),
                                &EpisodeCharacterCustomizable::Id))
            found.Customizables.push_back({one->Type(), one->CustomizableId()});
    return found;
}

EpisodeCharacterCustomizablesFactory::EpisodeCharacterCustomizablesFactory(
    const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
    ICharacterLoader& characterLoader, const IEpisodeModel& episodeModel)
    : episodeModel_(episodeModel),
      customizables_(cutsceneInfoDatabaseFactory, characterLoader, FindCustomizablesOf) {}

const EpisodeCharacterCustomizableCollection*
EpisodeCharacterCustomizablesFactory::TryCreateCustomizables() {
    return TryCreateCustomizables(episodeModel_.CurrentEpisode());
}
