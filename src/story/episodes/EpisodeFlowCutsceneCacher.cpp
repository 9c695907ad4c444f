#include "EpisodeFlowCutsceneCacher.h"

#include "cloud/content/IContentManifestTransition.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeFlowRecords.h"
#include "story/episodes/model/IEpisodeModel.h"

void EpisodeFlowCutsceneCacher::AddedToRegistry(ICutsceneLoader& cutsceneLoader) {
    cutsceneLoader_ = &cutsceneLoader;
    episodeChanged_ = episodeModel_.CurrentEpisodeChanged.Connect([this] { RefreshCache(); });
    newManifestLoaded_ =
        contentManifestTransition_.NewManifestLoaded.Register([this] { return OnNewContent(); });
}

// Caches the scenes again, because they may have changed. The loader was notified first, and has
// dropped the old ones.
Routine EpisodeFlowCutsceneCacher::OnNewContent() {
    RefreshCache();
    co_return;
}

std::shared_ptr<CutsceneAsset> EpisodeFlowCutsceneCacher::TryGetCachedCutscene(
    const std::string& cutsceneId) {
    const auto found = cachedCutscenes_.find(cutsceneId);
    return found == cachedCutscenes_.end() ? nullptr : found->second;
}

std::vector<std::string> EpisodeFlowCutsceneCacher::IterateCutsceneIds() const {
    std::vector<std::string> ids;
    const Episode* const episode = episodeModel_.CurrentEpisode();
    if (!episode) return ids;
    for (const auto& flow : episode->flows.flows)
        if (const auto* const provider =
                dynamic_cast<const IEpisodeFlowCutsceneProvider*>(flow.get()))
            for (const WeakObjectReference& cutscene : provider->IterateCutscenes())
                ids.push_back(cutscene.guid);
    return ids;
}

Routine EpisodeFlowCutsceneCacher::CacheAll(std::vector<std::string> cutsceneIds) {
    cachedCutscenes_.clear();
    for (const std::string& id : cutsceneIds) {
        if (id.empty() || cachedCutscenes_.contains(id)) continue;
        EnumeratorResult<CutsceneAssetResult> loaded;
        co_yield cutsceneLoader_->LoadCutsceneAsset(id, loaded);
        if (loaded.value.scene) cachedCutscenes_[id] = loaded.value.scene;
    }
}
