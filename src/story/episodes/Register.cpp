#include "EndOfStoryContentReader.h"
#include "NoEpisodes.h"
#include "NoGeneratedContent.h"
#include "NoStory.h"
#include "boot/di/Container.h"

void RegisterEpisodes(Container& c) {
    c.AddClass<NoEpisodes, IEpisodeDatabaseManager, IEpisodeModel, IEpisodeProgressionModel,
               IAutoCutsceneRunner, IUserSettings>("NoEpisodes")
        .As<IEpisodeSwitcher>();
    c.AddClass<NoHomeFlow, IEpisodeFlowFactoryRegistry>("NoHomeFlow");
    c.AddClass<NoGeneratedContent>("NoGeneratedContent").As<IEpisodeContentPreloaderRegistry>();
    c.AddClass<NoStory>("NoStory").As<IEnoughStoryCurrencyReader>();
    c.AddClass<EndOfStoryContentReader, IEpisodeProgressionModel,
               ITaskEndOfContentProviderRegistry>("EndOfContentSystem")
        .As<IEndOfStoryContentReader>();
}
