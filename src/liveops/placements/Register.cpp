#include "PlacementSystem.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterPlacements(Container& c) {
    AddSection<PlacementsConfig>(c, "Placements");

    constexpr auto name = "PlacementSystemBuilder";
    c.Add<PlacementSystem, IConfigGetter<PlacementsConfig>, IViewPresentation,
          IViewPresentationEvents, IViewStack, IRewardFlowEvents, IMainFlowEvents, IAnalytics,
          Commands>(name);
    c.Gives(name, &PlacementSystem::placementRunner)
        .As<IPlacementRunner, IPlacementRunnerLogicRegistry>();
    c.Gives(name, &PlacementSystem::placementRunnableRegistry).As<IPlacementRunnableRegistry>();
    c.Gives(name, &PlacementSystem::events);
    c.Gives(name, &PlacementSystem::questionTurn);

    c.AddClass<PlacementForZenthraSystemUI, IPlacementRunnerLogicRegistry, IUIViewManager,
               IViewPresentation>("PlacementForZenthraSystemUIBuilder");
}
