/*
 * Gives one view its own camera, fits that camera to the view's part of the screen, and puts a
 * veil behind the view if it asks for one. Initialize must come first, because it makes the camera
 * and the veil that the other steps use. A single fiber moves the view and fades the veil side by
 * side, and animationState_ tells whether it's opening or closing. The view's close event starts
 * the closing, which ends when the manager releases the view. Listeners below the view hear about
 * each stage, and the manager's own events report some of them.
 */
#include "UIViewLayer.h"

#include "UIViewLayerAnimation.h"
#include "UIViewManager.h"
#include "engine/draw/cameras/camera.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/toolkit/elements/SameValue.h"
#include "ui/toolkit/elements/UISafeArea.h"
#include "ui/toolkit/widgets/TextureQuads.h"

#include <algorithm>

namespace {
constexpr float depthOfView = 300;  // on both sides of the camera
// Distance of the veil. CameraDepthSorter puts the view half-way to the far end, so this is just in
// front of that end.
constexpr float behindTheView = depthOfView / 2 - 10;
// The veil is destroyed with the view. If the view's closing animation is shorter than this, the
// veil disappears with a jump, so alphaOut in content/toolkit/DialogView.json also takes this long.
constexpr float backfillTime = 0.3f;
constexpr float backfillMargin = 1.1f;  // slightly larger than the screen
}  // namespace

// ---------------------------------------------------------------- veil
void BackfillVeil::Initialize(Colour full) {
    fullAlpha_ = full.a;
    UITextureQuad& quad = Owner().Add<UITextureQuad>();
    quad.SetColor(full.WithAlpha(0));
    widget_ = quad;
}

const Camera* BackfillVeil::GetCamera() const {
    return Owner().FindAbove<UIViewLayer>()->GetViewCamera();
}

void BackfillVeil::Show(float alpha) {
    // Visibility is the opacity divided by the full alpha. With a full alpha of 0.8 and an opacity
    // of 0.2, a quarter of the given alpha is shown.
    if (widget_) widget_->SetAlpha(alpha * Visibility());
}

void UIViewLayer::MakeBackfill() {
    Node& node = Owner().AddChild("[BackFillQuad]");
    node.position.z = behindTheView;
    // AdjustViewAndCamSize sizes the veil through this element and doesn't test for it.
    node.Add<UIElement>();
    backfillQuad_ = node.Add<BackfillVeil>();
    const Colour own = view_->BackgroundColor();
    // An alpha of 0 means that the view has no colour of its own, so it gets black with the
    // manager's alpha. BackfillAlpha must make the same choice, or the fade would end at something
    // other than the veil's full alpha.
    backfillQuad_->Initialize(own.a > 0 ? own : Colour{0, 0, 0, viewManager_->BackQuadAlpha});
}

float UIViewLayer::BackfillAlpha() const {
    const float own = view_->BackgroundColor().a;
    return own > 0 ? own : viewManager_->BackQuadAlpha;
}

void UIViewLayer::ToggleBackFill(bool toggle) {
    if (backfillQuad_) backfillQuad_->Owner().SetActive(toggle);
}

Routine UIViewLayer::FadeBackfill(float alphaTarget) {
    if (!backfillQuad_) co_return;
    // The fade starts at the present opacity, so a view that closes while half open doesn't jump.
    // From 0.3 to 0, a part of 0.5 gives 0.15.
    co_yield FiberAnimation::Animate(
        backfillTime,
        [quad = backfillQuad_, from = backfillQuad_->Opacity(), alphaTarget](float part) {
            if (quad) quad->SetOpacity(from + (alphaTarget - from) * std::clamp(part, 0.0f, 1.0f));
        });
}

