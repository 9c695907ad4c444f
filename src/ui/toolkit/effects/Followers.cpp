#include "Followers.h"

#include "ui/toolkit/input/UICamera.h"

static Rect BoundsOf(const MeshData& mesh) {
    Vector2 low, high;
    mesh.GetMinMax(low, high);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void UICameraWidgetFollower::Modify(MeshData& mesh) {
    const UICamera* const dispatcher = UICamera::FindCameraForLayer(Owner().layer);
    const Camera* const parent = dispatcher ? dispatcher->cachedCamera() : nullptr;
    if (!parent || !targetCamera_) return;
    const Vector3 place = Owner().WorldPosition();
    const Rect bounds = BoundsOf(mesh);
    const Vector2 low(parent->WorldToViewport(place + Vector3(bounds.Low()))),
        high(parent->WorldToViewport(place + Vector3(bounds.High()))),
        middle(parent->WorldToViewport(place)), size = high - low;
    targetCamera_->part = {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

void UISizeModifier::Members(MemberList& m) {
    m("targetToScale", targetToScale_);
    m("sizeModifier", sizeModifier_);
}

void UISizeModifier::Modify(MeshData& mesh) {
    if (targetToScale_) targetToScale_->SetSizeAndDoLayout(BoundsOf(mesh).Size() + sizeModifier_);
}

void UIElementTransformFollower::OnEndOfFrame() {
    if (!target_) return;
    const Vector3 here = Owner().WorldPosition();
    target_->SetWorldPosition({here.x, here.y, target_->WorldPosition().z});
}

void UIKeepAspectLayout::Layout() {
    const float height = OwnSize().y;
    for (UIElement* const child : GetChildElements(QueryFlags::None)) {
        child->SetSize({height * Aspect(child->Size()), height});
        child->SetLocalPosition({});
    }
}
