#include "SecondaryLocationCamera.h"

#include "CameraSlave.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"

#include <algorithm>

// Unlike the first camera, this one also moves things in the place that are on the layer
// Characters, such as the goose. Once both cameras have shown the place, she is lit like furniture.
static constexpr int noLayer = -1;

SecondaryLocationCamera::SecondaryLocationCamera(ILocationCamera& primaryCamera,
                                                 ICameraFactoryRegistry& factoryRegistry)
    : LocationCameraBase(factoryRegistry, secondaryDefaultLayer, noLayer),
      primaryCamera_(primaryCamera) {}

Camera* SecondaryLocationCamera::TryGetCamera() {
    if (currentCamera_) return currentCamera_.Get();
    if (!BuildRig(visibleLayers)) return nullptr;
    currentCameraRoot_->name = "SecondaryCameraRoot";
    currentCameraRoot_->Add<CameraSlave>().Follow(primaryCamera_);
    --currentCamera_->order;  // draws first: the window may show its texture in the same frame
    currentCamera_->clear = Clear::Colour;
    currentCamera_->background = {0, 0, 0, 1};  // black, as behind all cameras of the window
    currentCamera_->target = renderTexture_;
    currentCameraRoot_->SetActive(enabled_);
    return currentCamera_.Get();
}

void SecondaryLocationCamera::SetEnabled(bool enable) {
    enabled_ = enable;
    if (enable && TryGetCamera()) {
        FitTexture();
        frameStarts_ = Camera::FrameStarts.Connect([this] { FitTexture(); });
    } else {
        frameStarts_ = {};
        renderTexture_ = nullptr;
        if (currentCamera_) currentCamera_->target = nullptr;
    }
    if (currentCamera_) currentCamera_->SetEnabled(enable);
    if (currentCameraRoot_) currentCameraRoot_->SetActive(enable);
}

void SecondaryLocationCamera::FitTexture() {
    const int width = std::max(int(screenSize.x), 1), height = std::max(int(screenSize.y), 1);
    const TargetOptions options{.depth = true, .samples = drawQuality.Samples()};
    if (!renderTexture_ || renderTexture_->Width() != width || renderTexture_->Height() != height ||
        renderTexture_->Options() != options)
        renderTexture_ = std::make_shared<Target>(width, height, options);
    if (currentCamera_) currentCamera_->target = renderTexture_;
}
