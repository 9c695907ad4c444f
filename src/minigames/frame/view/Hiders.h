// What is behind a minigame isn't drawn, and comes back as it was.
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

// The cameras of the views that were there when this was made. Curtains and the like stay, and so
// does what has come since, such as a question that somebody has to answer.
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

// The places of the story.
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
