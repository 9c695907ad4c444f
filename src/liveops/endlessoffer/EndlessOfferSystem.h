// Puts together the rules of the endless offer. They work without any views.
#pragma once
#include "EndlessOffer.h"
#include "EndlessOfferPurchaser.h"

class Commands;
struct IFeatureTimerRegistry;
struct IGameItemConsumerRegistry;

class EndlessOfferSystem {
public:
    EndlessOfferSystem(IFullScreenManager& fullScreenManager, IFeatureManager& featureManager,
                       IFeatureTimerRegistry& timers, const IMainLevels& mainLevels,
                       const IConfigGetter<EndlessOfferConfig>& config,
                       const EndlessOfferSellingServices& selling,
                       IGameItemConsumerRegistry& consumers, Commands& commands);

    EndlessOfferFeatureHandler handler;

private:
    void Print() const;
    EndlessOfferActivation activation_;

public:
    EndlessOffer endlessOffer;
    EndlessOfferPurchaser purchaser;

private:
    const Connection midChange_;
};
