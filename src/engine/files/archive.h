// Many files in one. The archive is mapped into memory: opening it only reads the list of names at
// its beginning, and each file is loaded when it's read.
//
// Templates, pictures and data can be read from an open archive by path. The path then begins with
// the archive's file name: "Postcard-1b2c….assetbundle/Postcard".
#pragma once
#include <expected>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

class Archive : public std::enable_shared_from_this<Archive> {
public:
    static constexpr std::string_view extension = ".assetbundle";

    // If the archive is already open, returns the same object. The error is a sentence with the
    // path.
    static std::expected<std::shared_ptr<Archive>, std::string> Open(const std::string& path);
    ~Archive();
    Archive(const Archive&) = delete;

    // The open archive that a path leads into, or null.
    static Archive* FromPath(std::string_view path);
    static const std::vector<Archive*>& AllOpen();

    const std::string& Name() const { return name_; }  // the first part of its paths
    using Files = std::map<std::string, std::string_view, std::less<>>;
    const Files& AllFiles() const { return files_; }  // "Postcard.json" and its contents
    // Finds a file by name, or by a path into this archive. Null if there is no such file.
    const std::string_view* Find(std::string_view file) const;

    // True if the contents don't match the hash in the archive's name. This reads the whole
    // archive; opening it only checks the list at the beginning.
    bool IsDamaged() const;

    // Data that other code derives from the files, one object of each type. It's destroyed with the
    // archive.
    template <class T> T& Part() {
        std::shared_ptr<void>& part = parts_[typeid(T)];
        if (!part) part = std::make_shared<T>();
        return *static_cast<T*>(part.get());
    }

private:
    Archive() = default;
    std::string ReadList();

    std::string name_;
    std::string_view bytes_;  // the mapped file
    std::string identity_;    // of the file, which may be replaced by another one
    Files files_;
    std::map<std::type_index, std::shared_ptr<void>> parts_;
};

// While this exists, names refer to files of this archive first. Used while a file of the archive
// is read.
class ArchiveReadScope {
public:
    explicit ArchiveReadScope(const Archive* archive)
        : previous_(std::exchange(current_, archive)) {}
    ~ArchiveReadScope() { current_ = previous_; }
    ArchiveReadScope(const ArchiveReadScope&) = delete;

    // "Row" becomes "Postcard-1b2c….assetbundle/Row" if that archive has a file "Row.json".
    static std::string PathOf(std::string_view name, std::string_view ending);
    static bool IsReading() { return current_; }

private:
    const Archive* const previous_;
    static inline const Archive* current_ = nullptr;
};

// The same files always give the same bytes.
std::string PackArchive(const std::map<std::string, std::string>& files);

// "Postcard-1b2c….assetbundle": the readable part, and the hash of the bytes.
std::string NameOfArchive(std::string_view readable, std::string_view bytes);
// True if the hash in the file name is that of these bytes.
bool MatchesHashInName(std::string_view fileName, std::string_view bytes);
