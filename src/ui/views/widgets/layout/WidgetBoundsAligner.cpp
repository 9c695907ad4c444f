#include "WidgetBoundsAligner.h"

#include "engine/node/layout.h"
#include "foundation/records/members.h"

void WidgetBoundsAligner::Members(MemberList& m) {
    m("to", objectToAlign);
    m("alignment", alignment);
    m("local", useLocalPosition,
      "Uses local positions. Both nodes need the same parent, or parents in the same place");
}

void WidgetBoundsAligner::OnUpdate() {
    if (!objectToAlign) return;
    Node& other = *objectToAlign;
    Layout::Update(other);  // heights may depend on widths
    const Vector2 size{Layout::MeasureContent(other, 0).preferred,
                       Layout::MeasureContent(other, 1).preferred};
    if (useLocalPosition) {
        const Vector3 wanted = other.LocalMatrix().origin + Vector3(size * alignment);
        Owner().position += wanted - Owner().LocalMatrix().origin;
    } else {
        Owner().SetWorldPosition(other.WorldPosition() + Vector3(size * alignment));
    }
}
