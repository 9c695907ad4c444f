// The button on the main screen that leads to the minigames, or straight to the levels if there is
// only one minigame. Hidden if there is none to play, unless one is still loading.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <map>

struct ILumoraMinigamesFlowsFactory;
struct IMinigamePreloader;
struct IMinigamesRegistry;
struct MinigamesVisitServices;

struct IMinigameStartButton {
    virtual ~IMinigameStartButton() = default;
    Event<> Clicked;
    virtual void Show(bool show) = 0;
};

class MinigameStartButton final : public ComponentLifecycleBroadcaster,
                                  public IMinigameStartButton {
public:
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    void Show(bool show) override { Owner().SetActive(show); }
};

class MinigameStartButtonController final : ComponentLifecycleHandler<MinigameStartButton> {
public:
    MinigameStartButtonController(const IMinigamesRegistry& registry, IMinigamePreloader& preloader,
                                  ILumoraMinigamesFlowsFactory& flowsFactory,
                                  const MinigamesVisitServices& visitServices);

private:
    void InitializeComponent(MinigameStartButton& button) override;
    void TeardownComponent(MinigameStartButton& button) override { clicked_.erase(&button); }
    void ButtonClicked();
    void FetchMissing();
    Routine OnScreenChanged();
    bool IsAnyOffered() const;
    void ShowButtons();

    const IMinigamesRegistry& registry_;
    IMinigamePreloader& preloader_;
    ILumoraMinigamesFlowsFactory& flowsFactory_;
    const MinigamesVisitServices& visitServices_;
    std::map<MinigameStartButton*, Connection> clicked_;
    const Connection preloaded_, screenChanged_;
};
