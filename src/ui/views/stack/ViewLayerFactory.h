#pragma once
#include "IViewLayer.h"

class ViewLayerFactory : public IViewLayerFactory {
public:
    void RegisterCreator(std::unique_ptr<IViewLayerCreator> creator) override {
        creators_.push_back(std::move(creator));
    }
    std::shared_ptr<IViewLayer> CreateLayerFromView(IView& view) override;

private:
    std::vector<std::unique_ptr<IViewLayerCreator>> creators_;
};
