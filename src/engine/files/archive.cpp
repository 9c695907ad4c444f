#include "archive.h"

#include "foundation/files/hash.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <cstring>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

// The format: "archive 2", then "LENGTH NAME" for each file, an empty line, and the files one after
// the other. Raise the number when the program expects the files' contents to be organised
// differently. It then refuses archives that were packed for other versions.
namespace {
constexpr std::string_view firstLine = "archive 2\n";
constexpr std::size_t lettersOfHash = 32;

std::vector<Archive*> openArchives;

Archive* FindOpen(std::string_view name) {
    const auto found = std::ranges::find(openArchives, name, &Archive::Name);
    return found == openArchives.end() ? nullptr : *found;
}

std::string_view LastPart(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::string HashInNames(std::string_view bytes) {
    return ToHex(ComputeHash(HashKind::Sha256, bytes)).substr(0, lettersOfHash);
}

struct OpenFile {
    ~OpenFile() {
        if (handle >= 0) close(handle);
    }
    const int handle;
};
}  // namespace

// ---------------------------------------------------------------- opening
std::expected<std::shared_ptr<Archive>, std::string> Archive::Open(const std::string& path) {
    const auto fail = [&](std::string_view why) {
        return std::unexpected(Format("{0} can't be opened: {1}", path, why));
    };
    const OpenFile file{open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    struct stat facts{};
    if (file.handle < 0 || fstat(file.handle, &facts)) return fail(std::strerror(errno));
    const std::string identity = Format("{0} {1} {2} {3}", facts.st_dev, facts.st_ino,
                                        facts.st_mtim.tv_sec, facts.st_mtim.tv_nsec);
    std::string name(LastPart(path));
    while (Archive* const open = FindOpen(name)) {
        if (open->identity_ == identity) return open->shared_from_this();
        name = "other-" + name;
    }

    const std::shared_ptr<Archive> archive(new Archive);
    if (facts.st_size > 0) {
        void* const mapped =
            mmap(nullptr, std::size_t(facts.st_size), PROT_READ, MAP_PRIVATE, file.handle, 0);
        if (mapped == MAP_FAILED) return fail(std::strerror(errno));
        archive->bytes_ = {static_cast<const char*>(mapped), std::size_t(facts.st_size)};
    }
    archive->name_ = std::move(name);
    archive->identity_ = identity;
    if (const std::string problem = archive->ReadList(); !problem.empty()) return fail(problem);
    openArchives.push_back(archive.get());
    return archive;
}

Archive::~Archive() {
    parts_.clear();
    std::erase(openArchives, this);
    if (!bytes_.empty()) munmap(const_cast<char*>(bytes_.data()), bytes_.size());
}

std::string Archive::ReadList() {
    if (!bytes_.starts_with(firstLine)) return "it isn't an archive";
    std::vector<std::pair<std::string_view, std::size_t>> list;
    std::string_view rest = bytes_.substr(firstLine.size());
    for (;;) {
        const std::size_t end = rest.find('\n');
        if (end == rest.npos) return "its list is cut off";
        const std::string_view line = rest.substr(0, end);
        rest.remove_prefix(end + 1);
        if (line.empty()) break;
        std::size_t length = 0;
        const auto [after, error] = std::from_chars(line.begin(), line.end(), length);
        if (error != std::errc() || after == line.end() || *after != ' ')
            return "its list is damaged";
        list.emplace_back(line.substr(std::size_t(after - line.begin()) + 1), length);
    }
    for (const auto& [name, length] : list) {
        if (length > rest.size()) return "a part of it is missing";
        files_.emplace(name, rest.substr(0, length));
        rest.remove_prefix(length);
    }
    return rest.empty() ? "" : "it is longer than its list says";
}

// ---------------------------------------------------------------- finding
Archive* Archive::FromPath(std::string_view path) {
    if (openArchives.empty()) return nullptr;
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    return slash != path.npos && first.ends_with(extension) ? FindOpen(first) : nullptr;
}

const std::vector<Archive*>& Archive::AllOpen() { return openArchives; }

const std::string_view* Archive::Find(std::string_view file) const {
    if (file.starts_with(name_) && file.substr(name_.size()).starts_with('/'))
        file.remove_prefix(name_.size() + 1);
    const auto found = files_.find(file);
    return found == files_.end() ? nullptr : &found->second;
}

bool Archive::IsDamaged() const {
    const std::size_t behind = lettersOfHash + extension.size() + 1;
    return name_.size() > behind && name_[name_.size() - behind] == '-' &&
           !MatchesHashInName(name_, bytes_);
}

std::string ArchiveReadScope::PathOf(std::string_view name, std::string_view ending) {
    std::string path(name);
    if (current_ && current_->Find(path + std::string(ending)))
        path.insert(0, current_->Name() + "/");
    return path;
}

// ---------------------------------------------------------------- packing
std::string PackArchive(const std::map<std::string, std::string>& files) {
    std::string bytes(firstLine);
    for (const auto& [name, content] : files) bytes += Format("{0} {1}\n", content.size(), name);
    bytes += '\n';
    for (const auto& [name, content] : files) bytes += content;
    return bytes;
}

std::string NameOfArchive(std::string_view readable, std::string_view bytes) {
    return Format("{0}-{1}{2}", readable, HashInNames(bytes), Archive::extension);
}

bool MatchesHashInName(std::string_view fileName, std::string_view bytes) {
    return fileName.ends_with("-" + HashInNames(bytes) + std::string(Archive::extension));
}
