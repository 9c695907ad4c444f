// Many files in one. It is mapped into memory: opening it reads the list of names at its beginning,
// and a file costs something when somebody reads it.
//
// What the engine reads by path may lie in an open archive. The path then begins with the archive's
// file name: "Postcard-1b2c….assetbundle/Postcard".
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
    static constexpr std::string_view ending = ".assetbundle";

    // One that is open already is the same for all. The error is a sentence with the path.
    static std::expected<std::shared_ptr<Archive>, std::string> Open(const std::string& path);
    ~Archive();
    Archive(const Archive&) = delete;

    static Archive* Of(std::string_view path);  // the open one that a path leads into, or null
    static const std::vector<Archive*>& AllOpen();

    const std::string& Name() const { return name_; }  // that paths begin with
    using Files = std::map<std::string, std::string_view, std::less<>>;
    const Files& AllFiles() const { return files_; }  // "Postcard.json", and what is in it
    // By name, or by a path that leads into this archive. Null if there is no such file.
    const std::string_view* Find(std::string_view file) const;

    // Whether a byte of it is wrong, by the hash in its name. Opening looks only at the list in
    // front, this reads all of it.
    bool IsDamaged() const;

    // What a room has made out of the files. It goes with the archive.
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
    std::string identity_;    // of the file: another one may have taken its place
    Files files_;
    std::map<std::type_index, std::shared_ptr<void>> parts_;
};

// While a file is read, the names in it mean first what lies in the same archive.
class ReadingArchive {
public:
    explicit ReadingArchive(const Archive* archive) : outer_(std::exchange(current_, archive)) {}
    ~ReadingArchive() { current_ = outer_; }
    ReadingArchive(const ReadingArchive&) = delete;

    // "Row" becomes "Postcard-1b2c….assetbundle/Row" where that archive has a file "Row.json".
    static std::string PathOf(std::string_view name, std::string_view ending);
    static bool IsReading() { return current_; }

private:
    const Archive* const outer_;
    static inline const Archive* current_ = nullptr;
};

// The same files give the same bytes.
std::string PackArchive(const std::map<std::string, std::string>& files);

// "Postcard-1b2c….assetbundle": the readable part, and the hash of the bytes.
std::string NameOfArchive(std::string_view readable, std::string_view bytes);
// Whether these are the bytes that it was named after.
bool FitsItsName(std::string_view fileName, std::string_view bytes);
