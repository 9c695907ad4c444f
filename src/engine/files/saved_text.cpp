#include "saved_text.h"

#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/text/numbers.h"
#include "patch.h"

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <optional>

namespace {
constexpr LogCategory saveLog{"Files"};

// The line before a text or a change: its length, and a digest of it and the previous seal.
std::string SealOf(std::string_view bytes, std::string_view sealBefore = {}) {
    const std::string all = std::string(sealBefore).append(bytes);
    return Format("{0} {1}\n", bytes.size(), ToHex(ComputeHash(HashKind::Sha256, all)));
}

std::optional<std::int64_t> LengthOf(std::string_view file) {
    return ReadNumber<std::int64_t>(file.substr(0, file.find(' ')));
}

// The text or change after the first seal. Nothing if the seal is damaged or the text is cut off.
std::optional<std::string_view> FirstIn(std::string_view file) {
    const std::size_t start = file.find('\n') + 1;
    const auto length = LengthOf(file);
    if (!start || !length || std::uint64_t(*length) > file.size() - start) return {};
    return file.substr(start, std::size_t(*length));
}

bool IsDamage(const std::expected<std::string, DiskError>& file) {
    constexpr int codes[] = {EIO, EUCLEAN, EBADMSG, EISDIR};
    return !file && std::ranges::count(codes, file.error().code) > 0;
}

// Returns nothing if there is no file. A file that the disk can't read any more is treated like a
// damaged one, and so is a folder in its place. Any other error is returned, because it may be
// temporary: too many open files, or a network disk that doesn't respond.
std::expected<std::optional<std::string>, std::string> FindFile(const std::string& path) {
    auto file = Disk::Read(path);
    if (IsDamage(file)) file = Disk::Read(path);  // a worn disk often succeeds the second time
    if (file) return std::move(*file);
    if (file.error().code == ENOENT) return std::nullopt;
    if (!IsDamage(file)) return std::unexpected(std::move(file.error().message));
    Log::Error(saveLog, "{0}", file.error().message);
    return "unreadable";
}

std::string FindUnusedName(const std::string& file, const char* why) {
    for (int i = 1;; ++i)
        if (std::string name = Format("{0}.{1}{2}", file, why, i); !FileSystem::FileExists(name))
            return name;
}

// Keeps a damaged file under another name. The first "counting" bytes are intact and also stay
// where they are.
void QuarantineFile(const std::string& file, std::int64_t counting) {
    const std::string aside = FindUnusedName(file, "damaged");
    std::error_code error;
    if (counting)
        std::filesystem::copy_file(file, aside, error);
    else
        std::filesystem::rename(file, aside, error);
    if (counting && !error) std::filesystem::resize_file(file, std::uintmax_t(counting), error);
    Log::Error(saveLog, "\"{0}\" is damaged; {1}", file,
               error ? error.message() : Format("it's kept as \"{0}\"", aside));
}
}  // namespace

std::expected<void, std::string> SavedText::Read() {
    const auto file = FindFile(path_);
    if (!file) return std::unexpected(file.error());
    *this = SavedText(path_);
    if (!*file) return {};
    const std::string_view all = **file;
    const auto text = FirstIn(all);
    isDamaged_ = !text || all != SealOf(*text).append(*text);
    if (isDamaged_) return {};
    text_ = *text;
    return ApplyChanges();
}

std::expected<void, std::string> SavedText::Recover(const std::string& text) {
    if (text.empty() || (!text_.empty() && !WasReplaced())) return {};
    SavedText found = *this;
    found.text_ = text;
    auto read = found.ApplyChanges();
    // A text that was replaced stays on the disk until the next save, because the other file may
    // have been recovered from it.
    if (found.changes_) *this = std::move(found);
    return read;
}

