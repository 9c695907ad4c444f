// Loads the scenes of places from their archives. Each scene has one loader for the whole run.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>
#include <vector>

class Node;

struct ISceneLoaderEvents {
    virtual ~ISceneLoaderEvents() = default;
    Event<const std::string& /*sceneGuid*/, float> LoadingProgressChanged;
    // Also raised if the scene was already loaded when somebody called Load.
    Event<const std::string& /*sceneGuid*/, Node&> LoadingFinished;
};

struct ISceneLoader {
    virtual ~ISceneLoader() = default;
    virtual Node* VellumScene() const = 0;  // null unless it's loaded
    // Throws if the scene can't be loaded. To handle that, step the routine on a fiber of your
    // own.
    virtual Routine Load(ISceneLoaderEvents& loaderEvents) = 0;
    virtual Routine Unload() = 0;
    virtual float Progress() const = 0;
};

struct ISceneLoaderFactory {
    virtual ~ISceneLoaderFactory() = default;
    virtual std::unique_ptr<ISceneLoader> CreateLoader(const std::string& sceneGuid) = 0;
};

struct ISceneLoaderCache {
    virtual ~ISceneLoaderCache() = default;
    virtual ISceneLoader& CreateOrGetLoader(const std::string& sceneGuid) = 0;
    virtual ISceneLoader* TryGetLoader(const std::string& sceneGuid) const = 0;
    // Null if no loader has loaded this scene.
    virtual const std::string* TryGetSceneGuidFromVellumScene(const Node& scene) const = 0;
    virtual std::vector<ISceneLoader*> SceneLoaders() const = 0;
};
