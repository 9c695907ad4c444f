// Values that describe the state of the game, such as the number of lives. They're sent in records
// of their own: all of them with the first event of each day, otherwise only those that have
// changed. Other records refer to the latest of these by its id.
#pragma once
#include "EventDefinitions.h"
#include "analytics/events/StatefulParameters.h"
#include "foundation/random/guid.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

// A value that was sent.
struct PersistedParameter {
    std::string rawValue;  // as JSON
    std::string id, valueTypeName;
    bool isNamed = false;
    void Members(MemberList& m);
    bool operator==(const PersistedParameter&) const = default;
};

// The last sent value of each parameter, in the order in which the parameters were first sent.
class GlobalStateRepository {
public:
    GlobalStateRepository();

    const std::vector<PersistedParameter>& GetAllPrevious() const { return parameters_; }
    void Update(const std::vector<PersistedParameter>& sent);
    // Removes values that aren't in the definition, or that have another type there.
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

    // Throws if the parameter isn't in the table of the global state, or is already registered.
    Connection Register(const IStatefulParameter& parameter);

    // Returns the record that is due now, if any, without its default parameters. CurrentId then
    // returns the new record's id.
    std::optional<analytics::Event> TakeDue(DateTime utcNow);
    std::string CurrentId() const { return id_.empty() ? emptyGuid : id_; }

private:
    struct Current {
        PersistedParameter stored;
        analytics::Parameter parameter;
    };
    bool ReadAll();  // false if nothing has changed since the last call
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
