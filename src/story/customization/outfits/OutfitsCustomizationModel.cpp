#include "OutfitsCustomizationModel.h"

#include "boot/configuration/IConfigGetter.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryService.h"
#include "engine/node/templates.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

static constexpr LogCategory outfitsLog{"Outfits"};

using OwnedOutfits = OutfitsCustomizationPersistableState;

void OwnedOutfits::MergeFromOther(const OwnedOutfits& newest, const OwnedOutfits*) {
    for (const auto& [id, owned] : newest.Items) Items[id] = owned;
}

void OutfitPriceEntry::Members(MemberList& m) {
    m("OutfitId", OutfitId);
    m("Price", Price, AtLeast(0));
}

OutfitsCustomizationModel::OutfitsCustomizationModel(
    IUserSettings& userSettings, IInventoryService& inventoryService,
    IConfigGetter<OutfitsPriceConfig>& configGetter)
    : userSettings_(userSettings),
      inventoryService_(inventoryService),
      configGetter_(configGetter) {
    if (const auto* const database =
            Templates::Current().FindData<OutfitsDatabase>(OutfitsDatabase::path))
        database_ = *database;
    WarnOfMissingPrices();
}

// ---------------------------------------------------------------- prices
void OutfitsCustomizationModel::WarnOfMissingPrices() const {
    for (const OutfitDatabaseItem& outfit : database_.outfits)
        if (!outfit.price)
            Log::Warning(outfitsLog, "\"{0}\" has no price, so it costs nothing", outfit.id);
}

const OutfitsPriceConfig& OutfitsCustomizationModel::Config() const {
    const double now = frameClock.unscaledTime;
    if (!cachedConfig_ || now - lastConfigUpdate_ > CONFIG_UPDATE_INTERVAL_IN_SECONDS) {
        cachedConfig_ = configGetter_.Get();
        lastConfigUpdate_ = now;
    }
    return *cachedConfig_;
}

int OutfitsCustomizationModel::GetPrice(const std::string& id) const {
    const auto& custom = Config().CustomPrices;
    const auto found = std::ranges::find(custom, id, &OutfitPriceEntry::OutfitId);
    if (found != custom.end() && found->Price) return *found->Price;
    const OutfitDatabaseItem* const outfit = GetOutfit(id);
    return outfit ? outfit->price.value_or(0) : 0;
}

// ---------------------------------------------------------------- what the player owns
bool OutfitsCustomizationModel::IsPurchasable(const std::string& id) const {
    return !id.empty() && GetOutfit(id);
}

bool OutfitsCustomizationModel::IsPurchased(const std::string& id) const {
    if (!IsPurchasable(id)) return false;
    const auto section = userSettings_.GetSettings<OwnedOutfits>();
    const auto found = section->Items.find(id);
    return found != section->Items.end() && found->second;
}

bool OutfitsCustomizationModel::HasEnoughToPurchase(const std::string& id, int price) const {
    return IsPurchasable(id) &&
           (IsPurchased(id) || inventoryService_.GetAmount(PriceItemId()) >= price);
}

void OutfitsCustomizationModel::PurchaseAndConsume(const std::string& id, int price) {
    if (IsPurchased(id) || !HasEnoughToPurchase(id, price)) return;
    inventoryService_.Consume(PriceItemId(), price, "Outfit_Purchase");
    Inventory::NoteCommonPresent(userSettings_, "outfit " + id, {{PriceItemId(), -price}});
    SetOutfit(id, true);
}

void OutfitsCustomizationModel::SetOutfit(const std::string& id, bool owned) {
    if (!IsPurchasable(id)) return;
    userSettings_.GetSettings<OwnedOutfits>()->Items[id] = owned;
    userSettings_.SaveLocalSettings();
}

void OutfitsCustomizationModel::Clear() {
    userSettings_.GetSettings<OwnedOutfits>()->Items.clear();
    userSettings_.SaveLocalSettings();
}

std::map<std::string, bool> OutfitsCustomizationModel::GetAllOutfits() const {
    return userSettings_.GetSettings<OwnedOutfits>()->Items;
}
