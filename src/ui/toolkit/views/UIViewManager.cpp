/*
 * Creates toolkit views from the project settings or a prefab path, pushes them on the shared view
 * stack and lets their layers animate them. Showing a view pushes it, starts its layer and then
 * raises the push event; releasing it pops it first and then tells listeners, among them the
 * view's UIViewState. A watcher fiber polls the screen and passes changes on to the fill, the
 * layers and the overlays. Switching runs in a second fiber, which covers the old screen, pushes
 * the new view and fades up again. Overlays stay off the stack and are kept by class, with their
 * users in order of use.
 */
#include "UIViewManager.h"

#include "UIViewState.h"
#include "engine/assets/asset_loader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/layout_finished.h"
#include "engine/node/node_tree.h"
#include "foundation/flows/running_work.h"
#include "foundation/records/type_name.h"
#include "foundation/text/strings.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/elements/UIProjectSettings.h"
#include "ui/toolkit/input/ZenthraUIDebugData.h"

#include <algorithm>

// The fill's callback captures the stack and not this, because fill is constructed before
// viewStack_. The change count is stored whenever layout finishes, so a later difference means
// that the stack has changed since then.
UIViewManager::UIViewManager(IViewStack& viewStack, const ZenthraUiInitializationData& data)
    : fill([&viewStack] { return viewStack.Count() > 0; }),
      BackQuadAlpha(data.backQuadAlpha),
      viewStack_(viewStack),
      localizationFunction_(data.localizationFunction),
      frameEnds_(
          layoutFinished.Connect([this] { changesAtFrameStart_ = viewStack_.ChangeCount(); })),
      work_(RunningWork::Add("views of the toolkit",
                             [this] { return AnyViewsAnimating() || IsFading(); })) {
    // Set before the watcher starts, so that its first step doesn't take the initial size for a
    // change.
    currentScreen_ = AvailableScreen();
    if (data.recordDebugData) ZenthraUIDebugData::Init(data.actionQueueSize);
    UICamera::Initialize();  // in case an earlier game in this process has left input disabled
    Instance = this;
    IToolkitViews::Current = this;
    watch_.Start(WatchScreen());
}

// Clears the globals only while they still point here, so that destroying an older manager leaves
// a newer one in place.
UIViewManager::~UIViewManager() {
    if (Instance == this) Instance = nullptr;
    if (IToolkitViews::Current == this) IToolkitViews::Current = nullptr;
}

// Returns the key itself if there is no manager or no localization function.
std::string UIViewManager::Localize(const std::string& key) {
    return Instance && Instance->localizationFunction_ ? Instance->localizationFunction_(key) : key;
}

// ---------------------------------------------------------------- new views
static IUIView& MakeView(const UIProjectSettings::ViewInfo* info, const std::string& name) {
    // Null stands both for missing settings and for a view that the settings don't list.
    if (!info)
        throw std::runtime_error("Unable to get view of type " + name + " in UIProjectSettings.");
    return Assets::Create<IUIView>(std::string(AssetPathToResourcePath(info->AssetPath)),
                                   NodeTree::Current().PersistentScene());
}

IUIView& UIViewManager::GetView(const std::type_info& viewType) {
    const auto* const settings = UIProjectSettings::Get();
    // The settings are searched by the full type name; the simple name is only for the error
    // message.
    return MakeView(
        settings ? settings->SettingsData().FindInfoWithType(NameOf(viewType)) : nullptr,
        SimpleNameOf(viewType));
}

IUIView& UIViewManager::GetView(const std::string& viewName) {
    const auto* const settings = UIProjectSettings::Get();
    if (!settings) return MakeView(nullptr, viewName);
    const auto& known = settings->SettingsData().ViewInfosByName;
    const auto info = known.find(viewName);
    return MakeView(info == known.end() ? nullptr : &info->second, viewName);
}

// ---------------------------------------------------------------- showing
// For toolkit views, the stack's routines end immediately, because their layers animate themselves.
static void RunAtOnce(Routine work) {
    // Steps the work to its end inside this call, so that callers can look the view up on the
    // stack straight afterwards.
    Fiber(std::move(work), FiberBucket::Manual).StepUntilTerminated();
}

