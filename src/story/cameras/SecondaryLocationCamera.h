// A second camera that follows the location camera, and draws into a texture.
#pragma once
#include "ILocationCamera.h"
#include "ISecondaryLocationCamera.h"
#include "LocationCameraBase.h"
#include "RenderLayers.h"

class SecondaryLocationCamera final : public LocationCameraBase, public ISecondaryLocationCamera {
public:
    static constexpr int secondaryDefaultLayer = RenderLayers::SecondaryLocation;
    // CharacterLight recognises this camera by exactly these layers. If the camera gets others,
    // copies of people aren't lit.
    static constexpr std::uint32_t visibleLayers =
        RenderLayers::Mask(secondaryDefaultLayer) |
        RenderLayers::Mask(RenderLayers::RevealCharacter);

    SecondaryLocationCamera(ILocationCamera& primaryCamera,
                            ICameraFactoryRegistry& factoryRegistry);

    Camera* TryGetCamera() override;
    void SetEnabled(bool enable) override;
    const std::shared_ptr<Target>& RenderTexture() const override { return renderTexture_; }

private:
    void FitTexture();

    ILocationCamera& primaryCamera_;
    bool enabled_ = false;
    std::shared_ptr<Target> renderTexture_;
    Connection frameStarts_;  // connected while this is enabled
};
