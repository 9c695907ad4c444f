#pragma once
#include "MysteryBoxes.h"
#include "foundation/random/random.h"

class MysteryBoxSystem {
    const SeededRandomFactory randomFactory_;
    const GameItemLotteryRegistry builtInLotteries_;
    const ConfigGameItemLotteryRegistry lotteries_;

public:
    MysteryBoxSystem(const MysteryBoxServices& services,
                     const GameItemLotteryRegistryFactory& lotteryFactory,
                     const IConfigGetter<MysteryBoxesConfig>& configGetter)
        : builtInLotteries_(lotteryFactory.Create()),
          lotteries_(builtInLotteries_, configGetter),
          mysteryBoxResolver(randomFactory_, lotteries_, configGetter,
                             VellumRandom().Range(0, 1000000)),
          mysteryBoxEntriesGetter(configGetter, lotteries_),
          consumer_(services, mysteryBoxResolver, configGetter),
          converter_(services, mysteryBoxResolver) {}

    MysteryBoxResolver mysteryBoxResolver;
    MysteryBoxEntriesGetter mysteryBoxEntriesGetter;

private:
    MysteryBoxGameItemConsumer consumer_;
    MysteryBoxVisualRewardConverter converter_;
};