// Pushes the view but doesn't start its layer: ShowLoaded does that at once, while FadeAndSwitch
// chooses between ShowView and the two fade calls. The result is null if the view has no
// UIViewLayer above it.
UIViewLayer* UIViewManager::ObtainLayer(IUIView& view) {
    RunAtOnce(viewStack_.PushView(Ref<IView>(view), Animate::Yes));
    return GetViewLayer(view);
}

SharedViewState UIViewManager::ShowLoaded(IUIView& view) {
    UIViewLayer* const layer = ObtainLayer(view);
    // Created before the layer starts and before listeners run, so that the state already gets the
    // result if one of them releases the view.
    const auto state = std::make_shared<UIViewState>(*this, view);
    if (layer) layer->ShowView();
    OnViewStackPush.Raise(view);
    return state;
}

SharedViewState UIViewManager::ShowViewInstance(IUIView& view, ViewParameters initialParameters) {
    // An empty list becomes a list with one default entry, so LoadedFromPool gets at least one
    // parameter.
    if (initialParameters.empty()) initialParameters.resize(1);
    view.LoadedFromPool(std::move(initialParameters));
    const SharedViewState state = ShowLoaded(view);
    OnViewWillAppear.Raise(view);
    return state;
}

SharedViewState UIViewManager::ShowViewFromPrefab(const std::string& viewPrefab,
                                                  ViewParameters initialParameters) {
    return ShowViewInstance(
        Assets::Create<IUIView>(viewPrefab, NodeTree::Current().PersistentScene()),
        std::move(initialParameters));
}

// The view leaves the stack before listeners hear of it. OnViewWillRelease comes before
// OnViewStackPop, so the view's UIViewState already has its closing result when pop listeners run.
void UIViewManager::ReleaseView(IUIView& view) {
    RunAtOnce(viewStack_.PopView(Ref<IView>(view), Animate::Yes));
    OnViewWillRelease.Raise(view);
    OnViewStackPop.Raise(view);
}

void UIViewManager::ForgetView(IUIView& view) {
    // Does nothing for a view that is off the stack, so a view that was released before isn't
    // reported twice.
    if (!viewStack_.FindLayer(view)) return;
    viewStack_.RemoveView(view);
    OnViewWillRelease.Raise(view);
}

void UIViewManager::CloseAll() { ZenthraUIDebugData::LogAction("CloseAll"); }

// ---------------------------------------------------------------- open views
IUIView* UIViewManager::GetAtIndex(int index) const {
    // TopLayer relies on this check: with an empty stack it passes 0 - 1 = -1 and gets null.
    if (index < 0 || index >= viewStack_.Count()) return nullptr;
    // The cast gives null for views of other kinds, which share the stack.
    return dynamic_cast<IUIView*>(viewStack_.GetLayerAt(index).GetView().Get());
}

static const Camera* CameraOfLayer(const IViewLayer& layer) {
    return layer.GetCamera() ? layer.GetCamera()->VellumCamera() : nullptr;
}

// Compares the node's layer with the order of each layer's camera, from the lowest layer up.
// Returns the first match, or -1 if there is none.
int UIViewManager::GetLayerIndexFromGameObjectLayer(const Node& gameObject) const {
    for (int i = 0; i < viewStack_.Count(); ++i)
        if (const Camera* const camera = CameraOfLayer(viewStack_.GetLayerAt(i));
            camera && camera->order == gameObject.layer)
            return i;
    return -1;
}

UIViewLayer* UIViewManager::GetViewLayer(const IUIView& view) const {
    // The layer is looked up on the parent of the view's root, so this check comes first: a view
    // off the stack gives null whatever its parent holds.
    if (!viewStack_.FindLayer(view)) return nullptr;
    const Node* const above = const_cast<IUIView&>(view).Root().Parent();
    return above ? above->Find<UIViewLayer>() : nullptr;
}

