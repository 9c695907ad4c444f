// A quilt that drifts across the whole screen, made of three pictures of patches.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/material.h"
#include "foundation/records/members.h"

struct Picture;

struct ScreenSpacePattern {
    const Picture *Texture1 = nullptr, *Texture2 = nullptr, *Texture3 = nullptr;  // patches
    const Picture* Vignette = nullptr;  // where it's opaque, VignetteColor covers the patches
    Colour VignetteColor;
    float AnimationSpeed = 1;  // patches a second
    float TileRate = 2;        // patches across the screen

    void Members(MemberList& m);
    // Pictures that aren't set stay as they are in the material.
    void ApplyToMaterial(Material& material) const;
};

struct ScreenSpacePatternDatabase {
    static constexpr const char* path = "Transitions/ScreenSpacePatternDatabase";
    ScreenSpacePattern DefaultPattern;
    void Members(MemberList& m) { m("DefaultPattern", DefaultPattern); }
};

// Shows the pattern on the sprite, mesh or image of its node.
class ScreenSpacePatternGraphic : public ComponentLifecycleBroadcaster {
public:
    static void AddShaders();
    void OnUpdate() override;

    void ApplyPattern(const ScreenSpacePattern& pattern);

private:
    SharedMaterial material_;  // a copy, which is destroyed together with its pictures
    float time_ = 0;
};

class ScreenSpacePatternGraphicHandler : ComponentLifecycleHandler<ScreenSpacePatternGraphic> {
public:
    ScreenSpacePatternGraphicHandler()
        : ComponentLifecycleHandler(InitializationTiming::Creation) {}

private:
    void InitializeComponent(ScreenSpacePatternGraphic& component) override;
};

// Scrolls its node's material endlessly. At an offset of 1, the pattern is back where it began, so
// the speed is in repetitions per second.
class BackgroundScroller : public Component {
public:
    void Members(MemberList& m) override { m("speed", speed_); }
    void OnUpdate() override;
    Vector2 Offset() const { return offset_; }

private:
    Vector2 speed_{2, 0}, offset_;
    SharedMaterial material_;
};
