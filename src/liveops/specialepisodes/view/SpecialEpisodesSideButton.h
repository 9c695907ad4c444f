// The side button that leads into the special episode. It's hidden while the player is there.
#pragma once
#include "SpecialEpisodesFlows.h"
#include "engine/node/node.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

struct IFlowStack;
struct ITaskEvents;

struct SpecialEpisodesFeatureSideButtonInstance : FeatureSideButtonInstance {
    void Actions(ActionList& a) override {
        a("InvokeButtonPressed", [this] { OnPress.Raise(); });
    }
    Event<> OnPress;
    Connection pressed;
};

class SpecialEpisodesFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    SpecialEpisodesFeatureSideButtonFactory(const SpecialEpisodesFlowServices& services,
                                            IFlowStack& flowStack)
        : services_(services), flowStack_(flowStack) {}

    std::string Id() const override { return "SpecialEpisodes"; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override {
        instance.Owner().Destroy();
    }

private:
    const SpecialEpisodesFlowServices& services_;
    IFlowStack& flowStack_;
};

// Updates the side buttons when this one may have to appear or disappear.
class SpecialEpisodesSideButtonRefresher {
public:
    SpecialEpisodesSideButtonRefresher(IFeatureSideButtonsRefresher& sideButtons,
                                       SpecialEpisodesIntroPlacement& intro,
                                       ISpecialEpisodes& specialEpisodes, ITaskEvents& taskEvents);

private:
    const Connection connections_[4];
};
