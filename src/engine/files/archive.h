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
#include <vector>

class Archive : public std::enable_shared_from_this<Archive> {
public:
    static constexpr std::string_view ending = ".assetbundle";

    // One that is open already is the same for all. The error is a sentence with the path.
    static std::expected<std::shared_ptr<Archive>, std::string> Open(const std::string& path);
    ~Archive();
    Archive(const Archive&) = delete;

    // The open archive that a path leads into, or null.
    static Archive* Of(std::string_view path);

    const std::string& Name() const { return name_; }  // that paths begin with
    std::vector<std::string> Files() const;            // in order: "Postcard.json"

    // By name, "Postcard.json", or by path. None if there is no such file.
    const std::string_view* Find(std::string_view file) const;

    // What a room has made out of the files. It goes with the archive.
    template <class T> T& Part() {
        std::shared_ptr<void>& part = parts_[typeid(T)];
        if (!part) part = std::make_shared<T>();
        return *static_cast<T*>(part.get());
    }

private:
    Archive() = default;

    std::string name_;
    std::string_view bytes_;  // the mapped file
    std::map<std::string, std::string_view, std::less<>> files_;
    std::map<std::type_index, std::shared_ptr<void>> parts_;
};

// The same files give the same bytes, on every machine.
std::string PackArchive(const std::map<std::string, std::string>& files);

// "Postcard-1b2c….assetbundle": the readable part, and the hash of the bytes.
std::string NameOfArchive(std::string_view readable, std::string_view bytes);
// Whether these are the bytes that it was named after.
bool FitsItsName(std::string_view fileName, std::string_view bytes);
