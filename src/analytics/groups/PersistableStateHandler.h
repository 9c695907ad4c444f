// Stores the A/B tests that the player is in on this device. The player's document only gets a copy
// of the ids.
#pragma once
#include "AbTests.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <algorithm>

// The "atps" section of the player's document. The game never reads it.
struct ActiveTestsPersistableState {
    struct PersistedActiveAbTest {
        std::string InstanceId, GroupId;

        void Members(MemberList& m) {
            m("InstanceId", InstanceId);
            m("GroupId", GroupId);
        }
    };
    std::vector<PersistedActiveAbTest> ActiveTests;

    void Members(MemberList& m) { m("ActiveTests", ActiveTests); }
    // Nothing needs merging, because the next Save clears the list and fills it again from this
    // device's tests.
    void MergeFromOther(const ActiveTestsPersistableState&, const ActiveTestsPersistableState*) {}
};

// Loads the tests when it's built and then works on the copy in memory. Changes go through Add,
// Remove or Replace, which store the whole state on the device and refresh the ids in the player's
// settings, so the three stay in step.
class PersistableStateHandler {
public:
    explicit PersistableStateHandler(
        const IUserSettingsGetter<ActiveTestsPersistableState>& userSettings)
        : userSettings_(userSettings) {}

    // These return copies, which don't change when tests are added or removed.
    std::vector<AbTest> GetActiveTests() const { return state_.ActivatedTests; }
    std::vector<AbTest> GetReceivedTests() const { return state_.ReceivedTests; }
    std::vector<AbServerTest> GetReceivedAbServerTests() const {
        return state_.ReceivedServerTests;
    }

    // An entry with the same id isn't looked for, so adding a test again gives a second one; the
    // Update methods replace instead.
    void AddActivatedAbTest(const AbTest& test) { Add(state_.ActivatedTests, test); }
    void AddReceivedAbTest(const AbTest& test) { Add(state_.ReceivedTests, test); }
    void AddReceivedAbServerTest(const AbServerTest& test) {
        Add(state_.ReceivedServerTests, test);
    }
    void RemoveActiveAbTest(const AbTest& test) { Remove(state_.ActivatedTests, test); }
    void RemoveReceivedAbTest(const AbTest& test) { Remove(state_.ReceivedTests, test); }
    void RemoveReceivedAbServerTest(const AbServerTest& test) {
        Remove(state_.ReceivedServerTests, test);
    }
    // The updated test moves to the end of its list.
    void UpdateActivatedAbTest(const AbTest& test) { Replace(state_.ActivatedTests, test); }
    void UpdateAbServerTest(const AbServerTest& test) { Replace(state_.ReceivedServerTests, test); }

private:
    // Received client tests are stored here but aren't among the ids copied to the player's
    // document.
    struct PersistableState {
        std::vector<AbTest> ReceivedTests, ActivatedTests;
        std::vector<AbServerTest> ReceivedServerTests;

        void Members(MemberList& m) {
            m("ReceivedTests", ReceivedTests);
            m("ActivatedTests", ActivatedTests);
            m("ReceivedServerTests", ReceivedServerTests);
        }
    };

    // Compares ids alone, so a test whose other fields have changed still finds its old entry.
    // Removes the first match, and does nothing if there is none.
    template <class Test> static void Erase(std::vector<Test>& tests, const Test& test) {
        const auto found = std::ranges::find(
            tests, IdOfTest(test), [](const Test& one) -> const auto& { return IdOfTest(one); });
        if (found != tests.end()) tests.erase(found);
    }
    template <class Test> void Add(std::vector<Test>& tests, const Test& test) {
        tests.push_back(test);
        Save();
    }
    template <class Test> void Remove(std::vector<Test>& tests, const Test& test) {
        Erase(tests, test);
        Save();
    }
    // Erase doesn't save, so the one save in Add stores the finished change, and no state without
    // the test is written. A test that isn't in the list yet is just added.
    template <class Test> void Replace(std::vector<Test>& tests, const Test& test) {
        Erase(tests, test);
        Add(tests, test);
    }
    void Save();

    const IUserSettingsGetter<ActiveTestsPersistableState>& userSettings_;
    // These three must stay in this order: storage_ is built on slot_, and state_ is loaded from
    // storage_.
    PlayerPrefsSignedString slot_{"abTest", "PersistedStateKey"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
};
