#include "CopyRectSize.h"

#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

namespace {
// Returns how much larger the node is than the area between its anchors, even if its size is set by
// its content or by a row.
Vector2 SizeDelta(const Node& node) {
    const Rectangle& rectangle = node.GetRectangle();
    const Placement& written = rectangle.GetPlacement();
    const Node* const parent = node.Parent();
    const Rectangle* const around = parent ? parent->FindRectangle() : nullptr;
    const Vector2 between =
        around ? around->Size() * (written.anchorHigh - written.anchorLow) : Vector2();
    return rectangle.Size() - between;
}
}  // namespace

void CopyRectSize::Members(MemberList& m) {
    m("source", source);
    m("margin", margin);
}

void CopyRectSize::OnEndOfFrame() {
    if (!source) return;
    Placement placement = Owner().GetRectangle().GetPlacement();
    placement.difference = SizeDelta(*source) + margin;
    Owner().GetRectangle().Write(placement);
}
