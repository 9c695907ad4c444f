#include "BasicEventDecorators.h"

#include "analytics/events/IAnalytics.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "foundation/flows/flow_stack.h"
#include "level/next/IMainProgressionModel.h"

BasicEventDecorator::BasicEventDecorator(IAnalytics& analytics, IFlowStack& flowStack,
                                         IConfigurationRepository& configuration,
                                         IAnalyticsContextProvider& contextProvider)
    : flowStack_(flowStack),
      configuration_(configuration),
      contextProvider_(contextProvider),
      registered_(analytics.RegisterDecorator(*this)) {}

void BasicEventDecorator::Decorate(BasicEvent& event) const {
    event.SetPuzzleCoreCommonProperties(MakeFlowStackAsPath(flowStack_),
                                        configuration_.GetVersion(),
                                        contextProvider_.CreateContextString());
}

MainLevelsEventDecorator::MainLevelsEventDecorator(IAnalytics& analytics,
                                                   IMainProgressionModelWriter& progression)
    : progression_(progression), registered_(analytics.RegisterDecorator(*this)) {}

void MainLevelsEventDecorator::Decorate(BasicEvent& event) const {
    event.SetMainLevelsParameters(progression_.GetProgress() + 1);
}
