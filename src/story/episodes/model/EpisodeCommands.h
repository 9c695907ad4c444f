#pragma once

class Commands;
struct IEpisodeDatabase;
struct IEpisodeModel;
struct IEpisodeProgressionModel;

// Shows where the player stands in the story.
struct EpisodeCommands {
    EpisodeCommands(Commands& commands, IEpisodeModel& model,
                    IEpisodeProgressionModel& progression);
};
