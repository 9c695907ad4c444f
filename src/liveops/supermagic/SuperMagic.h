// Counts won levels until they make a magic, and takes it away with the first loss.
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
    std::shared_ptr<SuperMagicInstanceCustomData> State() const {  // null: the feature isn't on
        return s_.featureManager.GetFeatureInstanceCustomData(s_.handler);
    }

    const SuperMagicServices s_;
    const Connection won_, lost_;
};
