#include "AccessoryTaskFlow.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

// The episode's file must list a place with the name of the type, such as "Salon". Otherwise the
// task's button only closes the list.
Routine AccessoryTaskFlow::Run() {
    const Episode* const episode = services_.episodeModel.CurrentEpisode();
    if (!episode ||
        !episode->locations.TryFindLocationFromId(NameOfChoice(accessoryTask_.customizableType)))
        co_return;
    co_yield FiberHelper::WaitForFrames(4);  // the list of tasks is still closing
    SharedCustomizable customizable =
        services_.customizablesRegistry.TryGetCustomizableFromId(accessoryTask_.customizableId);
    if (!customizable) co_return;
    co_yield ::Run(
        services_.flowFactory.CreateFlow(std::move(customizable), {.UserInitiated = true}));
    services_.flowEvents.InvokeEnded();
}
