#include "ViewLayerFactory.h"

#include <stdexcept>

std::shared_ptr<IViewLayer> ViewLayerFactory::CreateLayerFromView(IView& view) {
    for (const auto& creator : creators_)
        if (auto layer = creator->TryCreateFromSupportedView(view)) return layer;
    throw std::logic_error("Cannot create layer from view " + view.Root().name +
                           ". No creator supports that object hierarchy.");
}
