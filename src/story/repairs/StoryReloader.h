#pragma once
#include "IStoryReloader.h"
#include "StoryWork.h"

struct IAutoCutsceneRunner;
struct IEpisodeModel;
struct IHomeEpisodeFlowController;
struct IMainViewController;

class StoryReloader final : public IStoryReloader {
public:
    StoryReloader(StoryWork& work, IEpisodeModel& episodeModel,
                  IAutoCutsceneRunner& autoCutsceneRunner,
                  IHomeEpisodeFlowController& homeEpisodeFlowController,
                  const IMainViewController& mainViewController)
        : work_(work),
          episodeModel_(episodeModel),
          autoCutsceneRunner_(autoCutsceneRunner),
          homeEpisodeFlowController_(homeEpisodeFlowController),
          mainViewController_(mainViewController) {}

    void Reload() override;
    bool IsBusy() const override { return work_.IsBusy(); }

private:
    Routine RefreshPlace();
    bool IsPlaceVisible() const;

    StoryWork& work_;
    IEpisodeModel& episodeModel_;
    IAutoCutsceneRunner& autoCutsceneRunner_;
    IHomeEpisodeFlowController& homeEpisodeFlowController_;
    const IMainViewController& mainViewController_;
};
