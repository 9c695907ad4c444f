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
    struct Services {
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
    bool HasUnshownChanges() const;
    bool TestAndClearMergedTasks() const;
    bool IsMainScreenIdle() const;
    void ShowChoices() const;
    void ShowDuringPlaceSetup();
    Routine ShowWhenIdle();
    Routine ReloadBehindCurtain();

    const Services services_;
    const Connection synced_, resumed_;
    Fiber showing_;
};
