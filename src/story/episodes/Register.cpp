#include "EndOfStoryContentReader.h"
#include "IEpisodeEvents.h"
#include "NoEpisodes.h"
#include "NoGeneratedContent.h"
#include "NoStory.h"
#include "boot/di/Container.h"

void RegisterEpisodes(Container& c) {
    c.AddClass<NoEpisodes>("NoEpisodes").As<IEpisodeSwitcher, IHomeEpisodeFlowController>();
    c.AddClass<IEpisodeEvents>("EpisodeEvents").As<IEpisodeEvents>();
    c.AddClass<NoGeneratedContent>("NoGeneratedContent").As<IEpisodeContentPreloaderRegistry>();
    c.AddClass<NoStory>("NoStory")
        .As<IEpisodeModel, IEpisodeProgressionModel, IEnoughStoryCurrencyReader>();
    c.AddClass<EndOfStoryContentReader, IEpisodeProgressionModel>("EndOfContentSystem")
        .As<IEndOfStoryContentReader>();
}
