// A quilt that drifts over the whole screen, out of three pictures of patches.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/material.h"
#include "foundation/records/members.h"

struct Picture;

struct ScreenSpacePattern {
    const Picture *Texture1 = nullptr, *Texture2 = nullptr, *Texture3 = nullptr;  // patches
    const Picture* Vignette = nullptr;  // over all, by its alpha
    Colour VignetteColor;
    float AnimationSpeed = 1;  // patches a second
    float TileRate = 2;        // patches across the screen

    void Members(MemberList& m);
    // What isn't set stays as it is in the material.
    void ApplyToMaterial(Material& material) const;
};

struct ScreenSpacePatternDatabase {
    static constexpr const char* path = "Transitions/ScreenSpacePatternDatabase";
    ScreenSpacePattern DefaultPattern;
    void Members(MemberList& m) { m("DefaultPattern", DefaultPattern); }
};

// Shows the pattern on the picture beside it, in the world or on a canvas.
class ScreenSpacePatternGraphic : public ComponentLifecycleBroadcaster {
public:
    static void AddShaders();
    void OnUpdate() override;

    void ApplyPattern(const ScreenSpacePattern& pattern);

private:
    SharedMaterial material_;  // its own, so that the pictures go with it
    float time_ = 0;
};

class ScreenSpacePatternGraphicHandler : ComponentLifecycleHandler<ScreenSpacePatternGraphic> {
public:
    ScreenSpacePatternGraphicHandler()
        : ComponentLifecycleHandler(InitializationTiming::Creation) {}

private:
    void InitializeComponent(ScreenSpacePatternGraphic& component) override;
};

// Moves what the material beside it shows, ever on: in parts of the whole picture a second.
class BackgroundScroller : public Component {
public:
    void Members(MemberList& m) override { m("speed", speed_); }
    void OnUpdate() override;
    Vector2 Offset() const { return offset_; }

private:
    Vector2 speed_{2, 0}, offset_;
    SharedMaterial material_;
};
