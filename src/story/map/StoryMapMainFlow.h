// Opens the map behind a curtain, and then goes to the episode that the player chooses there.
#pragma once
#include "StoryMapMainViewController.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/flows/flow.h"

#include <map>

struct ISharedViewControllersFactory;
struct ISwitchEpisodeFlowFactory;

// Holds references only. The flow, in turn, refers to this struct and doesn't copy it, so both the
// struct and the services must outlive a running flow.
struct StoryMapFlowServices {
    const StoryMapServices& map;
    StoryMapAreaModel& storyMapAreaModel;
    ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory;
    ISharedViewControllersFactory& sharedViewControllersFactory;
    IFlowStack& flowStack;
};

class StoryMapMainFlow final : public IFlow {
public:
    explicit StoryMapMainFlow(const StoryMapFlowServices& services) : services_(services) {}
    Routine Run() override;

private:
    Routine ShowLoadingError() const;

    const StoryMapFlowServices& services_;
    // Set by the map's SwitchEpisode event, where a later choice replaces an earlier one. Empty
    // means that the player stays in the current episode.
    std::string episodeIdToSwitch_;
};

class StoryMapFlowLauncher {
public:
    explicit StoryMapFlowLauncher(const StoryMapFlowServices& services) : services_(services) {}
    void LaunchMainFlow() {
        // Each launch gets a flow of its own, so no choice is left over from the last visit.
        services_.flowStack.Push(std::make_shared<StoryMapMainFlow>(services_));
    }
    // Asks for the sorted areas, which builds and caches that list if it isn't there yet.
    bool HasMap() const { return !services_.storyMapAreaModel.GetStoryMapAreas().empty(); }

private:
    const StoryMapFlowServices& services_;
};

class StoryMapButtonWidget : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override {
        a("InvokeButtonPressed", [this] { ButtonPressed.Raise(); });
    }
    Event<> ButtonPressed;
};

// Hides the button if the content has no map.
class StoryMapButtonWidgetHandler final : ComponentLifecycleHandler<StoryMapButtonWidget> {
public:
    explicit StoryMapButtonWidgetHandler(StoryMapFlowLauncher& flowLauncher)
        : ComponentLifecycleHandler(InitializationTiming::Creation), flowLauncher_(flowLauncher) {}

private:
    void InitializeComponent(StoryMapButtonWidget& widget) override {
        // Stored by the widget's address, so that TeardownComponent can drop exactly this
        // connection. Assigning also replaces an older connection of the same widget.
        pressed_[&widget] =
            widget.ButtonPressed.Connect([this] { flowLauncher_.LaunchMainFlow(); });
        // Checked once, when the widget is initialized. Nothing here shows the button again if a
        // map turns up later.
        if (!flowLauncher_.HasMap()) widget.Owner().SetActive(false);
    }
    void TeardownComponent(StoryMapButtonWidget& widget) override { pressed_.erase(&widget); }

    StoryMapFlowLauncher& flowLauncher_;
    std::map<const StoryMapButtonWidget*, Connection> pressed_;
};
