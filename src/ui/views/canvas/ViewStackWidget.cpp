/*
 * Gives a part of a view its own stack, built from the ordinary ViewStack with a layer factory and
 * a sorter made for this purpose. The controller has the factory create one stack for each
 * ViewStackWidget, and the stack belongs to the node that the widget names. For each inner view
 * the layer factory looks up the layer of the outer view and wraps it. The sorter then moves the
 * roots of the inner views under that node.
 */
#include "ViewStackWidget.h"

#include "ICanvasViewAnimation.h"
#include "engine/canvas/canvas.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "ui/views/stack/ViewStack.h"

#include <stdexcept>

void ViewStackWidget::Members(MemberList& m) { m("viewLocation", viewLocation_); }

namespace {
// Takes the camera and the input state from the outer layer, but animates the inner view alone.
// Shares ownership of the outer layer, so that object lives at least as long as this one.
class WidgetViewLayer final : public IViewLayer {
public:
    WidgetViewLayer(std::shared_ptr<IViewLayer> outerViewLayer, IView& view,
                    ICanvasViewAnimation& canvasViewAnimation)
        : outerViewLayer_(std::move(outerViewLayer)),
          view_(view),
          canvasViewAnimation_(canvasViewAnimation) {}

    IViewCamera* GetCamera() const override { return outerViewLayer_->GetCamera(); }
    Ref<IView> GetView() const override { return view_; }
    bool InputEnabled() const override { return outerViewLayer_->InputEnabled(); }
    // Does nothing, because InputEnabled() reports the state of the outer layer, which an inner
    // view must not change.
    void SetInputEnabled(bool) override {}
    bool BlocksInput() const override { return true; }
    void SetSortingOrder(int) override {}
    Routine AnimateIn() override { return canvasViewAnimation_.AnimateIn(view_); }
    Routine AnimateOut() override { return canvasViewAnimation_.AnimateOut(view_); }
    // Leaves the outer layer alone, because the outer view and other inner layers share it.
    void Destroy() override {}

private:
    const std::shared_ptr<IViewLayer> outerViewLayer_;
    const Ref<IView> view_;
    ICanvasViewAnimation& canvasViewAnimation_;
};

struct WidgetViewLayerFactory final : IViewLayerFactory {
    WidgetViewLayerFactory(const IViewStack& globalViewStack, IView& parentView,
                           ICanvasViewAnimation& canvasViewAnimation)
        : globalViewStack(globalViewStack),
          parentView(parentView),
          canvasViewAnimation(canvasViewAnimation) {}

    void RegisterCreator(std::unique_ptr<IViewLayerCreator>) override {
        throw std::logic_error("A stack inside a view has only one kind of layer");
    }
    // Looks for the outer layer each time, because the outer view may have been closed and shown
    // again.
    std::shared_ptr<IViewLayer> CreateLayerFromView(IView& view) override {
        // Layers made earlier keep the outer layer that they were given; only new ones get the
        // result of this search.
        auto outerLayer = globalViewStack.FindLayer(*parentView);
        if (!outerLayer) throw std::logic_error("Cannot find outer view layer from view");
        return std::make_shared<WidgetViewLayer>(std::move(outerLayer), view, canvasViewAnimation);
    }

    const IViewStack& globalViewStack;
    const Ref<IView> parentView;
    ICanvasViewAnimation& canvasViewAnimation;
};

// Makes each view fill the parent, with the top one in front.
struct WidgetViewLayerSorter final : IViewLayerSorter {
    explicit WidgetViewLayerSorter(Node& parent) : parent(parent) {}
    void Sort(const ViewLayers& layers) override {
        for (const auto& layer : layers)
            if (const Ref<IView> view = layer->GetView()) MoveToWidget(view->Root());
    }
    void MoveToWidget(Node& root) const {
        // A root that is already in place only changes its position among its siblings. This way,
        // sorting again doesn't set its parent anew.
        if (root.Parent() == &*parent)
            root.SetIndex(-1);
        else
            root.SetParent(*parent);
        // Without a canvas of its own, the view is drawn as part of the outer one. The canvas is
        // destroyed for good, so the view doesn't get it back when it leaves this stack.
        if (Canvas* const canvas = root.Find<Canvas>()) canvas->Destroy();
        // Clears any offset or scale that the view brought along, which would keep it from filling
        // the parent.
        root.GetRectangle().Write({});
        root.position = {};
        root.scale = {1, 1, 1};
        root.SetLayerRecursively(parent->layer);
    }
    const Ref<Node> parent;
};

// Holds what ViewStack needs by reference, in a base class of its own so that it can be
// constructed first.
struct WidgetStackParts {
    WidgetViewLayerFactory layerFactory;
    WidgetViewLayerSorter sorter;
    IViewStackEvents events;  // without listeners
};

// WidgetStackParts must stay the first base. Bases are constructed in this order and destroyed in
// reverse, so the parts exist before ViewStack receives them and outlive it. As members they would
// be constructed too late.
struct WidgetViewStack final : private WidgetStackParts, public ViewStack {
    WidgetViewStack(const IViewStack& globalViewStack, IView& parentView,
                    ICanvasViewAnimation& canvasViewAnimation, Node& parent)
        : WidgetStackParts{{globalViewStack, parentView, canvasViewAnimation},
                           WidgetViewLayerSorter(parent),
                           {}},
          ViewStack(layerFactory, sorter, events) {}
};
}  // namespace

std::unique_ptr<IViewStack> WidgetStackFactory::CreateFromRectTransform(Node& parent) {
    // The stack remembers the view found here. If `parent` moves into another view later, layers
    // are still looked up for the first one.
    IView* const outerView = parent.FindAbove<IView>(Search::All);
    if (!outerView) throw std::logic_error("Cannot find outer view");
    return std::make_unique<WidgetViewStack>(globalViewStack_, *outerView, canvasViewAnimation_,
                                             parent);
}

// The map owns the stack and drops it when the widget is torn down, so callers mustn't keep the
// pointer longer than the widget.
IViewStack* ViewStackWidgetController::TryGetViewStack(const ViewStackWidget& widget) const {
    const auto found = createdViewStacks_.find(&widget);
    return found == createdViewStacks_.end() ? nullptr : found->second.get();
}
