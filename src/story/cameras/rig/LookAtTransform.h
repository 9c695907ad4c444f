// Turns its node smoothly towards another one.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/cameras/ILocationCamera.h"

struct CameraLookAtParametersAsset {
    static constexpr const char* path = "Cameras/CameraLookAtParameters";
    float strictness = 0;  // fraction of the remaining turn per second
    Vector3 offset;        // in world space, from the target to the point to look at

    void Members(MemberList& m);
};

class LookAtTransform final : public ComponentLifecycleBroadcaster {
public:
    void SetParameters(const CameraLookAtParametersAsset& parameters) { parameters_ = &parameters; }
    // If target is null, the turning stops, and the node keeps its rotation.
    void SetLookAt(Node* target, std::optional<Vector3> customOffset, LookAtStart start);
    void OnUpdate() override;

private:
    Vector3 VectorToTarget() const;
    void FaceViewDirection();

    const CameraLookAtParametersAsset* parameters_ = nullptr;
    Ref<Node> target_;
    Vector3 currentViewDir_;
    std::optional<Vector3> customOffset_;
};
