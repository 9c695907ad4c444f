// Boxes are items, such as "MysteryBox.Ribbon", that turn into others when they are given. The
// display is created before the grant and opens the same boxes with the same seeds, so it shows
// what the player will get.
#pragma once
#include "IMysteryBoxResolver.h"
#include "Lotteries.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "rewards/core/IVisualRewardFactory.h"

#include <set>

struct IAnalytics;
struct IGameItemsDistributor;
struct IRandomFactory;

class MysteryBoxResolver final : public IMysteryBoxResolver {
public:
    MysteryBoxResolver(const IRandomFactory& randomFactory,
                       const IGameItemLotteryRegistry& lotteries,
                       const IConfigGetter<MysteryBoxesConfig>& configGetter, int seed)
        : randomFactory_(randomFactory),
          lotteries_(lotteries),
          configGetter_(configGetter),
          seed_(seed) {}

    int Seed() const override { return seed_; }
    void SetSeed(int seed) override { seed_ = seed; }
    std::vector<GameItemAmount> Resolve(const std::string& mysteryBoxId) const override;
    std::unique_ptr<IMysteryBoxResolver> Clone() const override {
        return std::make_unique<MysteryBoxResolver>(*this);
    }

private:
    struct Opening {
        std::unique_ptr<IRandom> random;
        std::set<std::string> opened = {};
        std::vector<GameItemAmount> items = {};
    };
    void Open(const std::string& mysteryBoxId, Opening& opening) const;

    const IRandomFactory& randomFactory_;
    const IGameItemLotteryRegistry& lotteries_;
    const IConfigGetter<MysteryBoxesConfig>& configGetter_;
    int seed_;
};

class MysteryBoxEntriesGetter final : public IMysteryBoxEntriesGetter {
public:
    MysteryBoxEntriesGetter(const IConfigGetter<MysteryBoxesConfig>& configGetter,
                            const IGameItemLotteryRegistry& lotteries)
        : configGetter_(configGetter), lotteries_(lotteries) {}
    std::vector<GameItemLotteryEntry> GetEntries(const std::string& mysteryBoxId) const override;

private:
    const IConfigGetter<MysteryBoxesConfig>& configGetter_;
    const IGameItemLotteryRegistry& lotteries_;
};

struct MysteryBoxServices {
    IGameItemConsumerRegistry& consumers;
    IGameItemInfoProviderRegistry& infoProviders;
    IVisualRewardItemConverterRegistry& converters;
    IGameItemsDistributor& distributor;  // for reporting items that can't be taken
    IAnalytics& analytics;
};

// Opens boxes when they are given. An amount above 1 still opens only one box.
class MysteryBoxGameItemConsumer final : public IGameItemConsumer, public IGameItemInfoProvider {
public:
    static constexpr auto domainId = "MysteryBox";

    MysteryBoxGameItemConsumer(const MysteryBoxServices& services, IMysteryBoxResolver& resolver,
                               const IConfigGetter<MysteryBoxesConfig>& configGetter);

    std::string DomainId() const override { return domainId; }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;
    std::vector<GameItemInfo> GetItemInfos() const override;

private:
    bool TryGrantItem(const GameItemAmount& item) const;

    const MysteryBoxServices services_;
    IMysteryBoxResolver& resolver_;
    const IConfigGetter<MysteryBoxesConfig>& configGetter_;
};

// Shows the contents in place of the box.
class MysteryBoxVisualRewardConverter final : public IVisualRewardItemConverter {
public:
    MysteryBoxVisualRewardConverter(const MysteryBoxServices& services,
                                    const IMysteryBoxResolver& resolver)
        : consumers_(services.consumers), resolver_(resolver) {
        services.converters.Register(*this);
    }

    std::string DomainId() const override { return MysteryBoxGameItemConsumer::domainId; }
    void ConversionWillStart(const GameItemAmount&) override {
        visualResolver_ = resolver_.Clone();
    }
    std::optional<std::vector<GameItemAmount>> TryConvert(const GameItemAmount& item) override;

private:
    const IGameItemConsumerRegistry& consumers_;
    const IMysteryBoxResolver& resolver_;
    std::unique_ptr<IMysteryBoxResolver> visualResolver_;
};
