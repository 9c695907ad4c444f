/*
 * Declares the shared camera, the placements that it follows and the handler that connects the
 * two. The handler gives a placement the shared camera through Init, and from then on the
 * placement pushes itself to Set in each update. Set reads everything it needs back through
 * IMinigameCameraPlacement, so the shared camera keeps no pointer to a placement.
 */
#pragma once
#include "IMinigamesCamera.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"

class MinigamesCamera final : public Component, public IMinigamesCamera {
public:
    void SetEnabled(bool enabled) override { Owner().SetActive(enabled); }
    void Set(const IMinigameCameraPlacement& placement) override;
    Camera& VellumCamera() const override;
};

// Put this on the node of a camera in a minigame's scene. The shared camera copies its position and
// settings in each frame. If there are several, the one that was updated last wins.
class MinigameCameraPlacement final : public ComponentLifecycleBroadcaster,
                                      public IMinigameCameraPlacement {
public:
    void OnCreated() override;
    void OnUpdate() override;
    void Init(IMinigamesCamera& minigamesCamera);

    Vector3 Position() const override { return Owner().WorldPosition(); }
    Quaternion Rotation() const override { return Owner().WorldRotation(); }
    Camera& VellumCamera() const override;
    Node& Scene() const override { return Owner().Scene(); }

private:
    // Not owned. It's set by Init, and must stay valid as long as the placement is updated.
    IMinigamesCamera* minigamesCamera_ = nullptr;
};

class MinigameCameraPlacementHandler final : ComponentLifecycleHandler<MinigameCameraPlacement> {
public:
    explicit MinigameCameraPlacementHandler(IMinigamesCamera& minigamesCamera)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          minigamesCamera_(minigamesCamera) {}

private:
    void InitializeComponent(MinigameCameraPlacement& placement) override {
        placement.Init(minigamesCamera_);
    }
    // Passed on to the placements that this handler initializes, so the camera has to outlive the
    // handler.
    IMinigamesCamera& minigamesCamera_;
};

struct IMinigamesFrameworkAssetModel {
    virtual ~IMinigamesFrameworkAssetModel() = default;
    virtual IMinigamesCamera& CreateMinigamesCamera() = 0;
};

struct MinigamesFrameworkAssetModel final : IMinigamesFrameworkAssetModel {
    IMinigamesCamera& CreateMinigamesCamera() override;
};
