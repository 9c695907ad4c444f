// Takes the player from the main screen to the minigames and back. It owns the screen the whole
// time, so whatever waits for the main screen runs once the player is back.
#pragma once
#include "foundation/flows/flow.h"
#include "foundation/flows/full_screen.h"

struct IMinigamesClientUIProvider;

struct MinigamesVisitServices {
    IFlowStack& flowStack;
    IFullScreenManager& fullScreenManager;
    IMinigamesClientUIProvider& clientUIProvider;
};

class MinigamesVisit final : public IFlow,
                             public IFullScreenOwner,
                             public std::enable_shared_from_this<MinigamesVisit> {
public:
    MinigamesVisit(const MinigamesVisitServices& services, std::shared_ptr<IFlow> inside)
        : services_(services), innerFlow_(std::move(inside)) {}

    // Starts a visit. Returns false if there already is one.
    static bool Begin(const MinigamesVisitServices& services, std::shared_ptr<IFlow> inside);

    Routine Run() override;
    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    const MinigamesVisitServices& services_;
    const std::shared_ptr<IFlow> innerFlow_;
};
