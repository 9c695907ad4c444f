// Draws a mask of all silhouettes that are behind a veil.
#pragma once
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/draw/texture.h"

#include <span>

class Camera;
class VisibleList;

class TutorialHighlightsRenderPassSettings {
public:
    struct Resolution {
        int width, height;
        bool operator==(const Resolution&) const = default;
    };

    static void SetDeviceTier(const IDeviceTier& deviceTier) { tier = deviceTier.CurrentTier(); }
    static Resolution GetMaskResolution();

    static inline TierType tier = TierType::High;
};

struct TutorialHighlightsRenderFeature {
    static inline bool RuntimeToggle = true;  // off: silhouettes make no holes
};

// Draws the mask for one veil.
class TutorialHighlightsRenderPass {
public:
    TutorialHighlightsRenderPass();
    ~TutorialHighlightsRenderPass();

    // Call this before the veil's camera draws. Silhouettes in front of the veil make no holes.
    void Draw(const Camera& veil);
    const Texture* HighlightsTexture() const { return highlightsTexture_.get(); }

private:
    std::vector<std::unique_ptr<VisibleList>> seen_;  // one per camera, kept to reuse their memory
    std::unique_ptr<Target> highlightsTexture_;
};
