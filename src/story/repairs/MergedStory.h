// Shows what the player has done and chosen on another device: when they come back to the main
// screen, or as soon as that is at rest. A level or a scene that runs ends as it began.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

struct ICustomizationModel;
struct IEpisodeModel;
struct IMainFlowEvents;
struct IMainViewController;
struct IStoryReloader;
struct ITransitionController;
struct IUserSettings;
struct IViewStack;

class MergedStory {
public:
    struct Needs {
        IUserSettings& userSettings;
        ICustomizationModel& customizationModel;
        IEpisodeModel& episodeModel;
        IStoryReloader& storyReloader;
        ITransitionController& transitions;
        const IMainViewController& mainViewController;
        const IViewStack& viewStack;
    };
    MergedStory(IUserSettings& userSettings, ICustomizationModel& customizationModel,
                IEpisodeModel& episodeModel, IStoryReloader& storyReloader,
                ITransitionController& transitions, const IMainViewController& mainViewController,
                const IViewStack& viewStack, IMainFlowEvents& mainFlowEvents);

private:
    bool HasMerged() const;
    bool TakeMergedTasks() const;
    bool IsAtRest() const;
    void ShowChoices() const;
    void ShowWithNewPlace();
    Routine ShowWhenAtRest();
    Routine ReloadBehindCurtain();

    const Needs s_;
    const Connection synced_, resumed_;
    Fiber showing_;
};
