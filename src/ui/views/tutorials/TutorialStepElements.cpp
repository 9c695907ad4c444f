/*
 * Ties parts of a step's content to elements of the step's view. SetupElement gives each part the
 * view in which it looks up its path. After that, the work at the end of each frame keeps
 * followers and holes at their elements, and switches on content whose element has become visible.
 * A highlight also needs HighlightElement, which hands it the overlay that draws its hole.
 */
#include "TutorialStepElements.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/graphic.h"
#include "engine/node/rectangle.h"
#include "ui/views/stack/IView.h"

namespace {
// Returns the node's world position, or the middle of its rectangle if it has one.
Vector3 PlaceOf(const Node& element) {
    if (!element.FindRectangle()) return element.WorldPosition();
    return element.WorldMatrix()(element.GetRectangle().Local().Middle());
}

// The offset is in canvas units. Nodes on a canvas keep their depth, because it differs between
// views.
void MoveTo(Node& node, Vector3 place, Vector2 offset = {}) {
    const Canvas* const canvas = FindCanvas(node);
    // Without a canvas, the offset is added in world units.
    if (!canvas) return node.SetWorldPosition(place + Vector3(offset));
    const Matrix& fromCanvas = canvas->Owner().WorldMatrix();
    const Matrix toCanvas = fromCanvas.Inverse();
    // Adding the offset in the canvas's space makes it scale with the canvas: at a world scale of
    // 0.01, an offset of 100 moves the node by 1 world unit.
    const Vector2 onCanvas = Vector2(toCanvas(place)) + offset;
    node.SetWorldPosition(fromCanvas({onCanvas.x, onCanvas.y, toCanvas(node.WorldPosition()).z}));
}
}  // namespace

// ---------------------------------------------------------------- follower
void TutorialElementFollower::SetupElement(IView& stepView) {
    storedView_ = stepView;
    MoveToElement();
}

// Keeps looking for the element, because it may be created after the step has begun.
void TutorialElementFollower::MoveToElement() {
    // An element that was destroyed is looked up again too, as its reference has become null.
    if (!transformToFollow_ && storedView_) transformToFollow_ = FindElement(*storedView_);
    if (transformToFollow_) MoveTo(Owner(), PlaceOf(*transformToFollow_));
}

// ---------------------------------------------------------------- highlight
void TutorialElementHighlight::Members(MemberList& m) {
    m("element", elementPath_);
    m("offset", offset_);
    m("sizeMultipliers", sizeMultipliers_);
    m("highlightShape", highlightShape_);
}

void TutorialElementHighlight::SetupElement(IView& stepView) {
    foundElement_ = FindElement(stepView);
    UpdateTransform();
}

// The hole is as large as this node's scale, so this sets the scale to the element's size.
void TutorialElementHighlight::UpdateTransform() {
    if (!foundElement_) return;
    const Rectangle* const rectangle = foundElement_->FindRectangle();
    const Vector2 size = rectangle ? rectangle->WorldArea().Size() : Vector2();
    const Vector3 unit = Owner().Parent()->WorldScale();
    // Divides by the parent's scale, because that is applied again to get the world scale. An
    // element 300 wide under a parent scale of 1.5 with a multiplier of 1.2 gives 240, so the hole
    // is 240 * 1.5 = 360 wide. An element without a rectangle gives 0.
    Owner().scale = {size.x / unit.x * sizeMultipliers_.x, size.y / unit.y * sizeMultipliers_.y, 1};
    MoveTo(Owner(), PlaceOf(*foundElement_), offset_);
}

void TutorialElementHighlight::HighlightElement(ITutorialStepContentOverlay& overlay) {
    overlay_ = &overlay;
    // Does nothing if SetupElement hasn't found the element yet. Either call may come first,
    // because OnEndOfFrame brings the hole up to date.
    UpdateTransform();
    overlay.AddHighlight(Owner(), highlightShape_);
}

void TutorialElementHighlight::OnEndOfFrame() {
    if (!overlay_) return;
    UpdateTransform();
    overlay_->UpdateHighlight(Owner());
}

// ---------------------------------------------------------------- layer changer
void TutorialElementLayerChanger::SetupElement(IView& stepView) {
    if (Node* const element = FindElement(stepView)) lifted_ = LiftedElement(*element, Owner());
}

// ---------------------------------------------------------------- visibility
static constexpr float visibleFrom = 0.5f;

void TutorialElementWaitForTargetToBeVisible::Members(MemberList& m) {
    m("element", elementPath_);
    m("objectToActivate", objectToActivate_);
}

void TutorialElementWaitForTargetToBeVisible::SetupElement(IView& stepView) {
    // Without an object to activate, the target stays null, which also keeps OnEndOfFrame from
    // using the missing object.
    const Node* const element = objectToActivate_ ? FindElement(stepView) : nullptr;
    target_ = element ? element->Find<Graphic>() : nullptr;
    if (!target_) return;
    if (target_->Owner().Active() && target_->colour.a >= visibleFrom)
        Activate();
    else
        objectToActivate_->SetActive(false);
}

void TutorialElementWaitForTargetToBeVisible::OnEndOfFrame() {
    // The check of the object keeps the event from being raised again in every frame. If the
    // element fades later, the object stays on.
    if (target_ && target_->Owner().Active() && target_->colour.a > visibleFrom &&
        !objectToActivate_->Active())
        Activate();
}

void TutorialElementWaitForTargetToBeVisible::Activate() {
    // Comes before the event, so that listeners get a node that is already switched on.
    objectToActivate_->SetActive(true);
    OnObjectToActivateIsVisible.Raise(*objectToActivate_);
}
