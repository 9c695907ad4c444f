// Views inside a view, such as the pages of a screen with tabs: a part of it has a stack of its
// own. They show through the camera of the view around them, and take touches when that does.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "ui/views/stack/IViewStack.h"

#include <map>

struct ICanvasViewAnimation;

// Marks that part, anywhere in the view.
class ViewStackWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Node& ViewLocation() const { return *viewLocation_; }

private:
    Ref<Node> viewLocation_;
};

struct IWidgetStackFactory {
    virtual ~IWidgetStackFactory() = default;
    // The views fill the parent, which stands in a view itself.
    virtual std::unique_ptr<IViewStack> CreateFromRectTransform(Node& parent) = 0;
};

struct IViewStackWidgetController {
    virtual ~IViewStackWidgetController() = default;
    // None once the widget is gone.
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
