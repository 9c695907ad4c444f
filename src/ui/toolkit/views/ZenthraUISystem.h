// Creates everything that toolkit views need.
#pragma once
#include "UIViewManager.h"
#include "ViewReporters.h"

// Owns the view manager, the clock and the reporters. Their order of declaration matters, because
// the reporters' constructor takes references to both of the others.
struct IViewLayerFactory;

class ZenthraUISystem {
public:
    ZenthraUISystem(IViewStack& viewStack, IAnalytics& analytics,
                    const ZenthraUiInitializationData& data,
                    ZenthraUi::IAppFocusChangeEvents& focusEvents,
                    IViewLayerFactory& viewLayerFactory);

    std::unique_ptr<UIViewManager> viewManager;

private:
    ZenthraUi::Time time_;
    ZenthraUi::ViewReporterRepository reporters_;
};