// ---------------------------------------------------------------- parts
void UIViewLayer::Initialize(UIViewManager& uiViewManager, IUIView& view, int layer,
                             const Colour& cameraClearColor) {
    viewManager_ = &uiViewManager;
    view_ = view;
    cameraLayer_ = layer;
    MakeCamera(cameraClearColor);
    // The veil needs view_ for its colour, and Prepare sizes both the camera and the veil, so they
    // have to exist by then.
    if (view.ShowBackfillQuad()) MakeBackfill();
    UICamera().BlockOtherCameras = view.BlockOtherViews();
    Prepare(view);
    ChangeLayer(layer);
    // This is connected last, so a view that was closed earlier raises nothing here. ShowView
    // tests IsClosing for that case.
    closed_ = view.OnClosed.Connect([this] { HandleCloseView(); });
}

void UIViewLayer::MakeCamera(const Colour& clearColor) {
    Node& node = Owner().AddChild("ViewCamera");
    Camera& camera = node.Add<Camera>();
    camera.SetRootNode(Owner());
    // A clear colour of all zeros means none: the camera clears only the depth, and the views
    // below stay visible.
    camera.clear = IsSame(clearColor, {0, 0, 0, 0}) ? Clear::Depth : Clear::Colour;
    camera.background = clearColor;
    camera.near = -depthOfView;
    camera.far = depthOfView;
    viewCamera_ = camera;
    ::UICamera& touches = node.Add<::UICamera>();
    touches.useTouch = false;  // the first finger already acts as the mouse
}

void UIViewLayer::Prepare(IUIView& view) {
    Node& node = view.Root();
    node.SetParent(Owner());
    node.position = {};
    node.SetActive(true);
    AdjustViewAndCamSize(view);
}

// Before the stack calls this, it moves the view and the camera, so the layer has to follow them.
// This also turns on touches, so CameraDepthSorter must always call SetInputEnabled after it.
void UIViewLayer::ChangeLayer(int layer) {
    cameraLayer_ = layer;
    viewCamera_->order = layer;
    // Both masks get the same single bit, so the camera draws, and its touches reach, just the
    // nodes of this layer. Only the lowest five bits of the number count: layer 33 would share bit
    // 1 with layer 1.
    viewCamera_->layers = UICamera().eventReceiverMask = 1u << (layer & 31);
    ::UICamera::SortCamerasByDepth();
    // The camera is a child of this node and would move with it, so its place is kept here and
    // restored below.
    const Vector3 camera = viewCamera_->Owner().WorldPosition();
    if (view_) {
        // The layer takes over the view's place and the view goes to the layer's origin, so
        // nothing moves on the screen.
        Owner().SetWorldPosition(view_->Root().WorldPosition());
        view_->Root().position = {};
    }
    viewCamera_->Owner().SetWorldPosition(camera);
    Owner().SetLayerRecursively(layer);
}

void UIViewLayer::PrepareOverlay(IUIView& overlay, const IUIView& sourceView) {
    Node& node = overlay.Root();
    node.SetParent(Owner());
    node.position = {};
    node.SetActive(true);
    // The camera is fitted to the source view, so the overlay needs that size to fill the same
    // area.
    overlay.GetElement()->SetSizeAndDoLayout(sourceView.GetElementSize());
    // The camera's mask would leave out an overlay that stayed on another layer.
    node.SetLayerRecursively(cameraLayer_);
}

// ---------------------------------------------------------------- size
static void CutBelow(Rect& area, float low) {
    // The height has to be set before y, because the upper edge depends on y. An area from 0 to
    // 1000 that is cut at 100 starts at 100 with a height of 900.
    area.height = std::max(area.High().y - low, 0.0f);
    area.y = low;
}

UIViewLayer::Areas UIViewLayer::AreasFor(const IUIView& view) const {
    const Rect screen{0, 0, screenSize.x, screenSize.y};
    Areas areas{screen, UISafeArea::GetSafeArea(), 0};
    if (areas.safe.width <= 0 || areas.safe.height <= 0) areas.safe = screen;
    const float zone = viewManager_->BottomViewZoneHeight();
    // The zone starts above the lower unsafe strip. With a zone of 200 and a strip of 50, bottom
    // is 250: a view in the zone gets 50 to 250 as its safe area, and others start at 250.
    if (zone > 0) areas.bottom = zone + areas.safe.y;
    if (view.UseBottomViewZone()) {
        areas.safe.height = areas.bottom - areas.safe.y;
        areas.region.height = areas.bottom;
    } else {
        CutBelow(areas.safe, std::max(areas.bottom, areas.safe.y));
        CutBelow(areas.region, areas.bottom);
    }
    return areas;
}

