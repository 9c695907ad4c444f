#include "save_pair.h"

#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "roots.h"

#include <algorithm>
#include <cerrno>
#include <limits>

namespace {
SavedValues ValuesOf(const std::string& text) {
    return JsonSerializer::Decode<SavedValues>(text).value_or(SavedValues{
        .formatVersion = std::numeric_limits<int>::max(), .number = std::int64_t(1) << 62});
}

// The number jumps when the player does something, so that a game that is only left open doesn't
// get ahead of one that is played.
std::int64_t NumberAfter(std::int64_t last, bool hasPlayerAction) {
    constexpr std::int64_t deed = 1'000'000;
    return hasPlayerAction ? (last / deed + 1) * deed : last + 1;
}
}  // namespace

void SavedValues::Members(MemberList& m) {
    m("form", formatVersion);
    m("number", number);
    m("secret", secret);
    m("values", values);
}

std::expected<SavedValues, std::string> SavePair::Read() {
    auto newest = ReadNewest();
    if (!newest) return newest;
    if (newest->formatVersion > SavedValues().formatVersion)
        return std::unexpected(
            Format("\"{0}\" was written by a newer version of the game", files_[newest_].Path()));
    bool anyDamaged = false;
    for (SavedText& file : files_) anyDamaged |= file.QuarantineDamagedFiles();
    const SavedText &newer = files_[newest_], &older = files_[1 - newest_];
    areAllDamaged_ = anyDamaged && newest->number == 0;
    mustWriteBoth_ =
        newest->number && (!FileSystem::FileExists(newer.Path()) || !older.LeadsTo(newer));
    number_ = newest->number;
    format_ = newest->formatVersion;
    return newest;
}

std::expected<SavedValues, std::string> SavePair::ReadNewest() {
    for (SavedText& file : files_)
        if (const auto read = file.Read(); !read) return std::unexpected(read.error());
    for (const int which : {0, 1}) {
        SavedText found = files_[which];
        if (const auto read = found.Recover(files_[1 - which].Text()); !read)
            return std::unexpected(read.error());
        if (files_[which].WasReplaced() &&
            ValuesOf(files_[which].Text()).number > ValuesOf(found.Text()).number)
            continue;  // it's from another machine, on which the player has done more
        files_[which] = std::move(found);
    }

    SavedValues newest;
    for (const int which : {0, 1}) {
        if (files_[which].Text().empty()) continue;
        SavedValues save = ValuesOf(files_[which].Text());
        if (save.number <= newest.number) continue;
        newest = std::move(save);
        newest_ = which;
    }
    return newest;
}

std::expected<SavePair::Others, std::string> SavePair::FindReplacements(
    bool hasPlayerAction) const {
    Others others;
    for (const int which : {0, 1}) {
        auto other = files_[which].FindReplacement();
        if (!other && !hasPlayerAction) return std::unexpected(std::move(other.error()));
        others.texts[which] = std::move(other).value_or("");
        const auto& text = others.texts[which];
        if (text && !text->empty()) others.number = std::max(others.number, ValuesOf(*text).number);
    }
    return others;
}

std::expected<void, std::string> SavePair::Write(SavedValues save) {
    const auto others = FindReplacements(save.hasPlayerAction);
    if (!others) return std::unexpected(others.error());
    const auto& [texts, theirs] = *others;
    wasSuperseded_ = !save.hasPlayerAction && theirs > number_;
    if (wasSuperseded_) {
        if (!hasPlayerAction_) return {};
        save.number = number_;
        auto kept = files_[newest_].SaveCopyAs("outdone", JsonSerializer::Encode(save));
        hasPlayerAction_ = !kept;
        return kept;
    }

    // This number makes the save win, even if only one of the two files can be written, or none
    // yet.
    save.number = number_ = NumberAfter(std::max(number_, theirs), save.hasPlayerAction);
    hasPlayerAction_ |= save.hasPlayerAction;
    for (const int which : {0, 1})
        if (texts[which] && !texts[which]->empty())
            if (auto kept = files_[which].SaveCopyAs("replaced", *texts[which]); !kept) return kept;
    return WriteNext(save, !texts[0] && !texts[1]);
}

std::expected<void, std::string> SavePair::WriteNext(const SavedValues& save, bool filesAreAsLeft) {
    mustWriteBoth_ |= !filesAreAsLeft;
    const std::string text = JsonSerializer::Encode(save);
    // Appends the change even if the whole text is written next: if the new file gets damaged, it
    // can then be restored from this one.
    const bool isWritten =
        filesAreAsLeft && save.formatVersion == format_ && files_[newest_].WriteChange(text);
    if (isWritten && !mustWriteBoth_ && !files_[newest_].NeedsFullWrite()) return {};
    auto whole = WriteOlder(text);
    if (whole) format_ = save.formatVersion;
    if (whole && mustWriteBoth_) mustWriteBoth_ = !WriteOlder(text);
    return isWritten ? std::expected<void, std::string>() : whole;
}

// Keeps newer saves from another machine, unless the player has done something here
// (hasPlayerAction). In that case they are replaced.
std::expected<void, std::string> SavePair::ReplaceAllSaves(SavedValues save) {
    const auto others = FindReplacements(save.hasPlayerAction);
    if (!others) return std::unexpected(others.error());
    if (!save.hasPlayerAction && others->number > number_) return Write(std::move(save));
    wasSuperseded_ = false;
    number_ = std::max(number_, others->number);
    hasPlayerAction_ |= save.hasPlayerAction;
    for (std::size_t i = 0; i < std::size(files_); ++i) {
        save.number = number_ = NumberAfter(number_, save.hasPlayerAction);
        if (auto written = WriteOlder(JsonSerializer::Encode(save)); !written) return written;
    }
    format_ = save.formatVersion;
    for (const SavedText& file : files_) file.DeleteRelatedFiles();
    return {};
}

std::expected<void, std::string> SavePair::WriteOlder(const std::string& text) {
    const int older = 1 - newest_;
    auto written = files_[older].WriteWhole(text);
    if (!written && written.error().code == ENOENT && MakePrivateFolder(folder_))
        written = files_[older].WriteWhole(text);  // the folder had been deleted
    if (!written) return std::unexpected(std::move(written.error().message));
    newest_ = older;
    return {};
}
