// Which outfits the player owns, and what the others cost.
#pragma once
#include "IOutfitsCustomizationModel.h"
#include "OutfitsDatabase.h"

#include <map>
#include <memory>

struct IInventoryService;
struct IUserSettings;
template <class T> struct IConfigGetter;

struct OutfitsCustomizationPersistableState {
    std::map<std::string, bool> Items;

    void Members(MemberList& m) { m("items", Items); }
    // For outfits in both saves, the state from the cloud wins, even if that takes an outfit away.
    void MergeFromOther(const OutfitsCustomizationPersistableState& newest,
                        const OutfitsCustomizationPersistableState* last);
};

struct OutfitPriceEntry {
    std::string OutfitId;
    std::optional<int> Price;  // if it's missing, the usual price stays

    void Members(MemberList& m);
};

// The "OutfitsPriceConfig" section of the configuration. Its prices replace those in the database.
struct OutfitsPriceConfig {
    std::vector<OutfitPriceEntry> CustomPrices;

    void Members(MemberList& m) { m("CustomPrices", CustomPrices); }
};

class OutfitsCustomizationModel final : public IOutfitsCustomizationModel {
public:
    OutfitsCustomizationModel(IUserSettings& userSettings, IInventoryService& inventoryService,
                              IConfigGetter<OutfitsPriceConfig>& configGetter);

    const OutfitsDatabase& Database() const { return database_; }
    const std::string& PriceItemId() const { return database_.priceItemId; }
    const OutfitDatabaseItem* GetOutfit(const std::string& id) const {
        return database_.GetOutfitById(id);
    }

    bool IsPurchased(const std::string& id) const override;
    bool IsPurchasable(const std::string& id) const override;
    int GetPrice(const std::string& id) const override;

    // Pass the price that the player has seen, because it may have changed since. Outfits that the
    // player owns cost nothing.
    bool HasEnoughToPurchase(const std::string& id, int price) const;
    // Does nothing if the player owns the outfit, or can't afford it.
    void PurchaseAndConsume(const std::string& id, int price);
    void SetOutfit(const std::string& id, bool owned);
    void Clear();
    std::map<std::string, bool> GetAllOutfits() const;  // includes those that were taken away again

private:
    void WarnOfMissingPrices() const;

    static constexpr double CONFIG_UPDATE_INTERVAL_IN_SECONDS = 120;
    const OutfitsPriceConfig& Config() const;

    IUserSettings& userSettings_;
    IInventoryService& inventoryService_;
    IConfigGetter<OutfitsPriceConfig>& configGetter_;
    OutfitsDatabase database_;
    mutable std::shared_ptr<const OutfitsPriceConfig> cachedConfig_;
    mutable double lastConfigUpdate_ = 0;
};
