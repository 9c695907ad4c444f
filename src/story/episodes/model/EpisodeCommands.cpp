#include "EpisodeCommands.h"

#include "Episode.h"
#include "IEpisodeModel.h"
#include "IEpisodeProgressionModel.h"
#include "foundation/console/commands.h"

EpisodeCommands::EpisodeCommands(Commands& commands, IEpisodeModel& model,
                                 IEpisodeProgressionModel& progression) {
    commands.Add("Episodes.Print", "Prints all episodes in their order, and where the player is",
                 [&model, &progression] {
                     const auto all = progression.GetProgression();
                     const auto print = [&](const Episode& episode, std::string_view state) {
                         PrintLine(episode.id + " " + std::string(state) +
                                   (episode.id == model.GetCurrentEpisodeId() ? " here" : ""));
                     };
                     for (const Episode* const episode : all->completedEpisodes)
                         print(*episode, "completed");
                     for (const Episode* const episode : all->currentEpisodes)
                         print(*episode, "current");
                     for (const Episode* const episode : all->lockedEpisodes)
                         print(*episode,
                               progression.CanStartEpisode(episode->id) ? "startable" : "locked");
                     for (const Episode* const episode : all->specialEpisodes)
                         if (!all->TryGetEpisodeFromId(episode->id)) print(*episode, "special");
                 });
}
