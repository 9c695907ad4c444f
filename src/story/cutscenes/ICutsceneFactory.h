// Makes a scene that can be played, by its id: "Wrenna/overture".
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class Cutscene;
class CutsceneAsset;

// Why there is none. A scene that couldn't be loaded exists: its archive couldn't be fetched, or
// its text couldn't be read. Whoever gave something for it tries again.
enum class CutsceneFailure { NoSuchScene, CouldNotBeLoaded };

template <class Scene> struct CutsceneResultOf {
    std::shared_ptr<Scene> scene;  // none: see the failure
    CutsceneFailure failure = CutsceneFailure::NoSuchScene;
    std::string problem = {};  // one sentence for the log
};
using CutsceneResult = CutsceneResultOf<Cutscene>;
using CutsceneAssetResult = CutsceneResultOf<CutsceneAsset>;

struct ICutsceneFactory {
    virtual ~ICutsceneFactory() = default;
    // A new one for each play. Run it on a fiber: co_yield result.value.scene->Run().
    virtual Routine CreateFromId(std::string cutsceneId,
                                 EnumeratorResult<CutsceneResult> result) = 0;
};

struct ICutsceneLoader {
    virtual ~ICutsceneLoader() = default;
    virtual Routine LoadCutsceneAsset(std::string cutsceneId,
                                      EnumeratorResult<CutsceneAssetResult> result) = 0;
};

// Keeps scenes ready for which others would have to wait. Those are asked first.
struct ICutsceneCacher {
    virtual ~ICutsceneCacher() = default;
    virtual void AddedToRegistry(ICutsceneLoader& cutsceneLoader) = 0;  // for loading ahead
    virtual std::shared_ptr<CutsceneAsset> TryGetCachedCutscene(const std::string& cutsceneId) = 0;
};

struct ICutsceneCacherRegistry {
    virtual ~ICutsceneCacherRegistry() = default;
    virtual void AddCacher(ICutsceneCacher& cacher) = 0;
};
