/*
 * Builds the view manager first, then the reporters that listen to its signals, and finally
 * registers the creator through which the view stack's layer factory accepts toolkit views.
 */
#include "ZenthraUISystem.h"

#include "ZenthraUIViewLayer.h"

ZenthraUISystem::ZenthraUISystem(IViewStack& viewStack, IAnalytics& analytics,
                                 const ZenthraUiInitializationData& data,
                                 ZenthraUi::IAppFocusChangeEvents& focusEvents,
                                 IViewLayerFactory& viewLayerFactory)
    : viewManager(UIViewManager::CreateInstance(viewStack, data)),
      reporters_(*viewManager, focusEvents, time_, analytics) {
    viewLayerFactory.RegisterCreator(std::make_unique<ZenthraUIViewLayerCreator>(*viewManager));
}
