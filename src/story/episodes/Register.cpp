#include "EndOfStoryContentReader.h"
#include "NoEpisodes.h"
#include "NoGeneratedContent.h"
#include "NoStory.h"
#include "boot/di/Container.h"

void RegisterEpisodes(Container& c) {
    c.AddClass<NoEpisodes>("NoEpisodes").As<IEpisodeSwitcher>();
    c.AddClass<NoGeneratedContent>("NoGeneratedContent").As<IEpisodeContentPreloaderRegistry>();
    c.AddClass<NoStory>("NoStory").As<IEpisodeProgressionModel, IEnoughStoryCurrencyReader>();
    c.AddClass<EndOfStoryContentReader, IEpisodeProgressionModel>("EndOfContentSystem")
        .As<IEndOfStoryContentReader>();
}
