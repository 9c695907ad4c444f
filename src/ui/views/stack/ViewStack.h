// Keeps the layers of the views in order, and raises events when the stack changes.
#pragma once
#include "IViewStack.h"
#include "IViewStackEvents.h"

class ViewStack : public IViewStack {
public:
    ViewStack(IViewLayerFactory& layerFactory, IViewLayerSorter& sorter, IViewStackEvents& events)
        : layerFactory_(layerFactory), sorter_(sorter), events_(events) {}

    Routine PushView(Ref<IView> view, Animate animate) override;
    Routine PopView(Ref<IView> view, Animate animate) override;
    Routine InsertViewAtBottom(Ref<IView> view, Animate animate) override;
    void MoveViewToTop(IView& view) override;
    void RemoveView(IView& view) override;

    IView* TopView() const override;
    std::shared_ptr<IViewLayer> FindLayer(const IView& view) const override;
    int Count() const override { return int(layers_.size()); }
    IViewLayer& GetLayerAt(int index) const override { return *layers_.at(std::size_t(index)); }
    unsigned ChangeCount() const override { return changeCount_; }

    // Completes a pop after its animation, even if that was cut short. Does nothing if the pop is
    // already complete.
    void FinishPop(const std::shared_ptr<IViewLayer>& layer);

private:
    void ForgetDestroyed();
    std::shared_ptr<IViewLayer> CreateLayer(const Ref<IView>& view);
    void Insert(std::shared_ptr<IViewLayer> layer, std::size_t place);

    IViewLayerFactory& layerFactory_;
    IViewLayerSorter& sorter_;
    IViewStackEvents& events_;
    ViewLayers layers_;
    ViewLayers hidden_;  // layers for which ViewDidHide is being raised
    unsigned changeCount_ = 0;
};

class ViewStackFactory : public IViewStackFactory {
public:
    ViewStackFactory(IViewLayerFactory& layerFactory, IViewLayerSorter& sorter,
                     IViewStackEvents& events)
        : layerFactory_(layerFactory), sorter_(sorter), events_(events) {}
    std::unique_ptr<IViewStack> Create() override {
        return std::make_unique<ViewStack>(layerFactory_, sorter_, events_);
    }

private:
    IViewLayerFactory& layerFactory_;
    IViewLayerSorter& sorter_;
    IViewStackEvents& events_;
};
