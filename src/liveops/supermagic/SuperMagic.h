// Counts the levels that the player wins until they get the magic, and removes it after the first
// loss.
#pragma once
#include "SuperMagicFeature.h"

struct ILevelSessionBasicEvents;

struct SuperMagicServices {
    IFeatureManager& featureManager;
    const SuperMagicFeatureHandler& handler;
    const IConfigGetter<SuperMagicConfig>& config;
    ISingleInventoryItem& magic;
};

class SuperMagic : public ISuperMagic {
public:
    SuperMagic(const SuperMagicServices& services, ILevelSessionBasicEvents& levels);

    bool IsFeatureAvailable() const override;
    int UnlocksAtLevel() const override;
    int AmountOfLevelsBeaten() const override;
    int AmountOfLevelsToBeat() const override;
    bool IsSuperMagicAvailable() const override;

private:
    void CountWonLevel();
    void LoseMagic();
    std::shared_ptr<SuperMagicInstanceCustomData> State() const {  // null if the feature is off
        return services_.featureManager.GetFeatureInstanceCustomData(services_.handler);
    }

    const SuperMagicServices services_;
    const Connection won_, lost_;
};
