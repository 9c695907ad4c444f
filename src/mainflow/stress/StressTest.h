// Plays the game by itself, three times as fast: on each view that opens, it does what a player
// would do to continue.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/IView.h"

#include <map>
#include <memory>
#include <string>
#include <typeindex>

class StressTestCheats;
struct IBackButtonEvents;
struct IViewPresentation;
struct IViewStack;

// Handles the views of exactly one class.
struct IStressTestViewHandler {
    virtual ~IStressTestViewHandler() = default;
    virtual std::type_index ViewType() const = 0;
    virtual Routine Run(IView& view) = 0;
};

template <class T> class StressTestViewHandler : public IStressTestViewHandler {
public:
    std::type_index ViewType() const final { return typeid(T); }
    Routine Run(IView& view) final { return Handle(Ref<T>(dynamic_cast<T&>(view))); }

protected:
    virtual Routine Handle(Ref<T> view) = 0;  // the view may be closed meanwhile
};

class StressTest {
public:
    StressTest(IViewStack& viewStack, IViewPresentation& viewPresentation,
               IBackButtonEvents& backButton, StressTestCheats& cheats)
        : viewStack_(viewStack),
          viewPresentation_(viewPresentation),
          backButton_(backButton),
          cheats_(cheats) {}

    // Replaces an earlier handler for the same class.
    void AddViewHandler(std::unique_ptr<IStressTestViewHandler> handler);

    void Run();
    void Stop();  // the cheats stay on
    bool IsRunning() const { return !flowFiber_.IsTerminated(); }

    // The test can't continue. The text says why, or names the view that has been on top for a
    // minute of game time.
    Event<const std::string&> HangDetected;

private:
    Routine Flow();
    Routine HandleCurrentView();
    Routine CloseCurrentView();
    Routine WatchForHangs();
    std::string DescribeHang() const;

    IViewStack& viewStack_;
    IViewPresentation& viewPresentation_;
    IBackButtonEvents& backButton_;
    StressTestCheats& cheats_;
    std::map<std::type_index, std::unique_ptr<IStressTestViewHandler>> handlers_;
    Ref<IView> currentView_;
    Fiber flowFiber_, watchFiber_;
};

// Finds a node whose name ends with "ExitButton", or else one whose name contains it, ignoring
// case. Null if there is none.
Node* FindExitButton(const Node& view);
