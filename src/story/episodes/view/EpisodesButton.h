// The main screen's button that leads to the episodes, and the portrait of the current episode's
// person.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "story/rendering/textures/TextureWidget.h"

#include <map>

// Pairs two small components with the handlers that give them their behaviour. The components
// report their creation and end, and offer an event or a picture. The handlers hold the services,
// and keep one connection for each live component until its teardown.
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IEpisodesFlowFactory;
struct IFlowStack;

class EpisodesButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override {
        // Templates call the action by this name, so it can't be changed here alone.
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    Event<> Clicked;
};

class EpisodesButtonController final : ComponentLifecycleHandler<EpisodesButton> {
public:
    EpisodesButtonController(IFlowStack& flowStack, IEpisodesFlowFactory& episodesFlowFactory,
                             const IEpisodeProgressionModel& progressionModel)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          flowStack_(flowStack),
          episodesFlowFactory_(episodesFlowFactory),
          progressionModel_(progressionModel) {}

private:
    void InitializeComponent(EpisodesButton& button) override;
    void TeardownComponent(EpisodesButton& button) override { clicked_.erase(&button); }
    // Asks for the progression at each press, so the choice of episode fits the state at that
    // moment.
    void OpenEpisodes() const;

    IFlowStack& flowStack_;
    IEpisodesFlowFactory& episodesFlowFactory_;
    const IEpisodeProgressionModel& progressionModel_;
    // An entry lasts from InitializeComponent to TeardownComponent, and the button's address is
    // its key.
    std::map<const EpisodesButton*, Connection> clicked_;
};

class CurrentEpisodeCharacterIcon : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    TextureWidget& Icon() const { return *icon_; }

private:
    Ref<TextureWidget> icon_;
};

class CurrentEpisodeCharacterIconHandler final
    : ComponentLifecycleHandler<CurrentEpisodeCharacterIcon> {
public:
    explicit CurrentEpisodeCharacterIconHandler(IEpisodeModel& episodeModel)
        : ComponentLifecycleHandler(InitializationTiming::Creation), episodeModel_(episodeModel) {}

private:
    void InitializeComponent(CurrentEpisodeCharacterIcon& icon) override;
    void TeardownComponent(CurrentEpisodeCharacterIcon& icon) override {
        // The callback holds a reference to the icon, so the connection has to end before the icon
        // does.
        episodeChanged_.erase(&icon);
    }
    void Show(const CurrentEpisodeCharacterIcon& icon) const;

    IEpisodeModel& episodeModel_;
    std::map<const CurrentEpisodeCharacterIcon*, Connection> episodeChanged_;
};