UIViewLayer* UIViewManager::TopLayer() const {
    const IUIView* const top = GetAtIndex(viewStack_.Count() - 1);
    return top ? GetViewLayer(*top) : nullptr;
}

IUIView* UIViewManager::TopLayerView() const {
    const UIViewLayer* const layer = TopLayer();
    return layer ? layer->View() : nullptr;
}

Camera* UIViewManager::GetCamera() const {
    const UIViewLayer* const layer = TopLayer();
    return layer ? layer->GetViewCamera() : nullptr;
}

bool UIViewManager::AnyViewsAnimating() const {
    for (int i = 0; i < viewStack_.Count(); ++i) {
        const IUIView* const view = GetAtIndex(i);
        // Other kinds of views are null here and don't count as animating.
        const UIViewLayer* const layer = view ? GetViewLayer(*view) : nullptr;
        if (layer && layer->State() != UIViewLayer::AnimationState::None) return true;
    }
    return false;
}

std::vector<std::string> UIViewManager::GetViewNameStack() const {
    std::vector<std::string> names;
    for (int i = 0; i < viewStack_.Count(); ++i) {
        const IView* const view = viewStack_.GetLayerAt(i).GetView().Get();
        // Reads the stack's own views, not GetAtIndex, so views of all kinds are named, the lowest
        // first. An empty place is listed too, which keeps positions equal to stack indices.
        names.push_back(view ? SimpleNameOf(typeid(*view)) : "null");
    }
    return names;
}

// ---------------------------------------------------------------- the back key
// Canvas views that let touches through to views below, such as a tutorial's veil, also let the
// back key through.
UICamera* UIViewManager::FindTopMostCameraWithViews() const {
    // The test comes before the decrement: with three layers this visits 2, 1 and 0, and with none
    // it ends at once.
    for (int i = viewStack_.Count(); i-- > 0;) {
        const IViewLayer& layer = viewStack_.GetLayerAt(i);
        // Only a layer that lets input through and holds no toolkit view is skipped. A toolkit
        // view ends the search even if its layer doesn't block input.
        if (!layer.BlocksInput() && !GetAtIndex(i)) continue;
        const Camera* const camera = CameraOfLayer(layer);
        // The search stops at this layer even if it has no camera; it doesn't go on to a lower
        // one.
        return camera ? camera->Owner().Find<UICamera>() : nullptr;
    }
    return nullptr;
}

// Ignores the key if the stack has already changed in this frame, so that one press never closes
// two views.
bool UIViewManager::IsEscapeKeyDownAndAvailable(int layer) const {
    // The stack is searched last, so that this happens only in frames in which the key went down.
    return !UICamera::InputDisabled() && input[Key::Escape].wentDown &&
           viewStack_.ChangeCount() == changesAtFrameStart_ &&
           UICamera::FindCameraForLayer(layer) == FindTopMostCameraWithViews();
}

// ---------------------------------------------------------------- the screen
Vector2 UIViewManager::AvailableScreen() const {
    // With a screen of 1920 x 1080 and a bottom zone of 100, this gives 1920 x 980.
    return {screenSize.x, screenSize.y - bottomViewZoneHeight_};
}

Rect UIViewManager::GetMainViewZoneRenderRect() const {
    // The zone's height becomes a fraction of the full screen height: 100 of 1,000 gives 0.1.
    return {0, bottomViewZoneHeight_ / screenSize.y, 1, 1};
}

Routine UIViewManager::WatchScreen() {
    for (;;) {
        co_yield NextStep;
        // Compares the size without the bottom zone, so a new zone height is also noticed here, at
        // the next step. The size is applied before the orientation event, whose listeners
        // therefore read the new size.
        if (currentScreen_ != AvailableScreen()) ApplyScreen();
        if (currentScreenOrientation_ == GetOrientation()) continue;
        currentScreenOrientation_ = GetOrientation();
        OnScreenOrientationChanged.Raise();
        AdjustOverlays();
    }
}

