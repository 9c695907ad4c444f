#include "EpisodeFlowCommands.h"

#include "ISwitchEpisodeFlowFactory.h"
#include "foundation/console/commands.h"
#include "foundation/flows/flow.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeFlowFactory.h"
#include "story/episodes/model/IEpisodeModel.h"

EpisodeFlowCommands::EpisodeFlowCommands(Commands& commands, IEpisodeModel& episodeModel,
                                         IEpisodeFlowFactoryRegistry& flowFactoryRegistry,
                                         ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory,
                                         IFlowStack& flowStack) {
    commands.Add(
        "Episodes.Switch", "Leads the player into another episode", {{"id"}},
        [&commands, &episodeModel, &switchEpisodeFlowFactory, &flowStack](std::string id) {
            if (episodeModel.GetEpisodeFromId(id))
                return flowStack.PushAndWait(switchEpisodeFlowFactory.CreateFlow(std::move(id)));
            commands.Fail("There is no episode " + id);
            return Routine();
        });

    const auto flowIds = [&flowFactoryRegistry] {
        std::vector<std::string> ids;
        for (const auto& factory : flowFactoryRegistry.Factories()) ids.push_back(factory->Id());
        return ids;
    };
    commands.Add(
        "Episodes.Flow", "Opens a screen of the present episode", {{"id", flowIds}},
        [&commands, &episodeModel, &flowFactoryRegistry, &flowStack](const std::string& id) {
            const Episode* const episode = episodeModel.CurrentEpisode();
            const EpisodeFlowData* const data = episode ? episode->flows.Find(id) : nullptr;
            IEpisodeFlowFactory* const factory = flowFactoryRegistry.TryGetFactory(id);
            if (!data || !factory) {
                commands.Fail("The episode has no screen " + id);
                return Routine();
            }
            if (dynamic_cast<IHomeEpisodeFlowFactory*>(factory)) return Run(factory->Create(data));
            flowStack.Push(factory->Create(data));
            return Routine();
        });
}
