#pragma once
#include "IPlayerConsent.h"

#include <vector>

struct ISystemContentLoader;

class PlayerConsentRegistry : public IPlayerConsentRegistry {
public:
    void AddConsent(IPlayerConsent& playerConsent) override;
    const std::vector<IPlayerConsent*>& GetConsents() const { return consents_; }

private:
    std::vector<IPlayerConsent*> consents_;
};

class PlayerConsentsPresenter : public IPlayerConsentsPresenter {
public:
    explicit PlayerConsentsPresenter(const PlayerConsentRegistry& registry) : registry_(registry) {}
    Routine Show() override;
    bool IsAsking() const override { return isAsking_; }

private:
    const PlayerConsentRegistry& registry_;
    bool isAsking_ = false;
};

struct PlayerConsentSystem {
    PlayerConsentRegistry playerConsentRegistry;
    PlayerConsentsPresenter playerConsentsPresenter{playerConsentRegistry};
};

// Has them shown while the game loads.
struct PlayerConsentClientSystem {
    PlayerConsentClientSystem(IPlayerConsentsPresenter& playerConsentsPresenter,
                              ISystemContentLoader& systemContentLoader);
};
