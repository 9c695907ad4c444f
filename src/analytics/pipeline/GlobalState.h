// Facts that change rarely, such as the player's country. They travel in records of their own: all
// of them with the first event of each day, otherwise those that have changed. Every other record
// names the last of these.
#pragma once
#include "EventDefinitions.h"
#include "analytics/events/StatefulParameters.h"
#include "foundation/random/guid.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

// One value that was sent.
struct PersistedParameter {
    std::string rawValue;  // as JSON
    std::string id, valueTypeName;
    bool isNamed = false;
    void Members(MemberList& m);
    bool operator==(const PersistedParameter&) const = default;
};

// What was sent last, in its order.
class GlobalStateRepository {
public:
    GlobalStateRepository();

    const std::vector<PersistedParameter>& GetAllPrevious() const { return parameters_; }
    void Update(const std::vector<PersistedParameter>& sent);
    // Forgets what the definition no longer has.
    void DoCleanup(const EventDefinition& globalState);

private:
    struct Stored {
        std::map<std::string, PersistedParameter> parameters;
        std::vector<std::string> order;
        void Members(MemberList& m);
    };
    void Save();

    std::vector<PersistedParameter> parameters_;
    PlayerPrefsSignedString slot_{"KorvaneAnalytics", "GlobalStateRepository"};
    LocalStorageJSONObject<Stored> storage_{slot_};
};

class GlobalState {
public:
    GlobalState(const EventClasses& classes, const EventDefinitionRepository& definitions);

    // Refuses a parameter that the table of global state doesn't have.
    Connection Register(const IStatefulParameter& parameter);

    // The record that is due now, without its default parameters. From then on its id is the
    // current one.
    std::optional<analytics::Event> TakeDue(DateTime utcNow);
    std::string CurrentId() const { return id_.empty() ? emptyGuid : id_; }

private:
    struct Current {
        PersistedParameter stored;
        analytics::Parameter parameter;
    };
    bool ReadAll();  // whether any is another one than the last time
    std::vector<Current> Changed(std::vector<Current> all) const;
    std::vector<Current> WithPrevious(std::vector<Current> all) const;

    struct LastFull {
        DateTime timestamp = DateTime::On(2000, 1, 1, 1, 1, 1);
        void Members(MemberList& m);
    };
    struct EventId {
        std::string eventId;
        void Members(MemberList& m);
    };

    const EventClasses& classes_;
    StatefulParameters parameters_;
    std::vector<Current> now_;
    GlobalStateRepository previous_;
    PlayerPrefsSignedString lastFullSlot_{"KorvaneAnalytics", "GlobalStateTimestampStorage"};
    LocalStorageJSONObject<LastFull> lastFullStorage_{lastFullSlot_};
    DateTime lastFull_ = lastFullStorage_.Load().timestamp;
    PlayerPrefsSignedString idSlot_{"KorvaneAnalytics", "GlobalStateEventIdRepository"};
    LocalStorageJSONObject<EventId> idStorage_{idSlot_};
    std::string id_ = idStorage_.Load().eventId;
};
