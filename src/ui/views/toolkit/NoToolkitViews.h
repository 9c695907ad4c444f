// Stands in until there are views of the toolkit.
#pragma once
#include "IViewPresenter.h"
#include "foundation/log/log.h"

class NoToolkitViews : public IUIViewManager {
public:
    IUIView* ShowViewFromPrefab(const std::string& viewPrefab) override {
        return Refuse("\"" + viewPrefab + "\"");
    }
    IUIView* ShowViewInstance(IUIView&) override { return Refuse("a view"); }

private:
    static IUIView* Refuse(const std::string& view) {
        static constexpr LogCategory toolkitViews{"ToolkitViews"};
        Log::Error(toolkitViews, "Nobody can show {0}: it belongs to the toolkit", view);
        return nullptr;
    }
};
