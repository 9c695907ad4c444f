// Keeps the scenes of the current episode's screens loaded, so that they begin at once.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "story/cutscenes/ICutsceneFactory.h"

#include <map>
#include <vector>

struct IContentManifestTransition;
struct IEpisodeModel;

class EpisodeFlowCutsceneCacher final : public ICutsceneCacher {
public:
    EpisodeFlowCutsceneCacher(IEpisodeModel& episodeModel,
                              IContentManifestTransition& contentManifestTransition)
        : episodeModel_(episodeModel), contentManifestTransition_(contentManifestTransition) {}
    void AddedToRegistry(ICutsceneLoader& cutsceneLoader) override;
    std::shared_ptr<CutsceneAsset> TryGetCachedCutscene(const std::string& cutsceneId) override;

private:
    void RefreshCache() { cacheFiber_.Start(CacheAll(IterateCutsceneIds())); }
    Routine OnNewContent();
    Routine CacheAll(std::vector<std::string> cutsceneIds);
    std::vector<std::string> IterateCutsceneIds() const;

    IEpisodeModel& episodeModel_;
    IContentManifestTransition& contentManifestTransition_;
    ICutsceneLoader* cutsceneLoader_ = nullptr;
    std::map<std::string, std::shared_ptr<CutsceneAsset>> cachedCutscenes_;
    Connection episodeChanged_, newManifestLoaded_;
    Fiber cacheFiber_;
};
