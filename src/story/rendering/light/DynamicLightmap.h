#pragma once
#include "IDynamicLightmap.h"
#include "LightmappedRenderer.h"

#include <optional>

class Target;

// A change to draw, such as the shade of a chair.
struct DynamicLightmapRenderer {
    LightmappedRenderer* renderer;
};

struct IDynamicLightmapRendererFactory {
    virtual ~IDynamicLightmapRendererFactory() = default;
    // Empty if the surface no longer exists.
    virtual std::optional<DynamicLightmapRenderer> Create(
        LightmappedRenderer& lightmappedRenderer,
        const std::vector<LightmappedRenderer>& staticRenderers) const = 0;
};

struct DynamicLightmapRendererFactory final : IDynamicLightmapRendererFactory {
    std::optional<DynamicLightmapRenderer> Create(
        LightmappedRenderer& lightmappedRenderer,
        const std::vector<LightmappedRenderer>& staticRenderers) const override;
};

// Shadows don't add up: where they overlap, only the darker one is visible. Light is added to that.
class DynamicLightmap final : public IDynamicLightmap {
public:
    static constexpr const char *clear = "LightmapClear", *shadowBlend = "LightmapShadowBlend",
                                *lightBlend = "LightmapLightBlend";
    static void AddShaders();

    DynamicLightmap(SharedTexture baseTexture,
                    const std::vector<LightmappedRenderer>& staticRenderers,
                    const IDynamicLightmapRendererFactory& rendererFactory);

    void AddChange(LightmappedRenderer& dynamicRenderer) override;
    void RemoveChange(LightmappedRenderer& dynamicRenderer) override;
    void Render() override;
    SharedTexture RenderTexture() const override;
    const SharedTexture& BaseTexture() const override { return baseTexture_; }
    void RecreateAssets() override;
    void Destroy() override;

    bool IsDirty() const { return isDirty_; }
    std::size_t CountChanges() const override { return changes_.size(); }
    int TimesDrawn() const override { return timesDrawn_; }

private:
    void EnsureTexture();
    void DrawChanges() const;

    const SharedTexture baseTexture_;
    const std::vector<LightmappedRenderer>& staticRenderers_;
    const IDynamicLightmapRendererFactory& rendererFactory_;
    std::vector<DynamicLightmapRenderer> changes_;
    // Two cameras may see different looks in one frame, and both pictures are drawn at its end. So
    // a lightmap that is drawn a second time in a frame uses the other target.
    std::shared_ptr<Target> targets_[2];
    int currentTarget_ = 0;
    std::int64_t lastDrawnFrame_ = -1;  // the last frame in which it was drawn
    bool isDirty_ = true;
    int timesDrawn_ = 0;
};

class DynamicLightmapFactory final : public IDynamicLightmapFactory {
public:
    explicit DynamicLightmapFactory(const IDynamicLightmapRendererFactory& rendererFactory)
        : rendererFactory_(rendererFactory) {}
    std::unique_ptr<IDynamicLightmap> Create(
        SharedTexture baseTexture,
        const std::vector<LightmappedRenderer>& staticRenderers) override {
        return std::make_unique<DynamicLightmap>(std::move(baseTexture), staticRenderers,
                                                 rendererFactory_);
    }

private:
    const IDynamicLightmapRendererFactory& rendererFactory_;
};
