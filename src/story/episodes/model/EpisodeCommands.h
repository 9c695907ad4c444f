#pragma once

class Commands;
struct IEpisodeDatabase;
struct IEpisodeModel;
struct IEpisodeProgressionModel;

// Prints how far the player is in the story.
struct EpisodeCommands {
    EpisodeCommands(Commands& commands, IEpisodeModel& model,
                    IEpisodeProgressionModel& progression);
};
