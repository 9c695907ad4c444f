// Saves when the player was last asked for a review, and whether to ask again.
#pragma once
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IPersistentDataHandler {
    virtual ~IPersistentDataHandler() = default;
    virtual int GetLastLevelShown() const = 0;
    virtual void SetLastLevelShown(int level) = 0;
    virtual bool GetShouldAskAgain() const = 0;
    virtual void SetShouldAskAgain(bool shouldAskAgain) = 0;
    virtual bool GetWasRewarded() const = 0;
    virtual void SetWasRewarded(bool wasRewarded) = 0;
};

class PersistentDataHandler final : public IPersistentDataHandler {
public:
    int GetLastLevelShown() const override { return data_.LastLevelShown; }
    void SetLastLevelShown(int level) override { Set(data_.LastLevelShown, level); }
    bool GetShouldAskAgain() const override { return data_.ShouldAskAgain; }
    void SetShouldAskAgain(bool asks) override { Set(data_.ShouldAskAgain, asks); }
    bool GetWasRewarded() const override { return data_.WasRewarded; }
    void SetWasRewarded(bool wasRewarded) override { Set(data_.WasRewarded, wasRewarded); }

private:
    struct PersistentData {
        bool ShouldAskAgain = true;
        int LastLevelShown = 0;
        bool WasRewarded = false;

        void Members(MemberList& m) {
            m("ReviewManagerShouldAskAgain", ShouldAskAgain);
            m("ReviewManagerLastLevelShown", LastLevelShown);
            m("ReviewManagerWasRewarded", WasRewarded);
        }
    };

    template <class T> void Set(T& member, T value) {
        member = value;
        storage_.Save(data_);
    }

    PlayerPrefsUnsignedString slot_{"AskForReview", ""};
    LocalStorageJSONObject<PersistentData> storage_{slot_};
    PersistentData data_ = storage_.Load();
};
