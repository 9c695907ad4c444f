#pragma once
#include "EpisodeFlowCutsceneCacher.h"
#include "PlaceFlows.h"

struct EpisodeFlowsSystem {
    EpisodeFlowsSystem(const PlaceFlowServices& services, IEpisodeFlowFactoryRegistry& registry,
                       IEpisodeModel& episodeModel, ICutsceneCacherRegistry& cutsceneCacherRegistry,
                       IContentManifestTransition& contentManifestTransition)
        : cutsceneCacher_(episodeModel, contentManifestTransition) {
        registry.Register(std::make_shared<WardrobeFlowFactory>(services));
        registry.Register(std::make_shared<SalonFlowFactory>(services));
        registry.Register(std::make_shared<InteriorFlowFactory>(services));
        registry.Register(std::make_shared<HomeFlowFactory>(services));
        cutsceneCacherRegistry.AddCacher(cutsceneCacher_);
    }

private:
    EpisodeFlowCutsceneCacher cutsceneCacher_;
};
