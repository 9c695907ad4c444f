// Commands that move the player through the story, change the order of its episodes, and print how
// much of it is left.
#pragma once
#include <string>
#include <vector>

class Commands;
class EpisodeOrderConfigGetter;
struct IEndOfStoryContentReader;
struct IEnoughStoryCurrencyReader;
struct IEpisodeDatabase;
struct IEpisodeEvents;
struct IEpisodeProgressionUnlocker;
struct IStoryReloader;
struct ITotalStoryCurrencyCostCalculator;

struct EpisodeProgressionConsoleCommands {
    EpisodeProgressionConsoleCommands(Commands& commands,
                                      IEpisodeProgressionUnlocker& progressionUnlocker,
                                      const IStoryReloader& storyReloader);
};

class EpisodeOrderConsoleCommands {
public:
    EpisodeOrderConsoleCommands(Commands& commands,
                                EpisodeOrderConfigGetter& episodeOrderConfigGetter,
                                const IEpisodeDatabase& episodeDatabase,
                                IEpisodeEvents& episodeEvents);

private:
    using EpisodeGroup = std::vector<std::string>;
    enum class Where { Front, Back };

    void Enable(bool custom);
    void Move(const std::string& episodeId, Where where);
    void Add(const std::string& episodeId);
    // Removes the episode's whole group. False if there is none; the command then fails.
    bool Remove(const std::string& episodeId);
    std::string Order() const;
    std::vector<std::string> AllIds() const;

    Commands& commands_;
    EpisodeOrderConfigGetter& episodeOrderConfigGetter_;
    const IEpisodeDatabase& episodeDatabase_;
    IEpisodeEvents& episodeEvents_;
};

struct EndOfContentConsoleCommands {
    EndOfContentConsoleCommands(Commands& commands,
                                ITotalStoryCurrencyCostCalculator& totalStoryCurrencyCostCalculator,
                                const IEndOfStoryContentReader& endOfStoryContentReader,
                                const IEnoughStoryCurrencyReader& enoughStoryCurrencyReader);
};
