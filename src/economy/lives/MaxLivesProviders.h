// The maximum of lives for everybody, and for players who are logged in.
#pragma once
#include "LivesConfig.h"
#include "MaxLives.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "persistence/store/KorvanePlayerPrefs.h"

struct IAccount;
struct ILivesFiller;

class DefaultMaxLivesProvider : public IMaxLivesProvider {
public:
    explicit DefaultMaxLivesProvider(const IConfigGetter<LivesConfig>& config) : config_(config) {}
    int GetMaxLives() const override { return config_.Get()->notLoggedInMaxlives; }

private:
    const IConfigGetter<LivesConfig>& config_;
};

// Applies new settings at once.
struct MaxLivesRefresher {
    MaxLivesRefresher(IConfigurationRepository& configuration, MaxLives& maxLives)
        : updated(configuration.ConfigurationUpdated.Connect([&maxLives] { maxLives.Refresh(); })) {
    }
    const Connection updated;
};

class LoginMaxLivesProvider : public IMaxLivesProvider {
public:
    LoginMaxLivesProvider(const IConfigGetter<LivesConfig>& config, IAccount& account,
                          const MaxLives& maxLives, ILivesFiller& filler);
    int GetMaxLives() const override;

    // Fills up the lives of a player who logs in for the first time. Does nothing until boot has
    // completed, because the maximum is 0 until then, so it must be called again afterwards.
    void TryRefillLives();

private:
    const IConfigGetter<LivesConfig>& config_;
    const IAccount& account_;
    const MaxLives& maxLives_;
    ILivesFiller& filler_;
    PlayerPrefsSignedString slot_{"", "livesManagerHasConnectedFacebookPrev"};
    Connection loggedIn_, loggedOut_;
};
