// Shows what the player has done and chosen on another device, as soon as the main screen is at
// rest: a level or a scene that runs ends as it began.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

struct ICustomizationModel;
struct IMainViewController;
struct IStoryReloader;
struct ITransitionController;
struct IUserSettings;
struct IViewStack;

class MergedStory {
public:
    MergedStory(IUserSettings& userSettings, ICustomizationModel& customizationModel,
                IStoryReloader& storyReloader, ITransitionController& transitions,
                const IMainViewController& mainViewController, const IViewStack& viewStack);

private:
    bool HasMerged() const;
    bool IsAtRest() const;
    Routine ShowWhenAtRest();
    void ShowChoices();
    Routine ReloadBehindCurtain();

    IUserSettings& userSettings_;
    ICustomizationModel& customizationModel_;
    IStoryReloader& storyReloader_;
    ITransitionController& transitions_;
    const IMainViewController& mainViewController_;
    const IViewStack& viewStack_;
    const Connection synced_;
    Fiber showing_;
};
