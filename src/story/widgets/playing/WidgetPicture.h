// Lets a camera draw into an image of a view. The picture's size follows what the widget asks for,
// such as the image's size on the screen.
#pragma once
#include "engine/node/object.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

#include <functional>
#include <memory>

class Camera;
class Node;
class Target;
class TextureImage;

class WidgetPicture {
public:
    using SizeInPixels = std::function<Vector2()>;
    WidgetPicture(TextureImage& image, Camera& camera, SizeInPixels wanted);
    ~WidgetPicture();

    // The element's size in screen pixels, without the scale of animations.
    static Vector2 SizeOnScreen(const Node& element);
    // Rounds to whole pixels: at least one, and no more than the machine can draw. Keeps the shape.
    static Vector2 ToDrawableSize(Vector2 wanted);

private:
    void Fit();

    const Ref<TextureImage> image_;
    const Ref<Camera> camera_;
    const SizeInPixels getSize_;
    std::shared_ptr<Target> picture_;
    Connection frameStarts_;
};
