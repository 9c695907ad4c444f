// The way from the main screen into the minigames and back. It has the screen meanwhile, so that
// whoever waits for the main screen gets his turn when it returns.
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
        : s_(services), inside_(std::move(inside)) {}

    // There is one at a time, whatever it leads to. False: there is one already.
    static bool Begin(const MinigamesVisitServices& services, std::shared_ptr<IFlow> inside);

    Routine Run() override;
    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    const MinigamesVisitServices& s_;
    const std::shared_ptr<IFlow> inside_;
};
