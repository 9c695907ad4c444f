// Reflections in smooth cloth: the lights of a room have a layer of their own, which is drawn into
// a small, soft picture before each camera that needs it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "story/cameras/LocationCameraBase.h"
#include "story/cameras/RenderLayers.h"
#include "story/rendering/looks/ILooks.h"

class Camera;
class Target;
struct ICameraEventsRegistry;

// Puts its node and everything below it on the layer ReflectionObjects.
class ReflectionObject final : public ComponentLifecycleBroadcaster, public ICustomLayerMask {
public:
    int layerMask = RenderLayers::ReflectionObjects;

    void OnCreated() override;
    void SetLayer(int layer);
    void CameraEventsOnCameraAppliedLayerMask(const Camera& camera);

private:
    friend class ReflectionObjectController;
    Connection appliedLayerMask_;
};

// The side of a room that no camera sees, painted for its mirrors.
class SeenInMirrors final : public Component, public ICustomLayerMask {
public:
    void OnCreated() override;
};

struct ReflectionObjectsCamera final : Component {
    bool ReflectionObjectsEnabled = true;
};

class ReflectionObjectController final : public ComponentLifecycleHandler<ReflectionObject> {
public:
    explicit ReflectionObjectController(ICameraEventsRegistry& cameraEventsRegistry)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          cameraEventsRegistry_(cameraEventsRegistry) {}

    void InitializeComponent(ReflectionObject& reflectionObject) override;
    void TeardownComponent(ReflectionObject& reflectionObject) override;
    int NumReflectionObjects() const { return numReflectionObjects_; }

private:
    ICameraEventsRegistry& cameraEventsRegistry_;
    int numReflectionObjects_ = 0;
};

class ReflectionObjectsRenderPass final : public ILook {
public:
    // Whether there are any ReflectionObjects. Also true before the first one is created.
    static inline bool RuntimeToggle = true;
    static inline bool DebugLuminance = false;  // cloth shows how bright its reflections are
    static constexpr int reflectionMapSize = 256;

    explicit ReflectionObjectsRenderPass(ILooks& looks);

    std::string Name() const override { return "shine"; }
    void Switch(bool on) override { enabledOverride_ = on; }
    std::vector<std::string> Describe() const override;

private:
    void AddRenderPasses(Camera& camera);

    std::shared_ptr<Target> screenSpaceReflectionMap_;
    std::optional<bool> enabledOverride_;
    float shine_ = 0;  // value of hasReflectionObjects for the first camera
    int timesDrawn_ = 0;
    const Connection aboutToDraw_, drawn_;
};
