// Stores how many full-screen ads the player has seen, and when the last one was.
#pragma once
#include "foundation/time/date.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct InterstitialProviderManagerData {
    DateTime lastInterstitialShown;  // UTC; the earliest possible date if there was no ad yet
    int totalInterstitialsShown = 0;
    int interstitialsShownToday = 0;  // only valid if the last one was today

    void Members(MemberList& m) {
        m("LastInterstitialShown", lastInterstitialShown);
        m("TotalInterstitialsShown", totalInterstitialsShown);
        m("InterstitialsShownToday", interstitialsShownToday);
    }
};

class InterstitialStorage {
public:
    void Initialize();
    void RegisterInterstitialShown();
    const InterstitialProviderManagerData& GetData() const { return data_; }

private:
    void ResetCountOnNewDay();

    PlayerPrefsSignedString slot_{"Interstitial", "ProviderManagerData"};
    LocalStorageJSONObject<InterstitialProviderManagerData> storage_{slot_};
    InterstitialProviderManagerData data_;
};
