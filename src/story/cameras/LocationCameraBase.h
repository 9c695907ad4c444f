// The base of both cameras of the story. Builds a camera's rig, and moves the place that it shows
// to the camera's own layer before each frame is drawn.
#pragma once
#include "ILumoraCamera.h"
#include "engine/node/node.h"

#include <optional>

struct ICameraFactoryRegistry;

// Nodes with such a component keep their layer, and so does everything below them.
struct ICustomLayerMask {
    virtual ~ICustomLayerMask() = default;
};

class LocationCameraBase : public virtual ILumoraCamera {
public:
    Node* ExclusiveScene() const override { return exclusiveScene_.Get(); }
    void SetExclusiveScene(Node* scene) override;
    int PrimaryLayer() const override { return locationLayer_; }

protected:
    LocationCameraBase(ICameraFactoryRegistry& factoryRegistry, int locationLayer,
                       int ignoredLayer);
    // Builds the rig if there is none yet. False if there is no camera then, for example without a
    // factory.
    bool BuildRig(std::uint32_t layers);

    ICameraFactoryRegistry& factoryRegistry_;
    Ref<Camera> currentCamera_;
    Ref<Node> currentCameraRoot_;

private:
    void ApplyLayer(Camera& camera);
    void MoveToLayer(Node& node) const;

    const int locationLayer_, ignoredLayer_;
    Ref<Node> exclusiveScene_;
    bool hasScene_ = false;
    bool layerDirty_ = true;  // all nodes must be moved to the layer, not only new ones
    const Connection aboutToDraw_;
};
