/*
 * Keeps two lists of store purchases, the pending ones and those delivered late, and saves a list
 * as part of each change. New records go to the end, so the order shows their age, which Find
 * relies on. Payments are matched by product and session, with looser rules where the session is
 * unknown.
 */
#include "PendingIapPurchases.h"

#include <algorithm>

void SerializablePurchase::Members(MemberList& m) {
    // These keys are part of the saved data. Renaming one would lose that value in records that
    // players already have.
    m("tag", AnalyticsTag);
    m("iapIdentifier", IapIdentifier);
    m("session", SessionId);
    m("gameItemsPackage", GameItems);
    m("refused", IsRefused);
    m("later", IsForLater);
}

// ---------------------------------------------------------------- pending
void PendingIapPurchases::Add(SerializablePurchase purchase) {
    purchases_.IapPurchases.push_back(std::move(purchase));
    storage_.Save(purchases_);
}

void PendingIapPurchases::Remove(const std::string& sessionId) {
    // erase_if returns how many records it removed, so nothing is saved if the session is unknown.
    if (std::erase_if(purchases_.IapPurchases,
                      [&](const SerializablePurchase& one) { return one.SessionId == sessionId; }))
        storage_.Save(purchases_);
}

void PendingIapPurchases::MarkAsRefused(const std::string& sessionId) {
    for (SerializablePurchase& one : purchases_.IapPurchases)
        if (one.SessionId == sessionId) one.IsRefused = true;
    storage_.Save(purchases_);
}

void PendingIapPurchases::MarkAsForLater(const std::string& sessionId) {
    for (SerializablePurchase& one : purchases_.IapPurchases)
        if (one.SessionId == sessionId) one.IsForLater = true;
    storage_.Save(purchases_);
}

// The pointer leads into the list. Adding or removing records can make it invalid, so copy the
// record before you do either.
const SerializablePurchase* PendingIapPurchases::Find(std::string_view iapIdentifier,
                                                      std::string_view sessionId) const {
    const SerializablePurchase* likely = nullptr;
    // A record that is both refused and for later counts as for later.
    const auto rank = [](const SerializablePurchase& one) {
        return one.IsForLater ? 2 : one.IsRefused ? 0 : 1;
    };
    for (const SerializablePurchase& one : purchases_.IapPurchases) {
        if (one.IapIdentifier != iapIdentifier) continue;
        if (one.SessionId == sessionId) return &one;
        // With >= the newer of two equal records wins. For an unknown session, the ranks 1, 2, 1,
        // 0 from oldest to newest select the second record. With two records of rank 1, the last
        // is chosen.
        if (!likely || rank(one) >= rank(*likely)) likely = &one;
    }
    return likely;
}

// If several records have no session, removes only one of them.
void PendingIapPurchases::RemoveEnded(const std::string& iapIdentifier,
                                      const std::string& sessionId) {
    // The arguments must not be strings inside this list: the first erase moves records, and the
    // product is read again after it.
    auto& all = purchases_.IapPurchases;
    const auto ended = std::ranges::find_if(all, [&](const SerializablePurchase& one) {
        return one.IapIdentifier == iapIdentifier && one.SessionId == sessionId;
    });
    if (ended != all.end()) all.erase(ended);
    // If s1 has ended, a refused s2 of the same product goes too, but an s3 without that mark
    // stays.
    std::erase_if(all, [&](const SerializablePurchase& one) {
        return one.IsRefused && one.IapIdentifier == iapIdentifier;
    });
    storage_.Save(purchases_);
}

// ---------------------------------------------------------------- delivered late
void CompletedDeferredPurchases::Add(SerializablePurchase completedIapPurchase) {
    purchases_.IapPurchases.push_back(std::move(completedIapPurchase));
    storage_.Save(purchases_);
}

// Compares only the session, so records that share one are removed together. Callers can loop over
// the list they got, because it's a copy.
void CompletedDeferredPurchases::Remove(const SerializablePurchase& completedIapPurchase) {
    std::erase_if(purchases_.IapPurchases, [&](const SerializablePurchase& one) {
        return one.SessionId == completedIapPurchase.SessionId;
    });
    storage_.Save(purchases_);
}

void CompletedDeferredPurchases::RemoveAll() {
    purchases_ = {};
    storage_.Save(purchases_);
}
