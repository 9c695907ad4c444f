// The button that starts the next level and shows its number.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <map>
#include <string>

class Text;
struct ILevelFlowStarter;
struct IMainFlowPlacementsInvoker;
struct IMainProgressionModel;

// Knows nothing about levels: it shows the number it's given and raises an event, and the
// controller does the rest.
class PlayLevelButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetNumber(int number);

    // Raised by the action InvokeButtonClicked.
    Event<> Clicked;

private:
    Ref<Text> numberLabel_;
    // Goes through L::Get first and is then formatted, with the level's number in place of {0}.
    std::string text_ = "{0}";
};

// Starts the next level, after any pop-ups that are due.
class PlayLevelButtonController {
public:
    // The callbacks made here keep references to all four arguments, so these must outlive the
    // controller.
    PlayLevelButtonController(PlayLevelButton& playLevelButton, ILevelFlowStarter& levelFlowStarter,
                              IMainProgressionModel& mainProgressionModel,
                              IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker);

private:
    // Members, so that the subscriptions last as long as the controller.
    Connection progressChanged_, clicked_;
};

class PlayLevelButtonLifecycleHandler : ComponentLifecycleHandler<PlayLevelButton> {
public:
    PlayLevelButtonLifecycleHandler(IMainProgressionModel& mainProgressionModel,
                                    ILevelFlowStarter& levelFlowStarter,
                                    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          mainProgressionModel_(mainProgressionModel),
          levelFlowStarter_(levelFlowStarter),
          mainFlowPlacementsInvoker_(mainFlowPlacementsInvoker) {}

private:
    void InitializeComponent(PlayLevelButton& button) override;
    // Ends the controller together with its button. Otherwise, the next change of progress would
    // call SetNumber on a button that no longer exists.
    void TeardownComponent(PlayLevelButton& button) override { controllers_.erase(&button); }

    IMainProgressionModel& mainProgressionModel_;
    ILevelFlowStarter& levelFlowStarter_;
    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker_;
    // One controller for each initialized button. The address serves only as a key.
    std::map<const PlayLevelButton*, PlayLevelButtonController> controllers_;
};
