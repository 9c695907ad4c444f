#include "BasicEventDecorators.h"
#include "boot/di/Container.h"

void RegisterLevelMetrics(Container& c) {
    c.AddClass<BasicEventDecorator, IAnalytics, IFlowStack, IConfigurationRepository,
               IAnalyticsContextProvider>("PuzzleCoreCommonAnalyticsSystemBuilder");
    c.AddClass<MainLevelsEventDecorator, IAnalytics, IMainProgressionModelWriter>(
        "MainLevelsEventDecorator");
}
