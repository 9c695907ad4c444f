// Values in two files that take turns: whatever happens while one is written, the other is whole.
// Between two turns, only what has changed is written.
#pragma once
#include "foundation/records/json.h"
#include "saved_text.h"

class MemberList;

struct SavedValues {
    int form = 2;             // newer programs may write others; 1 knows no changes
    std::int64_t number = 0;  // the newest one has the highest; 0 when there is none
    std::string secret;       // tells with which one texts were signed, without giving it away
    Json values = Json::Table({});
    // Isn't stored: somebody has done something that must not be lost. Any other save gives way to
    // what was done on another machine since.
    bool hasDeed = false;

    void Members(MemberList& m);
};

class SavePair {
public:
    explicit SavePair(const std::string& path)
        : folder_(path.substr(0, path.rfind('/'))),
          files_{SavedText(path + ".1"), SavedText(path + ".2")} {}

    // The newest whole one. Damaged ones are kept under another name. An error when there is one
    // that this program may not open or doesn't understand; nothing has been touched then.
    std::expected<SavedValues, std::string> Read();
    bool HasLostAll() const { return lostAll_; }  // there were some, all of them damaged

    // With the next number.
    std::expected<void, std::string> Write(SavedValues save);
    // The last one did, to what was done on another machine: the disk hasn't got it.
    bool HasGivenWay() const { return hasGivenWay_; }
    // So that no file has anything of an older one any more.
    std::expected<void, std::string> WriteInPlaceOfAll(SavedValues save);

    // Copies the newest one to another name, before something in it is thrown away.
    std::expected<void, std::string> KeepCopy() const { return files_[newest_].KeepCopy(); }

private:
    struct Others {
        std::optional<std::string> texts[2];  // as SavedText finds them
        std::int64_t number = 0;              // of the newest one
    };
    // An error when one can't be read: more may have been done there. What somebody has done here
    // doesn't wait for that.
    std::expected<Others, std::string> FindOthers(bool hasDeed) const;

    std::expected<SavedValues, std::string> ReadNewest();
    std::expected<void, std::string> WriteNext(const SavedValues& save, bool filesAreAsLeft);
    std::expected<void, std::string> WriteOlder(const std::string& text);

    std::string folder_;
    SavedText files_[2];
    int newest_ = 1;
    int form_ = 0;  // of the newest one
    std::int64_t number_ = 0;
    bool hasDeed_ = false;  // that others may not have
    bool hasGivenWay_ = false;
    bool lostAll_ = false;
    // No file could stand in for the newest one: the next save writes both.
    bool isFragile_ = false;
};
