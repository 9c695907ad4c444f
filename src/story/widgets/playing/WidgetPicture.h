// What a camera sees, in a picture of a view: always as large as the picture is on the screen.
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

    // In pixels of the screen, as it is laid out: animations that scale it don't count.
    static Vector2 SizeOnScreen(const Node& element);
    // Whole pixels, at least one, and no more than the machine can draw, in the same shape.
    static Vector2 Drawable(Vector2 wanted);

private:
    void Fit();

    const Ref<TextureImage> image_;
    const Ref<Camera> camera_;
    const SizeInPixels wanted_;
    std::shared_ptr<Target> picture_;
    Connection frameStarts_;
};
