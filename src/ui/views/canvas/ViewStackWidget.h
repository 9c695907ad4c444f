// Views inside a view, such as the pages of a screen with tabs: a part of the outer view has a
// stack of its own. The views on it are drawn by the outer view's camera, and get touches when the
// outer view does.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "ui/views/stack/IViewStack.h"

#include <map>

struct ICanvasViewAnimation;

// Chooses the part of the outer view that holds the inner views. Can be anywhere in the outer view.
class ViewStackWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Node& ViewLocation() const { return *viewLocation_; }

private:
    Ref<Node> viewLocation_;
};

struct IWidgetStackFactory {
    virtual ~IWidgetStackFactory() = default;
    // The views fill `parent`, which must be inside another view.
    virtual std::unique_ptr<IViewStack> CreateFromRectTransform(Node& parent) = 0;
};

struct IViewStackWidgetController {
    virtual ~IViewStackWidgetController() = default;
    // Null once the widget is destroyed.
    virtual IViewStack* TryGetViewStack(const ViewStackWidget& widget) const = 0;
};

class WidgetStackFactory final : public IWidgetStackFactory {
public:
    WidgetStackFactory(const IViewStack& globalViewStack, ICanvasViewAnimation& canvasViewAnimation)
        : globalViewStack_(globalViewStack), canvasViewAnimation_(canvasViewAnimation) {}
    std::unique_ptr<IViewStack> CreateFromRectTransform(Node& parent) override;

private:
    const IViewStack& globalViewStack_;
    ICanvasViewAnimation& canvasViewAnimation_;
};

class ViewStackWidgetController final : ComponentLifecycleHandler<ViewStackWidget>,
                                        public IViewStackWidgetController {
public:
    explicit ViewStackWidgetController(IWidgetStackFactory& widgetStackFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          widgetStackFactory_(widgetStackFactory) {}
    IViewStack* TryGetViewStack(const ViewStackWidget& widget) const override;

private:
    void InitializeComponent(ViewStackWidget& widget) override {
        createdViewStacks_[&widget] =
            widgetStackFactory_.CreateFromRectTransform(widget.ViewLocation());
    }
    void TeardownComponent(ViewStackWidget& widget) override { createdViewStacks_.erase(&widget); }

    IWidgetStackFactory& widgetStackFactory_;
    std::map<const ViewStackWidget*, std::unique_ptr<IViewStack>> createdViewStacks_;
};
