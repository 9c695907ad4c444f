#include "save_pair.h"

#include "disk.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"
#include "roots.h"

#include <cerrno>
#include <filesystem>
#include <limits>

namespace {
constexpr LogCategory saveLog{"Files"};

// The first line of a file, in whatever form the rest is: length and digest of that.
std::string SealOf(std::string_view text) {
    return Format("{0} {1}\n", text.size(), ToHex(ComputeHash(HashKind::Sha256, text)));
}

bool IsWhole(std::string_view file) {
    const std::size_t end = std::min(file.find('\n'), file.size() - 1) + 1;
    return !file.empty() && file.substr(0, end) == SealOf(file.substr(end));
}

SavedValues ReadWhole(std::string_view file) {
    constexpr int unknown = std::numeric_limits<int>::max();
    return JsonSerializer::Decode<SavedValues>(file.substr(file.find('\n') + 1))
        .value_or(SavedValues{.form = unknown, .number = unknown});
}

std::string FreeName(const std::string& file, const char* why) {
    for (int i = 1;; ++i)
        if (std::string name = Format("{0}.{1}{2}", file, why, i); !FileSystem::FileExists(name))
            return name;
}

void PutAside(const std::string& file) {
    const std::string aside = FreeName(file, "damaged");
    const auto moved = FileSystem::MoveFile(file, aside);
    Log::Error(saveLog, "\"{0}\" is damaged; {1}", file,
               moved ? Format("it's kept as \"{0}\"", aside) : moved.error());
}
}  // namespace

void SavedValues::Members(MemberList& m) {
    m("form", form);
    m("number", number);
    m("secret", secret);
    m("values", values);
}

std::expected<SavedValues, std::string> SavePair::Read() {
    SavedValues newest;
    std::vector<std::string> damaged;
    for (const int which : {0, 1}) {
        const auto file = Disk::Read(FileName(which));
        if (!file && file.error().code == ENOENT) continue;
        if (!file && file.error().code != EIO) return std::unexpected(file.error().message);
        if (!file || !IsWhole(*file)) {
            damaged.push_back(FileName(which));
            continue;
        }
        SavedValues save = ReadWhole(*file);
        if (save.number <= newest.number) continue;
        newest = std::move(save);
        newest_ = which;
    }
    if (newest.form != SavedValues().form)
        return std::unexpected(
            Format("\"{0}\" was written by a newer version of the game", FileName(newest_)));

    for (const std::string& file : damaged) PutAside(file);
    lostAll_ = !damaged.empty() && newest.number == 0;
    number_ = newest.number;
    return newest;
}

std::expected<void, std::string> SavePair::Write(SavedValues save) {
    const int older = 1 - newest_;
    save.number = ++number_;
    const std::string text = JsonSerializer::Encode(save), file = SealOf(text) + text;
    auto written = Disk::Write(FileName(older), file);
    if (!written && written.error().code == ENOENT &&
        MakePrivateFolder(path_.substr(0, path_.rfind('/'))))
        written = Disk::Write(FileName(older), file);  // somebody had deleted it
    if (!written) return std::unexpected(std::move(written.error().message));
    newest_ = older;
    return {};
}

std::expected<void, std::string> SavePair::KeepCopy() const {
    const std::string file = FileName(newest_);
    std::error_code error;
    std::filesystem::copy_file(file, FreeName(file, "kept"), error);
    if (!error) return {};
    return std::unexpected(Format("Can't copy \"{0}\": {1}", file, error.message()));
}
