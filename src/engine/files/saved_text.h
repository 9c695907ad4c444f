// A text that is written whole now and then. What changes in between goes into a file beside it, so
// that the disk only gets what is new. All is sealed: each change belongs to the text before it and
// to no other.
#pragma once
#include "disk.h"

#include <optional>
#include <set>

class SavedText {
public:
    explicit SavedText(std::string path) : path_(std::move(path)) {}

    // An error when there is a file that this program may not open.
    std::expected<void, std::string> Read();
    // When the whole text is lost, but this may be it: goes on with the changes that belong to it.
    std::expected<void, std::string> Recover(const std::string& text);
    // Keeps what is damaged under another name. False: nothing is.
    bool PutDamagedAside();

    const std::string& Path() const { return path_; }
    const std::string& Text() const { return text_; }  // empty when there is none
    // Each change is a step when the game starts, and a damaged one costs all behind it.
    bool IsDueWhole() const {
        return changes_ >= 64 || changesEnd_ * 2 > std::int64_t(text_.size());
    }

    // None when it's as it was left. Else what others have put in its place: those who bring back a
    // backup, or keep the folders of two machines alike. Empty when it was only taken away, or is
    // damaged. An error when this program may not open it.
    std::expected<std::optional<std::string>, std::string> FindOther() const;
    // What has to make room for another one, with this behind the name.
    std::expected<void, std::string> KeepAs(std::string_view ending, const std::string& text) const;
    // Whether that one began with what this one has ended with.
    bool LeadsTo(const SavedText& next) const;

    bool WriteChange(const std::string& text);  // false when the disk didn't take it
    std::expected<void, DiskError> WriteWhole(const std::string& text);
    // Under another name.
    std::expected<void, std::string> KeepCopy() const;
    // Changes of texts before this one, copies, and what was damaged.
    void DeleteAllBeside() const;

private:
    std::string ChangesName() const { return path_ + ".changes"; }
    std::expected<void, std::string> FollowChanges();

    std::string path_;
    std::string text_, seal_;            // after the last change
    std::string firstSeal_;              // before the first one
    std::set<std::string> failedSeals_;  // of what the disk may have, although it told an error
    int changes_ = 0;                    // that belong to it
    std::int64_t changesEnd_ = 0;        // in their file
    bool isDamaged_ = false, hasDamagedChange_ = false;
};