void UIViewManager::ApplyScreen() {
    // Stored before anything is told, so that listeners read the new size and the next step
    // doesn't see the same change again.
    currentScreen_ = AvailableScreen();
    fill.AdjustFadeQuad();
    OnScreenChanged.Raise();
    for (const Ref<IView>& view : viewStack_.ViewsFromTop())
        if (const auto* const own = dynamic_cast<const IUIView*>(view.Get()))
            if (UIViewLayer* const layer = GetViewLayer(*own)) layer->ScreenSizeChanged();
    // Comes last because overlay sizes are worked out from the cameras and elements of the layers
    // that were told just before.
    AdjustOverlays();
}

// ---------------------------------------------------------------- switching views
void UIViewManager::FadeAndSwitchView(const std::type_info& viewType) {
    // A reference is enough although the fiber runs on after this call, because type_info objects
    // live until the program ends.
    fiber_.Start(FadeAndSwitch([&viewType] { return &GetView(viewType); }, Animate::No));
}

void UIViewManager::FadeAndSwitchView(const std::string& viewName) {
    // The name is copied, because the fiber creates the view after the caller's string may be
    // gone.
    fiber_.Start(FadeAndSwitch([viewName] { return &GetView(viewName); }, Animate::No));
}

Routine UIViewManager::FadeOldScreen() {
    // With no views there is nothing to fade from, so the fill is set at once and OnFadedToBlack
    // isn't raised.
    if (viewStack_.Count() == 0) {
        fill.SetFrontFill(1);
        co_return;
    }
    co_yield fill.FadeCameraFrontFill(1, 0, 0);
    OnFadedToBlack.Raise();
    CloseAll();
}

// If the new view can't be created, the old screen is shown again.
UIViewLayer* UIViewManager::ObtainLayerOfNew(const MakeNewView& makeView) {
    try {
        return ObtainLayer(*makeView());
    } catch (...) {
        fill.StartFadeUp(0);
        // Thrown on, so that FadeAndSwitch ends here and doesn't use a layer that was never made.
        throw;
    }
}

Routine UIViewManager::FadeAndSwitch(MakeNewView makeView, Animate animate) {
    fadingToNewView_ = true;
    // Needed besides the reset further down, which an exception from ObtainLayerOfNew skips. If
    // the flag stayed set, IsFading would stay true and WaitForFadeDown would not end.
    co_yield OnExit([this] { fadingToNewView_ = false; });
    co_yield FadeOldScreen();
    // Held as a Ref because the layer may be destroyed during the fade-up; it is tested again
    // before DoPostFade.
    const Ref<UIViewLayer> layer = ObtainLayerOfNew(makeView);
    fadingToNewView_ = false;
    if (layer && animate == Animate::Yes) layer->ShowView();
    if (layer && animate == Animate::No) layer->DoPreFade();
    fill.StartFadeUp(0);
    // With animation the routine ends while the fill may still be fading, and so does
    // WaitForFadeAndSwitch. Without it, the routine waits for the fade so that DoPostFade follows
    // it.
    if (animate == Animate::Yes) co_return;
    co_yield WaitForFadeUp();
    if (layer) layer->DoPostFade();
}

Routine UIViewManager::WaitForFadeUp() {
    while (fill.IsFading()) co_yield NextStep;
}

// Waits until the new view is on the stack or the switch has failed, not just until the old screen
// is covered.
Routine UIViewManager::WaitForFadeDown() {
    while (fadingToNewView_) co_yield NextStep;
}

Routine UIViewManager::WaitForFadeAndSwitch() {
    while (!fiber_.IsTerminated()) co_yield NextStep;
}

