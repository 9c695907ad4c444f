// Stands in until there is generated content: keeps the preloaders, and has nothing for them to
// load.
#pragma once
#include "IEpisodeContentPreloader.h"

#include <vector>

class NoGeneratedContent : public IEpisodeContentPreloaderRegistry {
public:
    void RegisterContentLoader(IEpisodeContentPreloader& preloader) override {
        preloaders_.push_back(&preloader);
    }
    Routine PreloadEpisodeAssets(std::string) override { co_return; }

private:
    std::vector<IEpisodeContentPreloader*> preloaders_;
};
