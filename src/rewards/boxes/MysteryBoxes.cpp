#include "MysteryBoxes.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/random/noise.h"
#include "foundation/random/random.h"

// ---------------------------------------------------------------- opening
// Hashes the seed first: each box uses the next seed, and random sources with neighbouring seeds
// start with related numbers.
std::vector<GameItemAmount> MysteryBoxResolver::Resolve(const std::string& mysteryBoxId) const {
    const int seed = int(NoiseRNGMath::Value(std::uint32_t(seed_), 0));
    Opening opening{randomFactory_.MakeRandom(seed)};
    Open(mysteryBoxId, opening);
    return std::move(opening.items);
}

void MysteryBoxResolver::Open(const std::string& mysteryBoxId, Opening& opening) const {
    if (!opening.opened.insert(mysteryBoxId).second) return;
    const auto box = configGetter_.Get()->TryGetMysteryBox(mysteryBoxId);
    if (!box) return;
    for (const std::string& id : box->IterateLotteryIds()) {
        const SharedLottery lottery = lotteries_.TryGetLottery(id);
        const auto drawn = lottery ? DrawFrom(*lottery, *opening.random) : std::nullopt;
        if (!drawn) continue;
        if (drawn->id.domain == MysteryBoxGameItemConsumer::domainId)
            Open(drawn->id.item, opening);
        else
            opening.items.push_back(*drawn);
    }
}

std::vector<GameItemLotteryEntry> MysteryBoxEntriesGetter::GetEntries(
    const std::string& mysteryBoxId) const {
    std::vector<GameItemLotteryEntry> all;
    const auto box = configGetter_.Get()->TryGetMysteryBox(mysteryBoxId);
    if (!box) return all;
    for (const std::string& id : box->IterateLotteryIds())
        if (const SharedLottery lottery = lotteries_.TryGetLottery(id)) {
            const auto entries = lottery->Entries();
            all.insert(all.end(), entries.begin(), entries.end());
        }
    return all;
}

// ---------------------------------------------------------------- giving
static std::expected<void, std::string> CanBeGranted(const GameItemAmount& item,
                                                     const IGameItemConsumerRegistry& consumers) {
    if (item.amount < 1) return std::unexpected("its amount is below 1");
    const IGameItemConsumer* const consumer = consumers.TryGetConsumer(item.id.domain);
    if (!consumer) return std::unexpected("there is no domain \"" + item.id.domain + "\"");
    return consumer->CanConsumeGameItem(item);
}

MysteryBoxGameItemConsumer::MysteryBoxGameItemConsumer(
    const MysteryBoxServices& services, IMysteryBoxResolver& resolver,
    const IConfigGetter<MysteryBoxesConfig>& configGetter)
    : services_(services), resolver_(resolver), configGetter_(configGetter) {
    services_.consumers.Register(*this);
    services_.infoProviders.Register(*this);
}

std::expected<void, std::string> MysteryBoxGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (configGetter_.Get()->TryGetMysteryBox(itemAmount.id.item)) return {};
    return std::unexpected(Format("there is no box \"{0}\"", itemAmount.id.item));
}

// Moves on to the next seed even if the box was empty, because the display does the same.
std::expected<void, std::string> MysteryBoxGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string&) {
    bool taken = false;
    for (const GameItemAmount& item : resolver_.Resolve(itemAmount.id.item))
        taken |= TryGrantItem(item);
    resolver_.SetSeed(resolver_.Seed() + 1);
    if (taken) return {};
    const auto known = CanConsumeGameItem(itemAmount);
    return known ? std::unexpected("it was empty, or nothing in it could be granted") : known;
}

bool MysteryBoxGameItemConsumer::TryGrantItem(const GameItemAmount& item) const {
    auto taken = CanBeGranted(item, services_.consumers);
    if (taken)
        taken =
            services_.consumers.TryGetConsumer(item.id.domain)->TryConsumeGameItem(item, domainId);
    if (!taken)
        ReportItemNotConsumed(services_.distributor, services_.analytics, item, taken.error());
    return taken.has_value();
}

std::vector<GameItemInfo> MysteryBoxGameItemConsumer::GetItemInfos() const {
    std::vector<GameItemInfo> infos;
    for (const MysteryBox& box : configGetter_.Get()->mysteryBoxes)
        infos.push_back({.item = box.id, .name = box.id, .ignoresAmount = true});
    return infos;
}

std::optional<std::vector<GameItemAmount>> MysteryBoxVisualRewardConverter::TryConvert(
    const GameItemAmount& item) {
    auto items = visualResolver_->Resolve(item.id.item);
    visualResolver_->SetSeed(visualResolver_->Seed() + 1);
    std::erase_if(items, [this](const auto& one) { return !CanBeGranted(one, consumers_); });
    return items;
}
