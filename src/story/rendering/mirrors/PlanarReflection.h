// A flat mirror: a sprite that shows a reflection wherever its picture is opaque. It hangs in front
// of a painted mirror, which is visible on machines that are too slow.
//
//   Glass: { LifecycleBroadcaster: {}, Sprite: { picture: "glass", material: "Mirror", … },
//            PlanarReflection: {} }
#pragma once
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/node/component.h"
#include "foundation/values/vector.h"

class PlanarReflection final : public Component {
public:
    static constexpr const char *mirror = "Mirror", *noReflections = "NoReflections";
    static void AddShaders();
    void Members(MemberList& m) override;

    Vector3 ForwardVector() const { return forwardVector_; }
    std::vector<Node*> IgnoredReflectedObjects() const { return There(ignoredReflectedObjects_); }
    std::vector<Node*> OnlyReflectedObjects() const { return There(onlyReflectedObjects_); }
    bool SupportLowEnd() const { return supportLowEnd_; }
    bool OnlyUseReflectedObjectsOnLowEnd() const { return onlyUseReflectedObjectsOnLowEnd_; }
    int GetRenderTextureSize(TierType tier) const;

private:
    static std::vector<Node*> There(const std::vector<Ref<Node>>& nodes);

    int renderTextureSizeHighEnd_ = 2048, renderTextureSizeDefault_ = 1024,
        renderTextureSizeLowEnd_ = 1024;
    bool supportLowEnd_ = false;
    Vector3 forwardVector_{0, 0, 1};
    std::vector<Ref<Node>> ignoredReflectedObjects_, onlyReflectedObjects_;
    bool onlyUseReflectedObjectsOnLowEnd_ = false;
};

// Marks a camera that sees reflections in mirrors.
struct PlanarReflectionCamera final : Component {};
