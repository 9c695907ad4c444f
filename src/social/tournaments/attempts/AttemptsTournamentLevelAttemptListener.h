// Turns played levels into points, and sends them.
#pragma once
#include "AttemptsTournamentLeaderboardUpdater.h"
#include "foundation/fibers/fiber.h"

struct ILevelSessionData;
struct ILevelSessionEvents;

namespace tournaments {
class AttemptsTournamentLevelAttemptListener {
public:
    struct Services {
        ILevelSessionEvents& sessions;
        const AttemptsTournamentActivation& activation;
        const IAttemptsTournamentContextChecker& contextChecker;
        IAttemptsTournamentProgression& progression;
        IAttemptsTournamentLeaderboardUpdater& updater;
        AttemptsTournamentAnalytics& analytics;
    };
    explicit AttemptsTournamentLevelAttemptListener(const Services& services);
    // Call this on each return to the main screen, because a request may have failed.
    void SendMissingPoints();

private:
    bool ShouldCount(const ILevelSessionData& session) const;
    void OnAttemptStarted(const ILevelSessionData& session);
    void OnFinalResult(const ILevelSessionData& session);
    bool IsJoinedProfileKnown() const;
    Routine Submit();

    const Services services_;
    const Connection sessionStarted_, attemptStarted_, finalResult_;
    Fiber submitFiber_;
};
}  // namespace tournaments
