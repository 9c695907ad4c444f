// Creates scenes by their ids, such as "Wrenna/overture".
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class Cutscene;
class CutsceneAsset;

// Why there is no scene. CouldNotBeLoaded: the scene may exist, but the list of scenes, the archive
// or the text couldn't be loaded. The player then mustn't pay for it, and can try again.
enum class CutsceneFailure { NoSuchScene, CouldNotBeLoaded };

template <class Scene> struct CutsceneResultOf {
    std::shared_ptr<Scene> scene;  // null: see failure
    CutsceneFailure failure = CutsceneFailure::NoSuchScene;
    std::string problem = {};  // one sentence for the log
};
using CutsceneResult = CutsceneResultOf<Cutscene>;
using CutsceneAssetResult = CutsceneResultOf<CutsceneAsset>;

struct ICutsceneFactory {
    virtual ~ICutsceneFactory() = default;
    // Creates a new scene for each run. Play it on a fiber: co_yield result.value.scene->Run().
    virtual Routine CreateFromId(std::string cutsceneId,
                                 EnumeratorResult<CutsceneResult> result) = 0;
};

struct ICutsceneLoader {
    virtual ~ICutsceneLoader() = default;
    virtual Routine LoadCutsceneAsset(std::string cutsceneId,
                                      EnumeratorResult<CutsceneAssetResult> result) = 0;
};

// Keeps scenes ready that would otherwise have to be loaded. Cachers are asked before the archives.
struct ICutsceneCacher {
    virtual ~ICutsceneCacher() = default;
    // Passes the loader, with which scenes can be loaded ahead of time.
    virtual void AddedToRegistry(ICutsceneLoader& cutsceneLoader) = 0;
    virtual std::shared_ptr<CutsceneAsset> TryGetCachedCutscene(const std::string& cutsceneId) = 0;
};

struct ICutsceneCacherRegistry {
    virtual ~ICutsceneCacherRegistry() = default;
    virtual void AddCacher(ICutsceneCacher& cacher) = 0;
};
