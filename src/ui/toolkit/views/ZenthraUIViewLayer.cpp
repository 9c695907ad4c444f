/*
 * Wraps a toolkit view in a layer with its own node in the persistent scene, and passes sorting
 * order and input state on to it.
 */
#include "ZenthraUIViewLayer.h"

#include "engine/node/node_tree.h"
#include "ui/views/stack/ViewVellumLayers.h"

ZenthraUIViewLayer::ZenthraUIViewLayer(IUIView& view, UIViewManager& viewManager) : view_(view) {
    Node& node =
        NodeTree::Current().PersistentScene().AddChild("ViewLayer [" + view.Root().name + "]");
    layer_ = node.Add<UIViewLayer>();
    layer_->Initialize(viewManager, view, ViewVellumLayers::FirstVellumViewLayer, {0, 0, 0, 0});
    uiCamera_ = std::make_unique<ZenthraUICamera>(*layer_->GetViewCamera());
}

void ZenthraUIViewLayer::SetSortingOrder(int order) {
    order_ = order;
    if (layer_) layer_->ChangeLayer(order);
}

void ZenthraUIViewLayer::SetInputEnabled(bool enabled) {
    inputEnabled_ = enabled;
    // Uses the order stored last. The mask has 32 bits, so the order wraps: 35 & 31 selects bit 3.
    if (layer_) layer_->UICamera().eventReceiverMask = enabled ? 1u << (order_ & 31) : 0;
}

void ZenthraUIViewLayer::Destroy() {
    // Destroys the whole node that the constructor added, not just the component.
    if (layer_) layer_->Owner().Destroy();
}

std::shared_ptr<IViewLayer> ZenthraUIViewLayerCreator::TryCreateFromSupportedView(IView& view) {
    auto* const own = dynamic_cast<IUIView*>(&view);
    return own ? std::make_shared<ZenthraUIViewLayer>(*own, viewManager_) : nullptr;
}
