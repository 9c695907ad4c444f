// Prepares what a scene needs before it begins, such as its people.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct CutsceneData;

struct ICutsceneDependencyHandler {
    virtual ~ICutsceneDependencyHandler() = default;
    // May be called twice for one run.
    virtual Routine PrepareDependencies(std::shared_ptr<const CutsceneData> cutscene) = 0;
};

struct ICutsceneDependencyHandlerRegistry {
    virtual ~ICutsceneDependencyHandlerRegistry() = default;
    virtual void RegisterDependencyHandler(ICutsceneDependencyHandler& dependencyHandler) = 0;
    virtual Routine ResolveDependencies(std::shared_ptr<const CutsceneData> cutscene) = 0;
};
