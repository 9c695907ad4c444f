// What players are owed for money: written down before the store asks for it, and kept until the
// goods are granted or the store has said a final no.
#pragma once
#include "economy/grants/GameItemId.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct SerializablePurchase {
    std::string AnalyticsTag, IapIdentifier;  // as the store knows the product
    std::string SessionId;
    GameItemsPackage GameItems;
    bool IsRefused = false;   // because the store has an open payment for the product
    bool IsForLater = false;  // that one: the player has said that he will pay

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

    // The one of this session. Of stores that don't tell it, the one that was left for later, or
    // else the newest: before it a store would have asked for what was open. Or none.
    const SerializablePurchase* Find(std::string_view iapIdentifier,
                                     std::string_view sessionId) const;
    // The payment has come to its end, good or bad, and with it what was refused because of it.
    void RemoveEnded(const std::string& iapIdentifier, const std::string& sessionId);

    const std::vector<SerializablePurchase>& All() const { return purchases_.IapPurchases; }

private:
    PlayerPrefsSignedString slot_{"KorvaneModules.Purchasing", "PendingIAPPurchasesV2"};
    LocalStorageJSONObject<SerializablePurchases> storage_{slot_};
    SerializablePurchases purchases_ = storage_.Load();
};

// What has been delivered late, for whoever wants to tell the player.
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
