// Hiders keep everything behind a minigame from being drawn, and restore it later.
#pragma once
#include "engine/node/node.h"

struct ISceneLoaderCache;
struct IView;
struct IViewStack;

struct IHider {
    virtual ~IHider() = default;
    virtual void HideAll() = 0;
    virtual void Restore() = 0;
};

// Turns off the cameras of the views that were open when this was created, except for curtains and
// the like. Views that have opened since stay visible, such as a question to the player.
class ViewStackHider final : public IHider {
public:
    explicit ViewStackHider(const IViewStack& viewStack);
    void HideAll() override;
    void Restore() override;

private:
    const IViewStack& viewStack_;
    std::vector<Ref<IView>> views_;
    std::vector<Ref<Component>> hiddenCameras_;
};

// Hides the story's locations.
class LocationSceneHider final : public IHider {
public:
    explicit LocationSceneHider(const ISceneLoaderCache& sceneLoaders)
        : sceneLoaders_(sceneLoaders) {}
    void HideAll() override;
    void Restore() override;

private:
    const ISceneLoaderCache& sceneLoaders_;
    std::vector<Ref<Node>> hidden_;
};
