// What both cameras of the story do: they find their rig, and put the place that is theirs on a
// layer of their own before they draw it.
#pragma once
#include "ILumoraCamera.h"
#include "engine/node/node.h"

#include <optional>

struct ICameraFactoryRegistry;

// Its node, and all below, keeps the layers that it has.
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
    // Builds it when there is none yet; false without a factory.
    bool BuildRig(std::uint32_t layers);

    ICameraFactoryRegistry& factoryRegistry_;
    Ref<Camera> currentCamera_;
    Ref<Node> currentCameraRoot_;

private:
    void ApplyLayer(Camera& camera);
    void Relabel(Node& node) const;

    const int locationLayer_, ignoredLayer_;
    Ref<Node> exclusiveScene_;
    bool hasScene_ = false;
    bool layerDirty_ = true;  // relabel all of the scene, not only what is new in it
    const Connection aboutToDraw_;
};
