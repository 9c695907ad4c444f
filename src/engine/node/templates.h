// Templates and data, which are written as text below content/. Each file is read once. A template
// becomes an original that is never active; what players see are copies of it. docs/templates.md
// describes the text. Files from an archive are kept for as long as it is open.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"
#include "node.h"

#include <expected>
#include <functional>
#include <stdexcept>

class Archive;
struct TemplateFile;

// Thrown if a file can't be used. Lists all its errors, with their lines.
struct TemplateError : std::runtime_error {
    using runtime_error::runtime_error;
};

struct DataType {
    const MemberType& members;
    std::shared_ptr<void> (*make)();

    template <class T> static DataType Of() {
        return {memberType<T>, []() -> std::shared_ptr<void> { return std::make_shared<T>(); }};
    }
};

// Must outlive all nodes.
class Templates {
public:
    // Returns the text of a file such as "ui/Button", or the reason why there is none.
    using ReadFile =
        std::function<std::expected<std::string, std::string>(const std::string& path)>;

    explicit Templates(ReadFile readFile);
    ~Templates();
    Templates(const Templates&) = delete;
    static Templates& Current();

    // If there is no such template, logs that once and returns null. Throws if it is broken.
    // Changes to an original also appear in all later copies.
    Node* FindOriginal(const std::string& path);
    // For templates that the game can't do without: also throws if there is none.
    Node& GetOriginal(const std::string& path) {
        if (Node* const original = FindOriginal(path)) return *original;
        throw TemplateError("There is no \"" + path + "\"");
    }

    // Adds a copy to the parent. The values are for the members that the template offers.
    Node* Copy(const std::string& path, Node& parent, const Json& values = {});

    // Sets members that the template offers, in an existing copy. Values that don't fit are logged
    // and ignored.
    void Set(Node& copy, const Json& values);

    // Reads a record from its file; null if there is none. OnMembersRead is called once all of it
    // has been read.
    template <class T> const T* FindData(const std::string& path) {
        return static_cast<const T*>(FindData(path, DataType::Of<T>()));
    }
    // For records that the game can't do without: throws if the file is missing.
    template <class T> const T& GetData(const std::string& path) {
        if (const T* const data = FindData<T>(path)) return *data;
        throw TemplateError("There is no \"" + path + "\"");
    }
    // For members that name a record: its errors count as errors of the file that names it.
    template <class T> const T* FindData(const std::string& path, MemberList& list) {
        return static_cast<const T*>(FindData(path, DataType::Of<T>(), list));
    }
    const void* FindData(const std::string& path, const DataType& type);
    // The path of a record, for messages. Only for records that were read here.
    const std::string& PathOfData(const void* record) const;

private:
    friend class ContentCheck;
    friend class TemplateBuilder;
    friend bool FromText(std::string_view, class TemplatePath&, MemberList&);

    struct Files;
    Files& FilesOf(Archive* archive) const;  // null: files outside of archives
    const TemplateFile& Load(const std::string& path);
    const void* FindData(const std::string& path, const DataType& type, MemberList& list);
    std::expected<std::string, std::string> ReadText(const std::string& path) const;
    std::string FindCycle(const std::string& path) const;

    ReadFile readFile_;
    std::unique_ptr<Files> files_;
    std::vector<std::string> reading_, copying_;  // paths in progress, the innermost last
    bool isChecking_ = false;  // finds more errors, such as members that name missing templates
    Templates* const previous_;
    static inline Templates* current_ = nullptr;
};
