// Saves that the player has replaced by older ones. They are stored until the service has them, so
// that players who went back by mistake can get them again.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct ReplacedSave {
    std::string document;
    std::int64_t replacedAt = 0;  // seconds since 1970

    void Members(MemberList& m) {
        m("document", document);
        m("replacedAt", replacedAt);
    }
};

class ReplacedSaves {
public:
    void Add(std::string document);
    std::optional<ReplacedSave> GetOldest() const;  // empty if the service has them all
    void Remove(std::int64_t replacedAt);

private:
    struct Waiting {
        std::vector<ReplacedSave> saves;  // the oldest first
        void Members(MemberList& m) { m("saves", saves); }
    };

    PlayerPrefsSignedString slot_{"UserSupport", "ReplacedSaves"};
    LocalStorageJSONObject<Waiting> storage_{slot_};  // only read when needed: saves are long
};
