#include "NoEpisodes.h"
#include "NoGeneratedContent.h"
#include "NoStory.h"
#include "boot/di/Container.h"
#include "story/episodes/model/IEpisodeEvents.h"

void RegisterEpisodes(Container& c) {
    c.AddClass<NoEpisodes>("NoEpisodes").As<IEpisodeSwitcher, IHomeEpisodeFlowController>();
    c.AddClass<IEpisodeEvents>("EpisodeEvents").As<IEpisodeEvents>();
    c.AddClass<NoGeneratedContent>("NoGeneratedContent").As<IEpisodeContentPreloaderRegistry>();
    c.AddClass<NoStory>("NoStory").As<IEndOfStoryContentReader, IEnoughStoryCurrencyReader>();
}
