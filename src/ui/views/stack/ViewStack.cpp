#include "ViewStack.h"

#include "IAwaitsAnswer.h"
#include "ViewMarkers.h"
#include "foundation/collections/contains.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace {
std::logic_error ViewProblem(const char* what, const IView& view) {
    return std::logic_error(Format(what, NameOf(typeid(view))));
}
}  // namespace

// ---------------------------------------------------------------- opening
// Removes the layers of views that were destroyed but not popped. In the frame in which a view was
// destroyed it keeps its layer, because it may still be popped.
void ViewStack::ForgetDestroyed() {
    const ViewLayers before = layers_;
    for (const auto& layer : before) {
        if (layer->GetView().GetEvenIfDestroyed()) continue;
        std::erase(layers_, layer);
        ++changeCount_;
        layer->Destroy();
    }
}

std::shared_ptr<IViewLayer> ViewStack::CreateLayer(const Ref<IView>& view) {
    if (FindLayer(*view))
        throw ViewProblem("View '{0}' has already been added to view stack", *view);
    if (!view) throw ViewProblem("View '{0}' has been destroyed and can't be shown", *view);
    ForgetDestroyed();
    return layerFactory_.CreateLayerFromView(*view);
}

void ViewStack::Insert(std::shared_ptr<IViewLayer> layer, std::size_t place) {
    layers_.insert(layers_.begin() + std::ptrdiff_t(place), layer);
    ++changeCount_;
    sorter_.Sort(layers_);
    events_.StackChanged.Raise(*this);
}

// Yield this after raising an event. A listener may close the new view immediately, which ends the
// routine that shows it, but the routine only stops when it yields something.
static On StopIfEnded() {
    return OnLeave([] {});
}

Routine ViewStack::PushView(Ref<IView> view, Animate animate) {
    const Ref<IView> before = TopView();
    const std::shared_ptr<IViewLayer> layer = CreateLayer(view);
    Insert(layer, layers_.size());
    co_yield StopIfEnded();
    events_.ViewWillShow.Raise(*view);
    co_yield StopIfEnded();
    const bool staysBelow = !dynamic_cast<IOverlayView*>(&*view);
    if (staysBelow && before && dynamic_cast<IOverlayView*>(&*before)) MoveViewToTop(*before);
    if (animate == Animate::Yes) co_yield layer->AnimateIn();
    if (Contains(layers_, layer) && view) events_.ViewDidShow.Raise(*view);
}

Routine ViewStack::InsertViewAtBottom(Ref<IView> view, Animate animate) {
    const std::shared_ptr<IViewLayer> layer = CreateLayer(view);
    Insert(layer, 0);
    co_yield StopIfEnded();
    events_.ViewWillShow.Raise(*view);
    if (animate == Animate::Yes) co_yield layer->AnimateIn();
}

void ViewStack::MoveViewToTop(IView& view) {
    const std::shared_ptr<IViewLayer> layer = FindLayer(view);
    if (!layer) return;
    std::erase(layers_, layer);
    Insert(layer, layers_.size());
}

// ---------------------------------------------------------------- closing
Routine ViewStack::PopView(Ref<IView> view, Animate animate) {
    const std::shared_ptr<IViewLayer> layer = FindLayer(*view);
    if (!layer)
        throw ViewProblem("View '{0}' cannot be popped, as it doesn't exist in view stack", *view);
    events_.ViewWillHide.Raise(*view);
    if (animate == Animate::Yes) co_yield layer->AnimateOut();
    FinishPop(layer);
}

void ViewStack::RemoveView(IView& view) {
    const std::shared_ptr<IViewLayer> layer = FindLayer(view);
    if (!layer) return;
    events_.ViewWillHide.Raise(view);
    FinishPop(layer);
}

// Unlike Insert, this notifies listeners before it sorts the remaining layers.
void ViewStack::FinishPop(const std::shared_ptr<IViewLayer>& layer) {
    if (!Contains(layers_, layer) || Contains(hidden_, layer)) return;
    hidden_.push_back(layer);
    if (const Ref<IView> view = layer->GetView()) events_.ViewDidHide.Raise(*view);
    std::erase(hidden_, layer);
    std::erase(layers_, layer);
    ++changeCount_;
    events_.StackChanged.Raise(*this);
    layer->Destroy();
    sorter_.Sort(layers_);
}

// ---------------------------------------------------------------- questions
IView* ViewStack::TopView() const {
    for (const auto& layer : layers_ | std::views::reverse)
        if (IView* const view = layer->GetView().Get()) return view;
    return nullptr;
}

// Finds even a view that was destroyed in this frame, because it may still be popped.
std::shared_ptr<IViewLayer> ViewStack::FindLayer(const IView& view) const {
    for (const auto& layer : layers_)
        if (layer->GetView().GetEvenIfDestroyed() == &view) return layer;
    return nullptr;
}

bool AwaitsAnswer(const IView& view) {
    const auto* const waiting = dynamic_cast<const IAwaitsAnswer*>(&view);
    return !waiting || waiting->AwaitsAnswer() ||
           const_cast<IView&>(view).Root().Find<ViewIsPreview>();
}

IView* IViewStack::ForemostView() const {
    for (int i = Count(); i-- > 0;) {
        IView* const view = GetLayerAt(i).GetView().Get();
        if (view && GetLayerAt(i).BlocksInput() && !dynamic_cast<const IOverlayView*>(view))
            return view;
    }
    return nullptr;
}

std::vector<Ref<IView>> IViewStack::ViewsFromTop() const {
    std::vector<Ref<IView>> views;
    for (IView& view : Views()) views.emplace_back(view);
    std::ranges::reverse(views);
    return views;
}

// ---------------------------------------------------------------- loops over views
ViewRange::Iterator::Iterator(const IViewStack& stack)
    : stack_(stack), changes_(stack.ChangeCount()) {
    Find();
}

ViewRange::Iterator& ViewRange::Iterator::operator++() {
    if (stack_.ChangeCount() != changes_)
        throw std::logic_error("The view stack was changed during a loop over its views");
    ++place_;
    Find();
    return *this;
}

void ViewRange::Iterator::Find() {
    for (view_ = nullptr; place_ < stack_.Count(); ++place_)
        if ((view_ = stack_.GetLayerAt(place_).GetView().Get())) return;
}
