// Begins the game anew after a sign-in, once the player's progress has arrived: else a question
// about it would vanish, or the old level would stand there.
#pragma once
#include "foundation/fibers/fiber.h"

#include <memory>

struct IAccount;
struct IUserSettingsCloudSynchronizer;
struct IUserSettingsQuestions;
struct IViewPresentation;
struct RebootEvents;

class NewBeginning {
public:
    NewBeginning(IAccount& account, IViewPresentation& presentation,
                 const IUserSettingsCloudSynchronizer& synchronizer,
                 const IUserSettingsQuestions& questions, RebootEvents& events);
    // Whoever didn't want the progress that came is signed out again, and whoever took it in place
    // of their own leaves the game.
    bool IsWanted() const;
    void Ask();

    static constexpr double longestWait =
        10;  // seconds, besides those in which the player is asked

private:
    Routine BeginWhenReady();
    Routine UntilSynchronized() const;

    const IAccount& account_;
    IViewPresentation& presentation_;
    const IUserSettingsCloudSynchronizer& synchronizer_;
    const IUserSettingsQuestions& questions_;
    RebootEvents& events_;
    const std::shared_ptr<void> work_;  // commands wait for it
    Fiber fiber_;
};
