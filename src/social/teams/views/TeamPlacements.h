// Shows an introduction once teams are unlocked, and leads from the lives screen to the team
// window.
#pragma once
#include "IOpenTeamViewFlow.h"
#include "ITeamsAccessState.h"
#include "economy/lives/IRequestLives.h"
#include "liveops/features/IFeatureCalendar.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "persistence/store/KorvanePlayerPrefs.h"

namespace teams {
struct ITeamUserAccount;

class TeamIntroPlacementRunnable final : public IRunnableCanBreak {
public:
    TeamIntroPlacementRunnable(const ITeamsAccessState& access, IOpenTeamViewFlow& flow,
                               const ITeamUserAccount& account, const IFeatureCalendar& calendar,
                               IPlacementRunnableRegistry& registry)
        : access_(access), flow_(flow), account_(account), calendar_(calendar) {
        registry.Register(*this);
    }
    std::string ID() const override { return "TeamIntroPlacement"; }
    Routine Run(IPlacementViewPresenter& viewPresenter,
                EnumeratorResult<bool> wasFlowBroken) override;

private:
    const ITeamsAccessState& access_;
    IOpenTeamViewFlow& flow_;
    const ITeamUserAccount& account_;
    const IFeatureCalendar& calendar_;
    PlayerPrefsSignedString introSeen_{"Team", "HasSeenIntroView"};
};

class RequestLives final : public IRequestLives {
public:
    RequestLives(const ITeamsAccessState& access, IOpenTeamViewFlow& flow)
        : access_(access), flow_(flow) {}
    bool IsRequestingLivesAvailable() const override { return access_.IsAvailable(); }
    void GoToRequestLivesView() override {
        if (access_.IsAvailable()) flow_.Run(FirstTab::Chat);  // players ask for lives there
    }

private:
    const ITeamsAccessState& access_;
    IOpenTeamViewFlow& flow_;
};
}  // namespace teams
