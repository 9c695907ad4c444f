// Load the scenes of places out of their archives. A scene has one loader for the whole run.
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
    // Also for a scene that was there already, when somebody wants to show it.
    Event<const std::string& /*sceneGuid*/, Node&> LoadingFinished;
};

struct ISceneLoader {
    virtual ~ISceneLoader() = default;
    virtual Node* VellumScene() const = 0;  // none unless it's loaded
    // Throws why it can't be loaded. Whoever wants to go on then steps it on a fiber of his own.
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
    // None if no loader has loaded it.
    virtual const std::string* TryGetSceneGuidFromVellumScene(const Node& scene) const = 0;
    virtual std::vector<ISceneLoader*> SceneLoaders() const = 0;
};
