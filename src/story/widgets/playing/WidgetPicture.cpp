#include "WidgetPicture.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/material.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

#include <algorithm>
#include <cmath>

WidgetPicture::WidgetPicture(TextureImage& image, Camera& camera, SizeInPixels wanted)
    : image_(image),
      camera_(camera),
      getSize_(std::move(wanted)),
      frameStarts_(Camera::FrameStarts.Connect([this] { Fit(); })) {
    Fit();
}

WidgetPicture::~WidgetPicture() {
    if (image_) image_->texture = nullptr;
    if (camera_) camera_->target = nullptr;
}

Vector2 WidgetPicture::SizeOnScreen(const Node& element) {
    const Canvas* const top = FindTopCanvas(element);
    const Vector2 size = element.GetRectangle().Size();
    const Vector2 whole = top ? top->Owner().GetRectangle().Size() : size;
    return {size.x / whole.x * screenSize.x, size.y / whole.y * screenSize.y};
}

Vector2 WidgetPicture::ToDrawableSize(Vector2 wanted) {
    constexpr int usualLimit = 8192;  // if the graphics card doesn't report one
    const auto most = float(graphicsFacts.textureSize > 0 ? graphicsFacts.textureSize : usualLimit);
    const float share = std::min(1.0f, most / std::max({wanted.x, wanted.y, 1.0f}));
    const auto pixels = [share](float side) {
        return std::isfinite(side) ? std::max(1.0f, truncf(side * share)) : 1.0f;
    };
    return {pixels(wanted.x), pixels(wanted.y)};
}

void WidgetPicture::Fit() {
    if (!image_ || !camera_) return;
    static const auto smoothOutline = std::make_shared<Material>("SmoothOutline");
    image_->material = drawQuality.SmoothsFinishedPictures() ? smoothOutline : nullptr;
    const Vector2 size = ToDrawableSize(getSize_());
    const int width = int(size.x), height = int(size.y);
    const TargetOptions options{.depth = true, .samples = drawQuality.Samples()};
    if (picture_ && picture_->Width() == width && picture_->Height() == height &&
        picture_->Options() == options)
        return;
    picture_ = TakeTarget(width, height, options);
    image_->texture = picture_;
    camera_->target = picture_;
}
