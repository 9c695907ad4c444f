#include "EpisodeFlowCommands.h"

#include "DownloadEpisodesErrorView.h"
#include "ISwitchEpisodeFlowFactory.h"
#include "foundation/console/commands.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/running_work.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeFlowFactory.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

static bool HasMainScreen(Commands& commands, const IFlowStack& flows) {
    const bool isFree = flows.TraverseStack().size() <= 1;
    if (!isFree) commands.Fail("This only works from the main screen. Close what is open first");
    return isFree;
}

// Ends when the place is ready, or when a download has failed and the player can try again.
static Routine GoToPlace(Commands* commands, IFlowStack* flows, IViewStack* views,
                         std::shared_ptr<IFlow> flow) {
    co_yield ChooseTaskView::CloseIfOnTop(*views);
    co_yield RunningWork::WaitUntilIdle();
    if (!HasMainScreen(*commands, *flows)) co_return;
    flows->Push(flow);
    const auto isAsked = [views] {
        IView* const top = views->TopView();
        return top && top->Root().Find<DownloadEpisodesErrorView>();
    };
    while (std::ranges::count(flows->TraverseStack(), flow) && !isAsked()) co_yield NextStep;
}

// Fails if the screen closes at once, because there is nothing to choose in it yet.
static Routine OpenScreen(Commands* commands, IFlowStack* flows, std::shared_ptr<IFlow> flow) {
    flows->Push(flow);
    co_yield RunningWork::WaitUntilIdle();
    if (!std::ranges::count(flows->TraverseStack(), flow))
        commands->Fail("There is nothing to choose there yet");
}

EpisodeFlowCommands::EpisodeFlowCommands(Commands& commands, IEpisodeModel& episodeModel,
                                         IEpisodeFlowFactoryRegistry& flowFactoryRegistry,
                                         ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory,
                                         IFlowStack& flowStack, IViewStack& viewStack) {
    commands.Add("Episodes.Switch", "Takes the player to another episode", {{"id"}},
                 [&commands, &episodeModel, &switchEpisodeFlowFactory, &flowStack,
                  &viewStack](std::string id) {
                     if (episodeModel.GetEpisodeFromId(id))
                         return GoToPlace(&commands, &flowStack, &viewStack,
                                          switchEpisodeFlowFactory.CreateFlow(std::move(id)));
                     commands.Fail("There is no episode " + id);
                     return Routine();
                 });

    const auto flowIds = [&flowFactoryRegistry] {
        std::vector<std::string> ids;
        for (const auto& factory : flowFactoryRegistry.Factories()) ids.push_back(factory->Id());
        return ids;
    };
    commands.Add(
        "Episodes.Flow", "Opens a screen of the current episode", {{"id", flowIds}},
        [&commands, &episodeModel, &flowFactoryRegistry, &flowStack](const std::string& id) {
            const Episode* const episode = episodeModel.CurrentEpisode();
            const EpisodeFlowData* const data = episode ? episode->flows.Find(id) : nullptr;
            IEpisodeFlowFactory* const factory = flowFactoryRegistry.TryGetFactory(id);
            if (!data || !factory) {
                commands.Fail("The episode has no screen " + id);
                return Routine();
            }
            if (dynamic_cast<IHomeEpisodeFlowFactory*>(factory)) return Run(factory->Create(data));
            return HasMainScreen(commands, flowStack)
                       ? OpenScreen(&commands, &flowStack, factory->Create(data))
                       : Routine();
        });
}