// ---------------------------------------------------------------- overlays
IUIView* UIViewManager::ObtainOverlay(const std::type_info& type, IUIView& layerView) {
    UIViewLayer* const layer = GetViewLayer(layerView);
    // Returns before overlays_ is touched, so a view without a layer leaves no entry behind.
    if (!layer) return nullptr;
    UIOverlay& overlay = overlays_[type];
    // Also true if the overlay was destroyed elsewhere or if GetView threw last time. The
    // assignment then starts again with an empty list of users.
    if (!overlay.View) {
        overlay = {GetView(type), {}};
        Node& root = overlay.View->Root();
        // Overlays aren't pushed on the stack, so their messages are sent here and, when the last
        // user leaves, in ReleaseOverlay.
        UIMessages::Broadcast(root, "ViewWillAppear", &IUIViewListener::ViewWillAppear);
        UIMessages::Broadcast(root, "ViewDidAppear", &IUIViewListener::ViewDidAppear);
    }
    // Added even if the view is in the list already, so each ObtainOverlay needs its own
    // ReleaseOverlay.
    overlay.layers.emplace_back(layerView);
    layer->PrepareOverlay(*overlay.View, layerView);
    AdjustOverlaySize(overlay);
    return overlay.View.Get();
}

void UIViewManager::ReleaseOverlay(const std::type_info& type, const IUIView* viewToRemove) {
    const auto found = overlays_.find(type);
    if (found == overlays_.end()) return;
    UIOverlay& overlay = found->second;
    const auto user = std::ranges::find_if(overlay.layers, [=](const Ref<IUIView>& one) {
        // Compares addresses even of destroyed views, so that a view can still be taken off the
        // list after its end.
        return one.GetEvenIfDestroyed() == viewToRemove;
    });
    // Null removes the latest user.
    if (!viewToRemove && !overlay.layers.empty())
        overlay.layers.pop_back();
    else if (user != overlay.layers.end())
        overlay.layers.erase(user);
    // Destroyed users go as well, so that the last one left is alive and can take the overlay.
    // With users A, B and C, releasing C hands the overlay to B, while releasing A leaves it with
    // C.
    std::erase_if(overlay.layers, [](const Ref<IUIView>& one) { return !one; });
    if (!overlay.layers.empty()) {
        const Ref<IUIView> top = overlay.layers.back();
        UIViewLayer* const layer = GetViewLayer(*top);
        if (layer && overlay.View) layer->PrepareOverlay(*overlay.View, *top);
        return AdjustOverlaySize(overlay);
    }
    // Copied first, because erasing the entry destroys the overlay record that this reference
    // points to.
    const Ref<IUIView> view = overlay.View;
    overlays_.erase(found);
    if (!view) return;
    UIMessages::Broadcast(view->Root(), "ViewWillDisappear", &IUIViewListener::ViewWillDisappear);
    UIMessages::Broadcast(view->Root(), "ViewDidDisappear", &IUIViewListener::ViewDidDisappear);
    view->Root().Destroy();
}

// Makes the overlay look as large as in the first view that uses it.
void UIViewManager::AdjustOverlaySize(const UIOverlay& overlay) const {
    // The last user must be alive because its element's size is read below. The first may be gone:
    // its height is then 0 and the scale 1.
    if (!overlay.View || overlay.layers.empty() || !overlay.layers.back()) return;
    const auto heightSeen = [this](const Ref<IUIView>& user) {
        const UIViewLayer* const layer = user ? GetViewLayer(*user) : nullptr;
        return layer ? layer->GetViewCamera()->height : 0;
    };
    const float first = heightSeen(overlay.layers.front()),
                last = heightSeen(overlay.layers.back());
    // If the first camera's height is 10 and the last one's is 20, the scale is 2, so the overlay
    // takes up the same share of the view as before.
    const float scale = first > 0 && last > 0 ? last / first : 1;
    Node& root = overlay.View->Root();
    root.scale = {scale, scale, root.scale.z};
    // Divided by the scale to make up for the root's scale: an element of 1,000 x 500 at scale 2
    // is laid out as 500 x 250 and still covers the whole view.
    overlay.View->GetElement()->SetSizeAndDoLayout(overlay.layers.back()->GetElementSize() / scale);
}

void UIViewManager::AdjustOverlays() {
    for (const auto& [type, overlay] : overlays_) {
        if (!overlay.View) continue;
        // Resized before the broadcast, so that listeners find the new size.
        AdjustOverlaySize(overlay);
        UIMessages::Broadcast(overlay.View->Root(), "ScreenSizeChanged",
                              &IUIViewListener::ScreenSizeChanged);
    }
}
