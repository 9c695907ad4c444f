// What the player had before going back to an older save. It waits on the disk until the service
// has it, and can be given back from there to whoever has gone back by mistake.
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
    std::optional<ReplacedSave> First() const;  // none: the service has them all
    void Remove(std::int64_t replacedAt);

private:
    struct Waiting {
        std::vector<ReplacedSave> saves;  // the oldest first
        void Members(MemberList& m) { m("saves", saves); }
    };

    PlayerPrefsSignedString slot_{"UserSupport", "ReplacedSaves"};
    LocalStorageJSONObject<Waiting> storage_{slot_};  // read when it's needed: they are long
};
