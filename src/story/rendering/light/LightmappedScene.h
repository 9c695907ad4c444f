// The surfaces of a place with their lightmaps, or the changes that one thing makes to them.
// They're visible while the node is active.
#pragma once
#include "LightmappedRenderer.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"
#include "story/rendering/IMeshRendererQualityTextureProvider.h"

struct LightmappedSceneData {
    std::vector<LightmappedRenderer> renderers;
    float initialAlpha = 1;
};

class LightmappedScene final : public ComponentLifecycleBroadcaster,
                               public IMeshRendererQualityTextureProvider {
public:
    // The node with the place's own surfaces. If it has another name, the place has no shade.
    static constexpr const char* staticName = "LightmapData";

    LightmappedSceneData data;
    Event<LightmappedScene&> AlphaChanged;

    // Adds the component together with its data, so that it takes effect at once.
    static LightmappedScene& AddTo(Node& node, LightmappedSceneData data);

    float Alpha() const { return data.renderers.empty() ? 0 : data.renderers[0].Alpha(); }
    void SetAlpha(float alpha);

    bool AllowRescaling() const override { return false; }
    std::string GetTexturePropertyName() const override { return "LightmappedScene"; }
    std::vector<SharedTexture> GetTextures() const override;
    bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) override;
    Node& GetGameObject() override { return Owner(); }
};
