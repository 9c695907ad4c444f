#pragma once
#include "IPlayerConsent.h"

#include <optional>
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
    bool HasAsked() const override;

private:
    const PlayerConsentRegistry& registry_;
    bool isAsking_ = false;
    std::optional<std::int64_t> lastFrame_;  // in which Show ended
};

struct PlayerConsentSystem {
    PlayerConsentRegistry playerConsentRegistry;
    PlayerConsentsPresenter playerConsentsPresenter{playerConsentRegistry};
};

// Asks the questions while the game loads.
struct PlayerConsentClientSystem {
    PlayerConsentClientSystem(IPlayerConsentsPresenter& playerConsentsPresenter,
                              ISystemContentLoader& systemContentLoader);
};
