// What all short tournaments share: a registry, hooks into levels while they're active, and request
// factories that use the service or simulate it.
#pragma once
#include "TimeLimitedTournamentCloud.h"
#include "TimeLimitedTournamentLeaderboards.h"
#include "TournamentStubRequestFactory.h"

#include <map>

struct IKorvaneDateTime;
struct IRequestFactory;

namespace tournaments {
struct ITimeLimitedTournamentRegisterer {
    virtual ~ITimeLimitedTournamentRegisterer() = default;
    virtual void Register(ITimeLimitedTournament& tournament) = 0;  // throws if the id is taken
};

class TimeLimitedTournamentRegistry : public ITimeLimitedTournamentRegisterer {
public:
    using Config = IConfigGetter<TimeLimitedTournamentCommonConfig>;
    explicit TimeLimitedTournamentRegistry(const Config& config) : config_(config) {}

    bool IsEnabled() const;
    std::vector<ITimeLimitedTournament*> AllTournaments() const;
    void Register(ITimeLimitedTournament& tournament) override;
    void Unregister(const std::string& id) { tournamentsRegistry_.erase(id); }

private:
    const Config& config_;
    std::map<std::string, ITimeLimitedTournament*> tournamentsRegistry_;
};

// The events pass the tournament's id.
struct TimeLimitedTournamentStatus {
    Event<const std::string&> TournamentActivated, TournamentDeactivated;
};

// Connects a tournament's hooks into levels while it's active. Connects nothing if short
// tournaments are switched off.
class TimeLimitedTournamentUpdater {
public:
    TimeLimitedTournamentUpdater(TimeLimitedTournamentStatus& status,
                                 TimeLimitedTournamentRegistry& registry);

private:
    void Activate(const std::string& id) const;
    void Deactivate(const std::string& id);
    std::vector<ITimeLimitedTournament*> Enabled(const std::string& id) const;

    TimeLimitedTournamentRegistry& registry_;
    const Connection activated_, deactivated_;
};

// Each new request factory sets this, so the one to be used must be created last.
class TimeLimitedTournamentModeAccessor : public ITimeLimitedTournamentModeGetter {
public:
    TimeLimitedTournamentMode Mode() const override { return mode; }
    TimeLimitedTournamentMode mode = TimeLimitedTournamentMode::RealPlayers;
};

class TimeLimitedTournamentRequestFactoryProvider {
public:
    using Config = IConfigGetter<TimeLimitedTournamentCommonConfig>;
    using Factory = std::unique_ptr<ITournamentRequestFactory>;

    TimeLimitedTournamentRequestFactoryProvider(IRequestFactory& cloudRequests,
                                                const IAccount& account, const Config& config,
                                                TimeLimitedTournamentModeAccessor& mode)
        : cloudRequests_(cloudRequests), account_(account), config_(config), mode_(mode) {}

    // For runs that are simulated without the service.
    void InjectDependencies(StubRequestDependencies dependencies);

    Factory CreateTournamentRequestFactory(
        const ITimeLimitedTournamentLeaderboardParams& leaderboardParams);
    Factory CreateTournamentRequestFactory(TimeLimitedTournamentMode mode);

private:
    IRequestFactory& cloudRequests_;
    const IAccount& account_;
    const Config& config_;
    TimeLimitedTournamentModeAccessor& mode_;
    StubRequestDependencies stubDependencies_;
};

// Makes players join again after signing in or out.
class TimeLimitedTournamentAccountListener {
public:
    TimeLimitedTournamentAccountListener(
        const ITimeLimitedTournamentFeatureDataRetriever& retriever, IAccount& account,
        ITimeLimitedTournamentMutableModel& model);

private:
    const Connection loggedIn_, loggedOut_;
};

class TimeLimitedTournamentSystem {
public:
    TimeLimitedTournamentSystem(const IConfigGetter<TimeLimitedTournamentCommonConfig>& config,
                                IRequestFactory& cloudRequests, const IAccount& account)
        : registry(config), requestFactories(cloudRequests, account, config, mode) {}

    TimeLimitedTournamentRegistry registry;
    TimeLimitedTournamentStatus status;
    TimeLimitedTournamentModeAccessor mode;
    TimeLimitedTournamentRequestFactoryProvider requestFactories;

private:
    const TimeLimitedTournamentUpdater updater_{status, registry};
};
}  // namespace tournaments
