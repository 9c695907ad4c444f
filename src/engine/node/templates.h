// What is written as text below content/: templates and data. Each file is read once. A template
// becomes an original that never comes alive; what is shown are copies of it. docs/templates.md
// describes the text. What lies in an archive is kept as long as that is open.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"
#include "node.h"

#include <expected>
#include <functional>
#include <stdexcept>

class Archive;
struct TemplateFile;

// A file can't be used. Tells each of its faults, with the line.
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

// Outlives all nodes.
class Templates {
public:
    // Gives the text of "ui/Button", or tells why there is none.
    using ReadFile =
        std::function<std::expected<std::string, std::string>(const std::string& path)>;

    explicit Templates(ReadFile readFile);
    ~Templates();
    Templates(const Templates&) = delete;
    static Templates& Current();

    // None, and one line in the log, when there is no such template. Throws when it is broken.
    // What is changed in an original is changed in all later copies.
    Node* Original(const std::string& path);

    // A copy that lives below the parent. The values are for what the template offers.
    Node* Copy(const std::string& path, Node& parent, const Json& values = {});

    // Also sets what is offered, on a copy. What doesn't fit is left out and told in the log.
    void Set(Node& copy, const Json& values);

    // A record that somebody has written. Its OnMembersRead comes when all of it is there.
    template <class T> const T* FindData(const std::string& path) {
        return static_cast<const T*>(FindData(path, DataType::Of<T>()));
    }
    // One that the game can't do without: throws where it is missing.
    template <class T> const T& GetData(const std::string& path) {
        if (const T* const data = FindData<T>(path)) return *data;
        throw TemplateError("There is no \"" + path + "\"");
    }
    // For members that name a record: its faults are those of the file that names it.
    template <class T> const T* FindData(const std::string& path, MemberList& list) {
        return static_cast<const T*>(FindData(path, DataType::Of<T>(), list));
    }
    const void* FindData(const std::string& path, const DataType& type);
    // Where it was written, for messages. It has to come from here.
    const std::string& PathOfData(const void* record) const;

    // Some things are known by an id that stays when their files move: content/ids.json has the
    // path of each. Empty, and one line in the log, when nothing has this id.
    std::string PathOfId(const std::string& id);

private:
    friend class ContentCheck;
    friend class TemplateBuilder;
    friend bool FromText(std::string_view, class TemplatePath&, MemberList&);

    struct Files;
    Files& FilesOf(Archive* archive) const;  // null: those of no archive
    const TemplateFile& Load(const std::string& path);
    const void* FindData(const std::string& path, const DataType& type, MemberList& list);
    std::expected<std::string, std::string> ReadText(const std::string& path) const;
    std::string CircleBackTo(const std::string& path) const;

    ReadFile readFile_;
    std::unique_ptr<Files> files_;
    std::vector<std::string> reading_, copying_;  // what is being done right now, innermost last
    bool isChecking_ = false;                     // also that members name templates which exist
    Templates* const outer_;
    static constexpr const char* idsPath = "ids";
    static inline Templates* current_ = nullptr;
};