void UIViewLayer::AdjustViewAndCamSize(IUIView& view) {
    const auto [region, safe, bottom] = AreasFor(view);
    const Rect area = view.IgnoreSafeArea() ? region : safe;
    const Vector2 size = view.CalculateViewSizeForScreen(area.Size());
    // This is view units per pixel. If an area of 1000 pixels holds a view 500 high, it's 0.5, and
    // a region of 1100 pixels then needs a camera height of 550.
    const float scale = area.height > 0 ? size.y / area.height : 1;
    const float part = screenSize.y > 0 ? bottom / screenSize.y : 0;
    // The camera's part is a fraction of the screen. A bottom of 200 on a screen of 2000 gives
    // 0.1, so a view in the zone gets the lowest tenth and the others the rest.
    viewCamera_->part = view.UseBottomViewZone() ? Rect{0, 0, 1, part} : Rect{0, part, 1, 1 - part};
    const Vector2 shift = (region.Middle() - area.Middle()) * scale;
    SetProjection(region.Size() * scale, shift);
    if (backfillQuad_) {
        UIElement& quad = *backfillQuad_->Owner().Find<UIElement>();
        // The veil follows the region and not the view, so it also covers the strips outside the
        // safe area.
        quad.SetSize(region.Size() * (scale * backfillMargin));
        quad.SetLocalPosition(shift);
    }
    view.GetElement()->SetSizeAndDoLayout(size);
    for (auto* const element : view.Root().FindAllBelow<UISafeAreaElement>()) {
        element->SetScreenAndSafeAreaRects(region, safe);
        element->SetSize(size);  // any size will do, it calculates its own
    }
}

// A view that avoids a notch isn't in the middle of the screen. Shifts the projection for that,
// because the camera itself must stay where the stack has put it.
void UIViewLayer::SetProjection(Vector2 size, Vector2 shift) const {
    Camera& camera = *viewCamera_;
    camera.height = size.y;
    // Drops the projection of an earlier size. Without a shift, the camera's height is enough.
    camera.ownProjection.reset();
    if (IsZero(shift) || size.x <= 0 || size.y <= 0) return;
    camera.ownProjection = Projection::Orthographic(size.x, size.y, camera.near, camera.far);
    // The projection scales x by 2 / size.x, so this term brings the point at shift to the middle.
    // With a width of 1000 and a shift of 100, that point would be at 0.2, and -0.2 moves it to 0.
    camera.ownProjection->rows[0][3] = -2 * shift.x / size.x;
    camera.ownProjection->rows[1][3] = -2 * shift.y / size.y;
}

void UIViewLayer::ScreenSizeChanged() {
    if (!view_) return;
    AdjustViewAndCamSize(*view_);
    UIMessages::Broadcast(view_->Root(), "ScreenSizeChanged", &IUIViewListener::ScreenSizeChanged);
}

// ---------------------------------------------------------------- opening
void UIViewLayer::NotifyAppearance() {
    InvokeViewWillAppear();
    // A listener of the first event may have destroyed the view, so it's tested again.
    if (view_ && !view_->IgnoreFocus()) InvokeViewGotFocus();
}

void UIViewLayer::ShowView() {
    fiber_.Start(FiberHelper::RunParallel({AnimateIn(), FadeBackfill(BackfillAlpha())}));
    if (view_ && view_->IsClosing()) HandleCloseView();  // it was closed before it was shown
}

