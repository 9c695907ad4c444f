#pragma once
#include "IReflectionRenderer.h"
#include "PlanarReflection.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/material.h"
#include "foundation/events/event.h"
#include "story/rendering/looks/ILooks.h"

#include <optional>
#include <set>

struct ILocationCamera;
struct ISystemContentLoader;

struct IPlanarReflectionCameraController {
    virtual ~IPlanarReflectionCameraController() = default;
    virtual bool ContainsCamera(const Camera& camera) const = 0;
    virtual const std::set<Camera*>& Cameras() const = 0;
};

class PlanarReflectionCameraController final
    : public IPlanarReflectionCameraController,
      public ComponentLifecycleHandler<PlanarReflectionCamera> {
public:
    PlanarReflectionCameraController()
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}
    void InitializeComponent(PlanarReflectionCamera& reflectionCamera) override;
    void TeardownComponent(PlanarReflectionCamera& reflectionCamera) override;
    bool ContainsCamera(const Camera& camera) const override {
        return cameras_.contains(const_cast<Camera*>(&camera));
    }
    const std::set<Camera*>& Cameras() const override { return cameras_; }

private:
    std::set<Camera*> cameras_;
};

class ReflectionRendererRegistry final : public IReflectionRendererRegistry {
public:
    void AddRenderer(IReflectionRenderer& renderer) override { renderers_.push_back(&renderer); }
    const std::vector<IReflectionRenderer*>& Renderers() const override { return renderers_; }

private:
    std::vector<IReflectionRenderer*> renderers_;
};

// Draws the picture in one mirror, as seen by a mirror image of the camera.
class PlanarReflectionRenderer {
public:
    PlanarReflectionRenderer(const IReflectionRendererRegistry& rendererRegistry,
                             IDeviceTier& deviceTier)
        : rendererRegistry_(rendererRegistry), deviceTier_(deviceTier) {}
    void RenderReflection(const Target& picture, PlanarReflection& reflection, Camera& camera,
                          const std::vector<Node*>& mirrors) const;

private:
    bool IsReflectedObjectsListUsed(const PlanarReflection& reflection) const;

    const IReflectionRendererRegistry& rendererRegistry_;
    IDeviceTier& deviceTier_;
};

struct IPlanarReflectionController {
    virtual ~IPlanarReflectionController() = default;
    virtual void ForceRenderNextFrame() = 0;
};

class PlanarReflectionController final : public IPlanarReflectionController,
                                         public ComponentLifecycleHandler<PlanarReflection>,
                                         public ILook {
public:
    PlanarReflectionController(const IPlanarReflectionCameraController& cameras,
                               const PlanarReflectionRenderer& planarReflectionRenderer,
                               IDeviceTier& deviceTier, ILooks& looks);

    // False if the CPU does the drawing, or if the machine is too slow for this mirror. Switch
    // overrides this.
    bool IsReflectionSupported(const PlanarReflection& reflection) const;
    void InitializeComponent(PlanarReflection& reflection) override;
    void TeardownComponent(PlanarReflection& reflection) override;
    void ForceRenderNextFrame() override { lastRenderFrame_ = -1; }

    std::string Name() const override { return "mirrors"; }
    void Switch(bool on) override;
    std::vector<std::string> Describe() const override;

private:
    struct Mirror {
        PlanarReflection* reflection;
        std::shared_ptr<Target> picture;  // null if not supported
        int size = 0, timesDrawn = 0;
    };

    void SetUp(Mirror& mirror);
    void RenderAllCameras();
    void RenderCameraReflections(Camera& camera);
    static bool IsRendererVisible(const PlanarReflection& reflection, const Camera& camera);

    const IPlanarReflectionCameraController& planarReflectionCameraController_;
    const PlanarReflectionRenderer& planarReflectionRenderer_;
    IDeviceTier& deviceTier_;
    std::vector<Mirror> mirrors_;  // in the order in which they became active
    std::optional<bool> enabledOverride_;
    std::int64_t lastRenderFrame_ = -1;
    Connection frameStarts_;
};
