// Connects the parts of the Golden Thimble, except its views.
#pragma once
#include "LumoraEocShownProgress.h"
#include "LumoraEocTournamentProgression.h"
#include "LumoraEocTournamentRewards.h"
#include "LumoraEocTournamentState.h"
#include "boot/configuration/IConfigGetter.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "social/tournaments/attempts/AttemptsTournamentAnalytics.h"
#include "social/tournaments/attempts/AttemptsTournamentLevelAttemptListener.h"
#include "social/tournaments/common/TournamentLeaderboard.h"
#include "social/tournaments/common/TournamentRequests.h"

namespace tournaments {
struct LumoraEocTournamentServices {
    LumoraEocTournamentActivation& activation;
    const IAttemptsTournamentContextChecker& contextChecker;
    const LumoraEocConfig& config;
    IFeatureManager& featureManager;
    IUserSettings& userSettings;
    IMainProgressionModel& mainProgression;
    IEndOfContentLevels& endOfContentLevels;
    IVisualReminders& visualReminders;
    ILevelSessionEvents& sessions;
    IAnalytics& analytics;
    IAccount& account;
    IRequestFactory& cloud;
    IVisualRewardFactory& visualRewardFactory;
    IGameItemsDistributor& distributor;
};

class LumoraEocTournamentSystem {
    struct AttemptsConfig : IConfigGetter<AttemptsTournamentConfig> {
        explicit AttemptsConfig(const LumoraEocConfig& config) : config_(config) {}
        std::shared_ptr<const AttemptsTournamentConfig> Get() const override {
            return config_.Get();
        }
        const LumoraEocConfig& config_;
    };

public:
    explicit LumoraEocTournamentSystem(const LumoraEocTournamentServices& services);

    LumoraEocTournamentActivation& activation;

private:
    const AttemptsConfig config_;
    const LumoraEocTournamentLevelProvider levelProvider_;

public:
    LumoraEocTournamentProgression progression;
    AttemptsTournamentInfoViewModel<LumoraEocTournamentConfig, LumoraEocTournamentFeatureHandler>
        infoViewModel;
    LumoraEocVisualTournamentState visualState{progression};

private:
    LumoraEocTournamentPersistedState state_;
    const TournamentGoalGetter goals_;

public:
    TournamentIndividualGoalProgression ownGoals;
    const TournamentGoalProgression goalProgression{goals_, state_};
    LumoraEocTournamentRewards rewards;

private:
    AttemptsTournamentAnalytics analytics_;
    const TournamentFeatureInstanceCustomDataGetter<AttemptsTournamentMetaData,
                                                    EndOfContentTournamentInstanceCustomData>
        run_{activation};
    TournamentGoalAnalytics goalAnalytics_;

    TournamentCloudInterface cloud_;
    TournamentRequestFactory requests_{cloud_};
    PlayerPrefsUnsignedString lastError_{"AttemptsTournamentEOC", "LastLeaderboardError"};
    const AttemptsTournamentLeaderboardEntryFactory entryFactory_;
    const LeaderboardUserFactory userFactory_;
    const DefaultRankResolver rankResolver_;
    TournamentLeaderboardFactory leaderboards_{entryFactory_, userFactory_, rankResolver_};
    const LumoraEocTournamentParameterFactory parameters_;

public:
    const TournamentResponseResolver responses;
    LumoraEocTournamentLeaderboardUpdater updater;
    LumoraEocShownProgress shownProgress{activation, updater, ownGoals};
    LumoraEocTournamentPayments payments;
    const AttemptsTournamentCommandHandlerHelperDummy commandHelper;  // never adds made-up players
    AttemptsTournamentLevelAttemptListener levels;
};
}  // namespace tournaments
