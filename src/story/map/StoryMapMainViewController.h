// One visit to the map: its area, the card of an episode, and the line-up.
#pragma once
#include "MapAreaController.h"
#include "StoryMapMainView.h"

struct Episode;
struct IEpisodesDownloader;
struct INotesProvider;
struct ITaskProgressionCalculator;
struct ITaskRewardGetter;
struct ITaskTreeFactory;
struct ITransitionController;
struct IViewStack;

struct StoryMapServices {
    IViewStack& viewStack;
    IMapAreaLoader& mapAreaLoader;
    const IEpisodeModel& episodeModel;
    const IEpisodeProgressionModel& progressionModel;
    IEpisodesDownloader& episodesDownloader;
    ITaskTreeFactory& taskTreeFactory;
    const ITaskProgressionCalculator& taskProgressionCalculator;
    const ITaskRewardGetter& rewardGetter;
    ITransitionController& transitionController;
    const INotesProvider& notesProvider;
};

class StoryMapMainViewController {
public:
    explicit StoryMapMainViewController(const StoryMapServices& services)
        : services_(services),
          mapAreaController_(services_.mapAreaLoader, services_.episodeModel,
                             services_.progressionModel) {}
    ~StoryMapMainViewController() { Leave(); }

    Event<const std::string& /*episodeId*/> SwitchEpisode;

    void Initialize(StoryMapAreaModel& storyMapAreaModel, std::string currentEpisodeId);
    // Runs until the map is closed. The result becomes true when the map is open. If the first area
    // can't be loaded, the routine ends and the result stays false; if a later one can't, the
    // result becomes false again.
    Routine ShowView(EnumeratorResult<bool> mapLoadingResult);
    void GoBack();
    void CloseView() { isViewOpen_ = false; }

private:
    void ConnectEvents();
    Routine ReloadMapArea(std::string areaName);
    Routine CloseAndDestroyView();
    void Leave();
    void ShowLineup();
    void ShowInfoWidget(const std::string& episodeId);
    void ShowProgress(const Episode& episode, bool isShown);
    void EpisodeButtonClicked(const std::string& episodeId);

    const StoryMapServices& services_;
    MapAreaController mapAreaController_;
    StoryMapAreaModel* storyMapAreaModel_ = nullptr;
    std::string currentEpisodeId_;
    std::optional<MapAreaInfo> mapAreaInfo_;  // the area that is shown
    std::shared_ptr<const EpisodeProgressionResult> progression_;
    std::string mapIdToSwitch_;
    bool isViewOpen_ = false;
    Ref<StoryMapMainView> mainView_;
    std::vector<Connection> connections_;
};
