#include "UIScaleChildren.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

void UIScaleChildren::Members(MemberList& m) { m("lastSize", lastSize_); }

// If the template has no lastSize, the children's scale is the one for the first size.
void UIScaleChildren::OnEndOfFrame() {
    const Vector2 size = Owner().GetRectangle().Size();
    if (size.x <= 0 || size.y <= 0 || size == lastSize_) return;
    if (lastSize_.x > 0 && lastSize_.y > 0)
        for (Node* const child : Owner().Children())
            child->scale = {child->scale.x * size.x / lastSize_.x,
                            child->scale.y * size.y / lastSize_.y, 1};
    lastSize_ = size;
}
