// The player's points in the Golden Thimble, which are synchronised with those on the service.
#pragma once
#include "LumoraEocTournamentActivation.h"
#include "social/tournaments/attempts/AttemptsTournamentLeaderboardUpdater.h"
#include "social/tournaments/attempts/AttemptsTournamentProgression.h"

struct IEndOfContentLevels;

namespace tournaments {
class LumoraEocTournamentLevelProvider : public IAttemptsTournamentLevelProvider {
public:
    LumoraEocTournamentLevelProvider(const IMainProgressionModel& mainProgression,
                                     IEndOfContentLevels& endOfContentLevels)
        : mainProgression_(mainProgression), endOfContentLevels_(endOfContentLevels) {}
    std::shared_ptr<const ILumoraLevel> GetLevel() const override;

private:
    const IMainProgressionModel& mainProgression_;
    IEndOfContentLevels& endOfContentLevels_;
};

class LumoraEocTournamentProgression : public AttemptsTournamentProgression {
public:
    using AttemptsTournamentProgression::AttemptsTournamentProgression;
    void UpdateScore(int newScore);  // never lowers it
};

struct LumoraEocTournamentParameterFactory : IAttemptTournamentParameterFactory {
    Json BuildJoinParameters() const override { return Json::Table({}); }
};

// Restores points that were won on another device, or before the game was reinstalled.
class LumoraEocTournamentLeaderboardUpdater : public AttemptsTournamentLeaderboardUpdater {
public:
    LumoraEocTournamentLeaderboardUpdater(const Services& services,
                                          LumoraEocTournamentProgression& progression)
        : AttemptsTournamentLeaderboardUpdater(services),
          activation_(services.activation),
          progression_(progression) {}
    Routine UpdateLeaderboard(TournamentStateResult request) override {
        return Synchronize(AttemptsTournamentLeaderboardUpdater::UpdateLeaderboard(request),
                           request);
    }
    Routine JoinTournament(TournamentStateResult request) override {
        return Synchronize(AttemptsTournamentLeaderboardUpdater::JoinTournament(request), request);
    }

private:
    Routine Synchronize(Routine update, TournamentStateResult request);

    const AttemptsTournamentActivation& activation_;
    LumoraEocTournamentProgression& progression_;
};
}  // namespace tournaments