Routine UIViewLayer::AnimateIn() {
    animationState_ = AnimationState::AnimatingIn;
    // Only a state that is still AnimatingIn is reset. If closing has taken over, AnimatingOut
    // must stay, because HandleCloseView and CloseInstantly depend on it.
    co_yield OnExit([layer = Ref(this)] {
        if (layer && layer->animationState_ == AnimationState::AnimatingIn)
            layer->animationState_ = AnimationState::None;
    });
    NotifyAppearance();
    co_yield OnLeave([] {});  // if a listener has closed the view, this routine ends here
    std::vector<Routine> movements;
    if (UIViewLayerAnimation* const animation = view_->GetViewLayerAnimation())
        movements.push_back(animation->AnimateIn(*view_));
    movements.push_back(view_->AnimateIn());
    co_yield FiberHelper::RunParallel(std::move(movements));
    InvokeViewDidAppear();
}

void UIViewLayer::DoPreFade() {
    // Sends the same first events as AnimateIn, but moves nothing and leaves animationState_
    // alone. The last event comes from DoPostFade.
    NotifyAppearance();
    fiber_.Start(FadeBackfill(BackfillAlpha()));
}

// ---------------------------------------------------------------- closing
void UIViewLayer::HandleCloseView() {
    // A second call would start the closing again and repeat its events.
    if (animationState_ == AnimationState::AnimatingOut) return;
    closed_ = {};
    fiber_.Start(CloseViewCr());
}

Routine UIViewLayer::CloseViewCr() {
    return FiberHelper::RunParallel({AnimateClose(), FadeBackfill(0)});
}

// At the end, the view is destroyed with its layer, so nothing may use them after that.
Routine UIViewLayer::AnimateClose() {
    animationState_ = AnimationState::AnimatingOut;
    InvokeViewWillDisappear();
    if (!view_->IgnoreFocus()) InvokeViewLostFocus();
    // A listener of the events above may have called CloseInstantly, which terminates this fiber.
    co_yield OnLeave([] {});
    std::vector<Routine> movements = {view_->AnimateOut()};
    if (UIViewLayerAnimation* const animation = view_->GetViewLayerAnimation())
        movements.push_back(animation->AnimateOut(*view_));
    co_yield FiberHelper::RunParallel(std::move(movements));
    InvokeViewDidDisappear();
    if (view_) viewManager_->ReleaseView(*view_);
}

void UIViewLayer::CloseInstantly() {
    // Stops the fiber first, so that it can't send more events or release the view a second time.
    fiber_.Terminate();
    closed_ = {};
    // AnimateClose sets this state right before it sends these events, so they aren't repeated if
    // it had already begun.
    if (animationState_ != AnimationState::AnimatingOut) {
        InvokeViewWillDisappear();
        if (!view_->IgnoreFocus()) InvokeViewLostFocus();
    }
    InvokeViewDidDisappear();
    viewManager_->ReleaseView(*view_);
}

// ---------------------------------------------------------------- events for the view
static void NotifyView(const Ref<IUIView>& view, const char* message,
                       void (IUIViewListener::*handler)()) {
    if (view) UIMessages::Broadcast(view->Root(), message, handler);
}

// Listeners below the view hear of this before those of the manager. The view is tested again in
// between, because a listener may have destroyed it.
void UIViewLayer::InvokeViewWillAppear() {
    NotifyView(view_, "ViewWillAppear", &IUIViewListener::ViewWillAppear);
    if (view_) viewManager_->ViewWillAppear.Raise(*view_);
}
void UIViewLayer::InvokeViewGotFocus() {
    NotifyView(view_, "ViewGotFocus", &IUIViewListener::ViewGotFocus);
}
void UIViewLayer::InvokeViewDidAppear() {
    NotifyView(view_, "ViewDidAppear", &IUIViewListener::ViewDidAppear);
}
void UIViewLayer::InvokeViewWillDisappear() {
    NotifyView(view_, "ViewWillDisappear", &IUIViewListener::ViewWillDisappear);
    if (view_) viewManager_->ViewWillDisappear.Raise(*view_);
}
void UIViewLayer::InvokeViewLostFocus() {
    NotifyView(view_, "ViewLostFocus", &IUIViewListener::ViewLostFocus);
}
void UIViewLayer::InvokeViewDidDisappear() {
    NotifyView(view_, "ViewDidDisappear", &IUIViewListener::ViewDidDisappear);
    if (view_) viewManager_->ViewDidDisappear.Raise(*view_);
}
