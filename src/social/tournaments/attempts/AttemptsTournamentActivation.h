// The run that the player takes part in, as everybody in such a tournament asks for it.
#pragma once
#include "AttemptsTournamentData.h"

class LevelPlayingContext;

namespace tournaments {
// The game's own class says when a run may begin.
class AttemptsTournamentActivation
    : public TournamentFeatureActivationBase<AttemptsTournamentMetaData,
                                             EndOfContentTournamentInstanceCustomData> {
public:
    using TournamentFeatureActivationBase::TournamentFeatureActivationBase;

    void Save() { userSettings.SaveLocalSettings(); }
};

// Which levels count.
struct IAttemptsTournamentContextChecker {
    virtual ~IAttemptsTournamentContextChecker() = default;
    virtual bool ShouldRunForContext(const LevelPlayingContext& levelPlayingContext) const = 0;
};

// The explanation comes by itself in the first few runs, until it was seen in them.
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
    void MarkRun() override {
        if (const AttemptsTournamentRun run = activation_.GetInstanceCustomData())
            run->HasSeenInfoView = true;
    }

    const AttemptsTournamentActivation& activation_;
};
}  // namespace tournaments
