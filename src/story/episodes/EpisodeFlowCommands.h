#pragma once

class Commands;
struct IEpisodeFlowFactoryRegistry;
struct IEpisodeModel;
struct IFlowStack;
struct ISwitchEpisodeFlowFactory;
struct IViewStack;

struct EpisodeFlowCommands {
    EpisodeFlowCommands(Commands& commands, IEpisodeModel& episodeModel,
                        IEpisodeFlowFactoryRegistry& flowFactoryRegistry,
                        ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory, IFlowStack& flowStack,
                        IViewStack& viewStack);
};
