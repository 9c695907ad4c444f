// The buttons that lead to the other screens of the current episode. Any view can have an area for
// them. They're created again when the episode or its tasks change.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "story/episodes/EpisodeFlowButton.h"

#include <map>

// Keeps the creation of buttons apart from what happens when they're pressed. An area reports its
// creation and its end to EpisodeFlowButtonAreaController, which fills its container.
// EpisodeFlowButtonController does the same kind of work for single buttons and joins each press
// to a flow. The two controllers don't know each other; the button's FlowId is their link.
struct IActiveTaskCollection;
struct IEpisodeFlowFactory;
struct IEpisodeFlowFactoryRegistry;
struct IEpisodeModel;
struct IFlow;
struct IFlowStack;

class EpisodeFlowButtonArea : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Node& ButtonContainer() const { return *buttonContainer_; }

private:
    Ref<Node> buttonContainer_;
};

class EpisodeFlowButtonAreaController final : ComponentLifecycleHandler<EpisodeFlowButtonArea> {
public:
    EpisodeFlowButtonAreaController(IEpisodeModel& episodeModel,
                                    const IEpisodeFlowFactoryRegistry& flowFactoryRegistry,
                                    IActiveTaskCollection& activeTaskCollection);

private:
    // Both point to the same object.
    struct ButtonFactory {
        // This side gives the priority and creates the button. The other one supplies the flow's
        // id.
        IEpisodeFlowButtonFactory* buttons;
        IEpisodeFlowFactory* flows;
    };
    void InitializeComponent(EpisodeFlowButtonArea& area) override;
    void TeardownComponent(EpisodeFlowButtonArea& area) override { std::erase(areas_, &area); }
    void RefreshAll();
    void RefreshArea(const EpisodeFlowButtonArea& area) const;
    std::vector<ButtonFactory> GetButtonFactories() const;

    const IEpisodeModel& episodeModel_;
    const IEpisodeFlowFactoryRegistry& flowFactoryRegistry_;
    // Not owned. An area is listed from its InitializeComponent to its TeardownComponent.
    std::vector<EpisodeFlowButtonArea*> areas_;
    // Declared after areas_, so they're destroyed before it and no event reaches RefreshAll once
    // the list is gone.
    const Connection episodeChanged_, tasksChanged_;
};

class EpisodeFlowButtonController final : ComponentLifecycleHandler<IEpisodeFlowButton> {
public:
    EpisodeFlowButtonController(const IEpisodeModel& episodeModel,
                                const IEpisodeFlowFactoryRegistry& flowFactoryRegistry,
                                IFlowStack& flowStack)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          episodeModel_(episodeModel),
          flowFactoryRegistry_(flowFactoryRegistry),
          flowStack_(flowStack) {}

private:
    void InitializeComponent(IEpisodeFlowButton& button) override;
    void TeardownComponent(IEpisodeFlowButton& button) override { clicked_.erase(&button); }
    void OpenFlow(const std::string& flowId);

    const IEpisodeModel& episodeModel_;
    const IEpisodeFlowFactoryRegistry& flowFactoryRegistry_;
    IFlowStack& flowStack_;
    // Weak, so the controller doesn't keep a finished flow alive.
    std::weak_ptr<IFlow> opened_;
    // The address is the key, so that teardown can drop the connection of just one button.
    std::map<const IEpisodeFlowButton*, Connection> clicked_;
};
