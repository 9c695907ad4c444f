#include "PlacementSystem.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterPlacements(Container& c) {
    AddSection<PlacementsConfig>(c, "Placements");

    constexpr auto name = "PlacementSystemBuilder";
    c.Add<PlacementSystem, IConfigGetter<PlacementsConfig>, IViewPresentation,
          IViewPresentationEvents, IViewStack, IRewardFlowEvents, IMainFlowEvents, IAnalytics,
          Commands>(name);
    c.Provides(name, &PlacementSystem::placementRunner)
        .As<IPlacementRunner, IPlacementRunnerLogicRegistry>();
    c.Provides(name, &PlacementSystem::placementRunnableRegistry).As<IPlacementRunnableRegistry>();
    c.Provides(name, &PlacementSystem::events);
    c.Provides(name, &PlacementSystem::questionTurn);

    c.AddClass<PlacementForZenthraSystemUI, IPlacementRunnerLogicRegistry, IUIViewManager,
               IViewPresentation>("PlacementForZenthraSystemUIBuilder");
}
