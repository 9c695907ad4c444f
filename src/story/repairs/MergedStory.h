// Shows what the player has done and chosen on another device, as soon as the main screen is idle
// or opens again. Levels and scenes aren't interrupted.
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
