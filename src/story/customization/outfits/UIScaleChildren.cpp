#include "UIScaleChildren.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"

// The first size that it has is the one at which the children are as large as they are written.
void UIScaleChildren::OnEndOfFrame() {
    const Vector2 size = Owner().GetRectangle().Size();
    if (size.x <= 0 || size.y <= 0 || size == lastSize_) return;
    if (lastSize_.x > 0)
        for (Node* const child : Owner().Children())
            child->scale = {child->scale.x * size.x / lastSize_.x,
                            child->scale.y * size.y / lastSize_.y, 1};
    lastSize_ = size;
}
