// Restarts the game after a sign-in, once the player's progress has arrived, or after
// maxWaitSeconds. An earlier restart could close a question about that progress, or still show the
// old level.
#pragma once
#include "foundation/fibers/fiber.h"

#include <memory>

struct IAccount;
struct ISharedViewControllersFactory;
struct IUserSettingsCloudSynchronizer;
struct IUserSettingsQuestions;
struct IViewPresentation;
struct RebootEvents;

class RestartAfterSignIn {
public:
    RestartAfterSignIn(IAccount& account, IViewPresentation& presentation,
                       const IUserSettingsCloudSynchronizer& synchronizer,
                       const IUserSettingsQuestions& questions,
                       ISharedViewControllersFactory& sharedViewControllers, RebootEvents& events);
    // False if players didn't want the progress from the cloud, and are signed out again. Also
    // false if they took it in place of another player's, because the game is about to quit.
    bool ShouldRestart() const;
    void RestartWhenReady();

    // Doesn't include the time that the player takes to answer questions.
    static constexpr double maxWaitSeconds = 10;

private:
    Routine WaitAndRestart();
    Routine WaitUntilSynchronized();

    const IAccount& account_;
    IViewPresentation& presentation_;
    const IUserSettingsCloudSynchronizer& synchronizer_;
    const IUserSettingsQuestions& questions_;
    ISharedViewControllersFactory& sharedViewControllers_;
    RebootEvents& events_;
    const std::shared_ptr<void> work_;  // commands wait for it
    Fiber fiber_;
};