// Applies the changes as far as they belong to the text. If the last one is cut off, that doesn't
// count as damage, because its save was never confirmed.
std::expected<void, std::string> SavedText::ApplyChanges() {
    const auto file = FindFile(ChangesPath());
    if (!file) return std::unexpected(file.error());
    std::string_view rest = *file ? std::string_view(**file) : std::string_view();
    seal_ = firstSeal_ = SealOf(text_);
    while (const auto patch = FirstIn(rest)) {
        std::string seal = SealOf(*patch, seal_);
        auto changed = rest.starts_with(seal) ? ApplyPatch(text_, *patch) : std::nullopt;
        hasDamagedChange_ = !changed;
        if (!changed) break;
        rest.remove_prefix(seal.size() + patch->size());
        text_ = std::move(*changed);
        seal_ = std::move(seal);
        ++changes_;
    }
    hasDamagedChange_ |= !rest.empty() && !LengthOf(rest);
    if (changes_) changesEnd_ = std::int64_t((*file)->size() - rest.size());
    return {};
}

bool SavedText::QuarantineDamagedFiles() {
    if (isDamaged_) QuarantineFile(path_, 0);
    if (hasDamagedChange_) QuarantineFile(ChangesPath(), changesEnd_);
    const bool wasDamaged = isDamaged_ || hasDamagedChange_;
    isDamaged_ = hasDamagedChange_ = false;
    return wasDamaged;
}

std::expected<std::optional<std::string>, std::string> SavedText::FindReplacement() const {
    SavedText there(path_);
    if (const auto read = there.Read(); !read) return std::unexpected(read.error());
    if (there.seal_ == seal_ || failedSeals_.contains(there.seal_)) return std::nullopt;
    return there.seal_ != firstSeal_ ? there.text_ : "";
}

std::expected<void, std::string> SavedText::SaveCopyAs(std::string_view ending,
                                                       const std::string& text) const {
    const std::string aside = Format("{0}.{1}", path_, ending);
    auto written = Disk::Write(aside, SealOf(text) + text);
    if (!written) return std::unexpected(std::move(written.error().message));
    Log::Warning(
        saveLog,
        "Another program has changed \"{0}\"; the version that isn't used is kept as \"{1}\"",
        path_, aside);
    return {};
}

bool SavedText::LeadsTo(const SavedText& next) const { return SealOf(text_) == next.firstSeal_; }

bool SavedText::WriteChange(const std::string& text) {
    if (!FileSystem::FileExists(path_)) return false;  // the first save
    const std::string patch = CreatePatch(text_, text);
    std::string seal = SealOf(patch, seal_);
    if (!Disk::CutAndAppend(ChangesPath(), changesEnd_, seal + patch)) {
        failedSeals_.insert(std::move(seal));
        return false;
    }
    failedSeals_.clear();
    changesEnd_ += std::int64_t(seal.size() + patch.size());
    ++changes_;
    text_ = text;
    seal_ = std::move(seal);
    return true;
}

std::expected<void, DiskError> SavedText::WriteWhole(const std::string& text) {
    std::string seal = SealOf(text);
    if (auto written = Disk::Write(path_, seal + text); !written) {
        failedSeals_.insert(std::move(seal));
        return written;
    }
    *this = SavedText(path_);
    std::ignore = FileSystem::DeleteFile(ChangesPath());  // the changes don't fit any more
    text_ = text;
    seal_ = firstSeal_ = std::move(seal);
    return {};
}

void SavedText::DeleteRelatedFiles() const {
    const std::size_t name = path_.rfind('/') + 1;
    for (const std::string& file : FileSystem::EnumerateFiles(
             path_.substr(0, name), path_.substr(name) + ".*", FileSystem::PathMode::FullPath,
             FileSystem::SearchOption::TopDirectoryOnly))
        if (const auto deleted = FileSystem::DeleteFile(file); !deleted)
            Log::Warning(saveLog, "{0}", deleted.error());
}

std::expected<void, std::string> SavedText::MakeBackup() const {
    const auto written = Disk::Write(FindUnusedName(path_, "kept"), SealOf(text_) + text_);
    if (written) return {};
    return std::unexpected(written.error().message);
}
