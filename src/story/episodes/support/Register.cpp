#include "EpisodeProgressionAttachments.h"
#include "EpisodeProgressionUnlocker.h"
#include "EpisodeSupportCommands.h"
#include "boot/di/Container.h"

void RegisterEpisodeSupport(Container& c) {
    c.AddClass<EpisodeProgressionUnlocker, IEpisodeModel, IEpisodeProgressionModel, IUserSettings,
               ITaskTreeFactory, ICustomizablesUnlockerFactory, IStoryReloader>(
         "EpisodeProgressionUnlocker")
        .As<IEpisodeProgressionUnlocker>();
    c.AddClass<EpisodeProgressionSupportedGameItems>("EpisodeProgressionSupportedGameItems")
        .As<IEpisodeProgressionSupportedGameItems>();
    c.AddClass<EpisodeProgressionAttachmentListener, IEpisodeProgressionUnlocker>(
         "EpisodeProgressionAttachmentListener")
        .As<IEpisodeProgressionAttachmentListener>();

    c.AddClass<EpisodeProgressionConsoleCommands, Commands, IEpisodeProgressionUnlocker,
               IStoryReloader>("EpisodeProgressionConsoleCommands");
    c.AddClass<EpisodeOrderConsoleCommands, Commands, EpisodeOrderConfigGetter, IEpisodeDatabase,
               IEpisodeEvents>("EpisodeOrderConsoleCommands");
    c.AddClass<EndOfContentConsoleCommands, Commands, ITotalStoryCurrencyCostCalculator,
               IEndOfStoryContentReader, IEnoughStoryCurrencyReader>("EndOfContentConsoleCommands");
}
