// Keeps the last change to the player's document that was sent to the service, until there is an
// answer. Without one, the service may have applied it or not, so exactly the same change is sent
// again, and the service applies it only once. Newer changes wait until then, or some would count
// twice.
#pragma once
#include "foundation/records/json.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

// Stored as a number, so add new kinds at the end. Otherwise, if the game is updated before a
// change was answered, it sends the change as another kind.
NAMED_ENUM(SentChangeKind, Nothing, Creation, Patch)

class SentChange {
public:
    SentChangeKind For(const std::string& userId) const {
        return data_.UserId == userId ? data_.Kind : SentChangeKind::Nothing;
    }
    const Json& Parameters() const { return data_.Parameters; }

    void Store(SentChangeKind kind, std::string userId, Json parameters) {
        Save({std::move(userId), kind, std::move(parameters)});
    }
    void Clear() {
        if (data_.Kind != SentChangeKind::Nothing) Save({});
    }

private:
    struct Data {
        std::string UserId;
        SentChangeKind Kind = SentChangeKind::Nothing;
        Json Parameters;

        void Members(MemberList& m) {
            m("userId", UserId);
            m("kind", Kind);
            m("parameters", Parameters);
        }
    };

    void Save(Data data) {
        data_ = std::move(data);
        storage_.Save(data_);
    }

    PlayerPrefsSignedString slot_{"UserSettings", "SentChange"};
    LocalStorageJSONObject<Data> storage_{slot_};
    Data data_ = storage_.Load();
};
