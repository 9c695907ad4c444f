// Begins the game anew after a sign-in, once the player's progress has arrived: else a question about
// it would vanish, or the old level would stand there.
#pragma once
#include "foundation/fibers/fiber.h"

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
    void Ask();

    static constexpr double longestWait = 10;  // seconds; as long as the player is asked, they don't count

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
