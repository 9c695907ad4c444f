// Records of what players are owed for their money. A record is saved before the store asks for the
// payment, and kept until the goods are granted or the payment has finally failed.
#pragma once
#include "economy/grants/GameItemId.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct SerializablePurchase {
    std::string AnalyticsTag, IapIdentifier;  // IapIdentifier is the store's name of the product
    std::string SessionId;
    GameItemsPackage GameItems;
    bool IsRefused = false;   // because the store has an open payment for the product
    bool IsForLater = false;  // the player has chosen to pay later

    void Members(MemberList& m);
};

struct SerializablePurchases {
    std::vector<SerializablePurchase> IapPurchases;
    void Members(MemberList& m) { m("pendingIapPurchases", IapPurchases); }
};

class PendingIapPurchases {
public:
    void Add(SerializablePurchase purchase);
    void Remove(const std::string& sessionId);
    void MarkAsRefused(const std::string& sessionId);
    void MarkAsForLater(const std::string& sessionId);

    // The record of this session. If there is none, for example because the store doesn't return
    // sessions, returns the product's newest record. One that was left for later comes first,
    // because stores sell nothing new while an older payment is open, and refused ones come last.
    // Null if the product has no records.
    const SerializablePurchase* Find(std::string_view iapIdentifier,
                                     std::string_view sessionId) const;
    // Call this when a payment has succeeded or failed for good. Also removes the records that were
    // refused because of it.
    void RemoveEnded(const std::string& iapIdentifier, const std::string& sessionId);

    const std::vector<SerializablePurchase>& All() const { return purchases_.IapPurchases; }

private:
    PlayerPrefsSignedString slot_{"KorvaneModules.Purchasing", "PendingIAPPurchasesV2"};
    LocalStorageJSONObject<SerializablePurchases> storage_{slot_};
    SerializablePurchases purchases_ = storage_.Load();
};

// Purchases that were delivered late, so that the game can tell the player about them.
struct ICompletedDeferredPurchases {
    virtual ~ICompletedDeferredPurchases() = default;
    virtual void Add(SerializablePurchase completedIapPurchase) = 0;
    virtual std::vector<SerializablePurchase> GetCompletedDeferredIapPurchases() const = 0;
    virtual void Remove(const SerializablePurchase& completedIapPurchase) = 0;
    virtual void RemoveAll() = 0;
};

class CompletedDeferredPurchases : public ICompletedDeferredPurchases {
public:
    void Add(SerializablePurchase completedIapPurchase) override;
    std::vector<SerializablePurchase> GetCompletedDeferredIapPurchases() const override {
        return purchases_.IapPurchases;
    }
    void Remove(const SerializablePurchase& completedIapPurchase) override;
    void RemoveAll() override;

private:
    PlayerPrefsSignedString slot_{"KorvaneModules.Purchasing", "CompletedIAPPurchasesV2"};
    LocalStorageJSONObject<SerializablePurchases> storage_{slot_};
    SerializablePurchases purchases_ = storage_.Load();
};
