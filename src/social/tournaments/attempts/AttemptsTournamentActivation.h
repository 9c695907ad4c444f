// Gives all parts of an attempts tournament access to the player's run.
#pragma once
#include "AttemptsTournamentData.h"

class LevelPlayingContext;

namespace tournaments {
// The game derives its own class from this, which decides when a run may begin.
class AttemptsTournamentActivation
    : public TournamentFeatureActivationBase<AttemptsTournamentMetaData,
                                             EndOfContentTournamentInstanceCustomData> {
public:
    using TournamentFeatureActivationBase::TournamentFeatureActivationBase;

    void Save() { userSettings.SaveLocalSettings(); }
};

// Decides which levels count.
struct IAttemptsTournamentContextChecker {
    virtual ~IAttemptsTournamentContextChecker() = default;
    virtual bool ShouldRunForContext(const LevelPlayingContext& levelPlayingContext) const = 0;
};

// The info view opens by itself at most once in a run, and only in the first few runs.
template <class Config, class Handler> class AttemptsTournamentInfoViewModel
    : public TournamentInfoViewModel<Config, Handler> {
public:
    AttemptsTournamentInfoViewModel(const IConfigGetter<Config>& config,
                                    IFeatureManager& featureManager, const Handler& handler,
                                    IUserSettings& userSettings,
                                    const AttemptsTournamentActivation& activation)
        : TournamentInfoViewModel<Config, Handler>(config, featureManager, handler, userSettings),
          activation_(activation) {}

    bool ShouldShowInfoView() const override {
        const AttemptsTournamentRun run = activation_.GetInstanceCustomData();
        return !(run && run->HasSeenInfoView) &&
               TournamentInfoViewModel<Config, Handler>::ShouldShowInfoView();
    }

private:
    void SetSeenInRun() override {
        if (const AttemptsTournamentRun run = activation_.GetInstanceCustomData())
            run->HasSeenInfoView = true;
    }

    const AttemptsTournamentActivation& activation_;
};
}  // namespace tournaments
