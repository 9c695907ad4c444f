#include "TimeLimitedTournamentSystem.h"

#include "boot/configuration/IConfigGetter.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/text/format.h"
#include "foundation/time/calendar_clock.h"
#include "social/tournaments/common/TournamentRequests.h"

#include <stdexcept>

namespace tournaments {
// ---------------------------------------------------------------- the registry
bool TimeLimitedTournamentRegistry::IsEnabled() const { return config_.Get()->FeatureEnabled; }

std::vector<ITimeLimitedTournament*> TimeLimitedTournamentRegistry::AllTournaments() const {
    std::vector<ITimeLimitedTournament*> all;
    for (const auto& [id, tournament] : tournamentsRegistry_) all.push_back(tournament);
    return all;
}

void TimeLimitedTournamentRegistry::Register(ITimeLimitedTournament& tournament) {
    if (!tournamentsRegistry_.try_emplace(tournament.Id(), &tournament).second)
        throw std::logic_error(Format("Tournament '{0}' already registered.", tournament.Id()));
}

TimeLimitedTournamentUpdater::TimeLimitedTournamentUpdater(TimeLimitedTournamentStatus& status,
                                                           TimeLimitedTournamentRegistry& registry)
    : registry_(registry),
      activated_(
          status.TournamentActivated.Connect([this](const std::string& id) { Activate(id); })),
      deactivated_(
          status.TournamentDeactivated.Connect([this](const std::string& id) { Deactivate(id); })) {
}

std::vector<ITimeLimitedTournament*> TimeLimitedTournamentUpdater::Enabled(
    const std::string& id) const {
    std::vector<ITimeLimitedTournament*> all = registry_.AllTournaments();
    std::erase_if(all, [&](const auto* one) { return !registry_.IsEnabled() || one->Id() != id; });
    return all;
}

void TimeLimitedTournamentUpdater::Activate(const std::string& id) const {
    for (ITimeLimitedTournament* const tournament : Enabled(id)) {
        tournament->SubscribeScoreUpdateHook();
        tournament->SubscribeProgressCountIncrementHook();
    }
}

void TimeLimitedTournamentUpdater::Deactivate(const std::string& id) {
    for (ITimeLimitedTournament* const tournament : Enabled(id)) {
        tournament->UnsubscribeScoreUpdateHook();
        tournament->UnsubscribeProgressCountIncrementHook();
    }
    registry_.Unregister(id);
}

// ---------------------------------------------------------------- request factories
// What the caching factory for the service needs. A base class, so that it's created first.
struct CachedRequestServices {
    using Config = IConfigGetter<TimeLimitedTournamentCommonConfig>;
    CachedRequestServices(IRequestFactory& cloudRequests, const IAccount& account,
                          const Config& config)
        : cloud(cloudRequests, account), settings(config) {}

    TournamentCloudInterface cloud;
    TournamentRequestFactory requests{cloud};
    const TournamentRequestCachingSettingsGetter<TimeLimitedTournamentCommonConfig> settings;
    const KorvaneDateTime clock;
    const CachedTournamentStateRequestValidityChecker checker{settings, clock};
    TournamentStateRequestCache cache{checker};
};

class TimeLimitedTournamentRequestFactory : CachedRequestServices,
                                            public TournamentRequestFactoryCachingDecorator {
public:
    TimeLimitedTournamentRequestFactory(IRequestFactory& cloudRequests, const IAccount& account,
                                        const Config& config)
        : CachedRequestServices(cloudRequests, account, config),
          TournamentRequestFactoryCachingDecorator(requests, cache) {}
};

void TimeLimitedTournamentRequestFactoryProvider::InjectDependencies(
    StubRequestDependencies dependencies) {
    stubDependencies_ = std::move(dependencies);
    stubDependencies_.account = &account_;
}

TimeLimitedTournamentRequestFactoryProvider::Factory
TimeLimitedTournamentRequestFactoryProvider::CreateTournamentRequestFactory(
    const ITimeLimitedTournamentLeaderboardParams& leaderboardParams) {
    using enum TimeLimitedTournamentMode;
    const int others = leaderboardParams.MaxOtherRealPlayers();
    return CreateTournamentRequestFactory(others == 0 ? FakePlayers
                                          : others + 1 >= leaderboardParams.MaxEntries()
                                              ? RealPlayers
                                              : Hybrid);
}

TimeLimitedTournamentRequestFactoryProvider::Factory
TimeLimitedTournamentRequestFactoryProvider::CreateTournamentRequestFactory(
    TimeLimitedTournamentMode mode) {
    mode_.mode = mode;
    if (mode == TimeLimitedTournamentMode::FakePlayers)
        return std::make_unique<TournamentStubRequestFactory>(stubDependencies_);
    return std::make_unique<TimeLimitedTournamentRequestFactory>(cloudRequests_, account_, config_);
}

// ---------------------------------------------------------------- accounts
static Connection ResetTournamentOn(Event<>& change,
                                    const ITimeLimitedTournamentFeatureDataRetriever& retriever,
                                    ITimeLimitedTournamentMutableModel& model) {
    return change.Connect([&] {
        if (retriever.HasActiveFeature()) model.ResetTournament();
    });
}

TimeLimitedTournamentAccountListener::TimeLimitedTournamentAccountListener(
    const ITimeLimitedTournamentFeatureDataRetriever& retriever, IAccount& account,
    ITimeLimitedTournamentMutableModel& model)
    : loggedIn_(ResetTournamentOn(account.LoggedIn, retriever, model)),
      loggedOut_(ResetTournamentOn(account.LoggedOut, retriever, model)) {}
}  // namespace tournaments
