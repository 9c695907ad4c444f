// Values in two files that take turns: whatever happens while one is written, the other is whole.
#pragma once
#include "foundation/records/json.h"

#include <expected>

class MemberList;

struct SavedValues {
    int form = 1;             // newer programs may write others
    std::int64_t number = 0;  // the newest one has the highest; 0 when there is none
    std::string secret;       // tells with which one texts were signed, without giving it away
    Json values = Json::Table({});

    void Members(MemberList& m);
};

class SavePair {
public:
    explicit SavePair(std::string path) : path_(std::move(path)) {}

    // The newest whole one. Damaged ones are kept under another name. An error when there is one
    // that this program may not open or doesn't understand; nothing has been touched then.
    std::expected<SavedValues, std::string> Read();
    bool HasLostAll() const { return lostAll_; }  // there were some, all of them damaged

    // Over the older one, with the next number.
    std::expected<void, std::string> Write(SavedValues save);

    // Copies the newest one to another name, before something in it is thrown away.
    std::expected<void, std::string> KeepCopy() const;

private:
    std::string FileName(int which) const { return path_ + (which ? ".2" : ".1"); }

    std::string path_;
    int newest_ = 1;
    std::int64_t number_ = 0;
    bool lostAll_ = false;
};
