// Remembers whether this installation has ever completed a synchronisation, and defines the
// analytics event for completed ones.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

class EventClasses;

class SynchronizationState {
public:
    bool GetHasEverSynced() const { return stored_.hasEverSynced; }
    void SetHasEverSynced() {
        if (std::exchange(stored_.hasEverSynced, true)) return;
        storage_.Save(stored_);
    }

private:
    struct Storage {
        bool hasEverSynced = false;
        void Members(MemberList& m) { m("hasEverSynced", hasEverSynced); }
    };

    PlayerPrefsSignedString slot_{"CloudSynchronization", "SynchronizationState"};
    LocalStorageJSONObject<Storage> storage_{slot_};
    Storage stored_ = storage_.Load();
};

struct CloudSynchronizedEvent : AnalyticsEvent {
    CloudSynchronizedEvent() = default;
    explicit CloudSynchronizedEvent(bool hasEverSynced) : IsFirstSynchronization(hasEverSynced) {}

    RequiredParam<bool> IsFirstSynchronization;  // really the opposite, but dashboards rely on it
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddSynchronizationEvents(EventClasses& events);
