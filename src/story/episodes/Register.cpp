#include "NoEpisodes.h"
#include "NoGeneratedContent.h"
#include "boot/di/Container.h"

void RegisterEpisodes(Container& c) {
    c.AddClass<NoEpisodes>("NoEpisodes").As<IEpisodeSwitcher>();
    c.AddClass<NoGeneratedContent>("NoGeneratedContent").As<IEpisodeContentPreloaderRegistry>();
}
