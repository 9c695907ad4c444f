// A text that is only written as a whole now and then. Changes in between are appended to a file
// next to it, so that only new data goes to the disk. Everything has a "seal", a line with a digest
// that also ties each change to the text that it was made for.
#pragma once
#include "disk.h"

#include <optional>
#include <set>

class SavedText {
public:
    explicit SavedText(std::string path) : path_(std::move(path)) {}

    // Fails if the file, or the one with its changes, exists but can't be opened.
    std::expected<void, std::string> Read();
    // True if the changes next to this text were made for another one: somebody has put an older
    // text in its place, or one from another machine.
    bool WasReplaced() const { return !text_.empty() && !changes_ && hasDamagedChange_; }
    // If this file is lost, damaged or replaced but the changes next to it were made for the given
    // text, continues with that text and applies them.
    std::expected<void, std::string> Recover(const std::string& text);
    // Keeps damaged files under another name. False if nothing is damaged.
    bool QuarantineDamagedFiles();

    const std::string& Path() const { return path_; }
    const std::string& Text() const { return text_; }  // empty if there is none
    // True if it's time to write the whole text. Each change takes time when the game starts, and
    // if one is damaged, all later ones are lost.
    bool NeedsFullWrite() const {
        return changes_ >= 64 || changesEnd_ * 2 > std::int64_t(text_.size());
    }

    // Looks for a text that another program has put in the place of this one, such as a restored
    // backup or a folder that is synchronised with another machine. Returns nothing if the files
    // are as this program left them, an empty string if the text or all of its changes were only
    // deleted or damaged, and an error if a file can't be opened.
    std::expected<std::optional<std::string>, std::string> FindReplacement() const;
    // Keeps a text that has to make room for another one, in a file with this ending after the
    // name.
    std::expected<void, std::string> SaveCopyAs(std::string_view ending,
                                                const std::string& text) const;
    // True if the next file began with the text that this one ended with.
    bool LeadsTo(const SavedText& next) const;

    bool WriteChange(const std::string& text);  // false if it couldn't be written
    std::expected<void, DiskError> WriteWhole(const std::string& text);
    // Copies the text to a file with another name.
    std::expected<void, std::string> MakeBackup() const;
    // Deletes all files that belong to this one: older changes, copies and damaged files.
    void DeleteRelatedFiles() const;

private:
    std::string ChangesPath() const { return path_ + ".changes"; }
    std::expected<void, std::string> ApplyChanges();

    std::string path_;
    std::string text_, seal_;            // after the last change
    std::string firstSeal_;              // before the first change
    std::set<std::string> failedSeals_;  // of what may be on the disk although writing it failed
    int changes_ = 0;                    // how many were applied to the text
    std::int64_t changesEnd_ = 0;        // length of the valid part of the changes file
    bool isDamaged_ = false, hasDamagedChange_ = false;
};
