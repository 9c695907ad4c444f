#pragma once
#include "IDynamicLightmap.h"
#include "LightmappedScene.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

// All lightmaps of one place, and everything that currently changes them.
class LightmappedSceneController {
public:
    explicit LightmappedSceneController(IDynamicLightmapFactory& dynamicLightmapFactory)
        : dynamicLightmapFactory_(dynamicLightmapFactory) {}
    ~LightmappedSceneController();

    bool IsEmpty() const { return scenes_.empty(); }
    void AddScene(LightmappedScene& scene);
    void RemoveScene(LightmappedScene& scene);
    void RecreateAssets();
    void SetShown(bool shown);  // false: shows everything without lightmaps

    // For each surface with a lightmap: the sprite's node and the lightmap.
    std::vector<std::pair<Node*, const IDynamicLightmap*>> Lightmaps() const;

private:
    struct Enabled {
        LightmappedScene* scene;
        Connection alphaChanged;
    };

    void CreateDynamicLightmaps(LightmappedScene& scene);
    void UpdateRenderers(LightmappedScene& scene);
    void RehookStaticLightmaps(LightmappedScene& scene);
    void UpdateDynamicLightmaps();
    void Clear();
    IDynamicLightmap* LightmapOf(const LightmappedRenderer& renderer) const;

    IDynamicLightmapFactory& dynamicLightmapFactory_;
    std::vector<std::unique_ptr<IDynamicLightmap>> dynamicLightmaps_;
    // By the index of the surface.
    std::map<int, IDynamicLightmap*> indexedDynamicLightmaps_;
    std::vector<Enabled> scenes_;
    std::vector<LightmappedRenderer> surfaces_;  // of the static scene, even once it's inactive
    bool hasStaticScene_ = false, isShown_ = true;
};

class LightmappedSceneHandler final : public ComponentLifecycleHandler<LightmappedScene> {
public:
    explicit LightmappedSceneHandler(IDynamicLightmapFactory& dynamicLightmapFactory)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
          dynamicLightmapFactory_(dynamicLightmapFactory) {}

    bool Enabled = true;  // false: ignores scenes that are added or removed

    void InitializeComponent(LightmappedScene& scene) override;
    void TeardownComponent(LightmappedScene& scene) override;
    void ForceInitialize(LightmappedScene& scene) { InitializeComponent(scene); }
    void RecreateAssets();
    void SetShown(bool shown);
    const auto& SceneControllers() const { return sceneControllers_; }

private:
    IDynamicLightmapFactory& dynamicLightmapFactory_;
    std::map<Node*, LightmappedSceneController> sceneControllers_;  // by place
    bool isShown_ = true;
};
