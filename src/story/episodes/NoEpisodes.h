// Stand in until episodes can be switched, and have screens of their own.
#pragma once
#include "IEpisodeSwitcher.h"
#include "story/episodes/model/IEpisodeFlowFactory.h"

#include <string>

struct IAutoCutsceneRunner;
struct IEpisodeDatabaseManager;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IUserSettings;

// Finds the episode in which the player is. Nothing else of it has to be loaded.
class NoEpisodes : public IEpisodeSwitcher {
public:
    NoEpisodes(IEpisodeDatabaseManager& episodeDatabaseManager, IEpisodeModel& episodeModel,
               const IEpisodeProgressionModel& progressionModel,
               IAutoCutsceneRunner& autoCutsceneRunner, IUserSettings& userSettings)
        : episodeDatabaseManager_(episodeDatabaseManager),
          episodeModel_(episodeModel),
          progressionModel_(progressionModel),
          autoCutsceneRunner_(autoCutsceneRunner),
          userSettings_(userSettings) {}

    Routine Boot(DownloadTracker, SwitcherTracker) override;
    Routine SwitchEpisode(std::string, IEpisodeSwitcherHandler*, DownloadTracker,
                          SwitcherTracker) override {
        co_return;
    }

private:
    std::string ChooseEpisode() const;

    IEpisodeDatabaseManager& episodeDatabaseManager_;
    IEpisodeModel& episodeModel_;
    const IEpisodeProgressionModel& progressionModel_;
    IAutoCutsceneRunner& autoCutsceneRunner_;
    IUserSettings& userSettings_;
};

// Without a home there would be no way back to the main screen.
struct NoHomeFlow {
    explicit NoHomeFlow(IEpisodeFlowFactoryRegistry& registry);
};
