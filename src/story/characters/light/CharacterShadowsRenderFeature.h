// Soft shadows on people, such as below a chin. Before a camera shows people, they are drawn in
// grey into a small picture, which is blurred. Their shader then reads the light from it.
#pragma once
#include "foundation/events/event.h"
#include "story/cameras/RenderLayers.h"
#include "story/rendering/looks/ILooks.h"

#include <memory>

class Camera;
class Material;
class Target;

class CharacterShadowsRenderPass {
public:
    struct PassSettings {
        std::uint32_t LayerMask = RenderLayers::peopleMask;
        std::uint32_t LayerMaskBlockers = 0;  // layers that hide people, but cast no shadow
        int blurPasses = 1;                   // in addition to the first
        int shadowMapSize = 512;
        float blurOffset = 2;
        int blurDownSize = 1;
        int screenSpaceShadowMapSize = 512;
    };

    // Set by console commands; -1: no change.
    static inline int DebugOverrideSize = -1, DebugOverrideBlurDownScale = -1,
                      DebugOverrideBlurPasses = -1, DebugOverrideScreenSpaceShadowMaskSize = -1;
    static inline float DebugOverrideBlurOffset = -1;
    static inline bool DebugLogInfoRequested = false;

    struct Sizes {
        int map, mask, downScale, blur, blurPasses;
        float offset;
    };
    Sizes Configure() const;
    void Execute(Camera& camera);

    PassSettings passSettings;

private:
    void Log(const Sizes& sizes) const;
    std::shared_ptr<Target> screenSpaceShadowMap_, screenSpaceShadowMask_;
};

class CharacterShadowsRenderFeature final : public ILook {
public:
    explicit CharacterShadowsRenderFeature(ILooks& looks);

    std::string Name() const override { return "people"; }
    void Switch(bool on) override;
    std::vector<std::string> Describe() const override;

private:
    void AddRenderPasses(Camera& camera);

    CharacterShadowsRenderPass pass_;
    int timesDrawn_ = 0;
    const Connection aboutToDraw_;
};
