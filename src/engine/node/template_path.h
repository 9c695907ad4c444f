// A member that names a template for its component to copy: row: "Gifts/GiftRow".
#pragma once
#include "templates.h"

// Holds the path of a template and copies that template below a parent when asked. The path may be
// empty: it then tests as false, and Copy returns null without turning to Templates.
class TemplatePath {
public:
    TemplatePath() = default;
    TemplatePath(std::string path) : path_(std::move(path)) {}

    Node* Copy(Node& parent, const Json& values = {}) const {
        return path_.empty() ? nullptr : Templates::Current().Copy(path_, parent, values);
    }
    const std::string& Path() const { return path_; }
    operator const std::string&() const { return path_; }
    explicit operator bool() const { return !path_.empty(); }

private:
    std::string path_;
};

inline std::string ToText(const TemplatePath& path) { return path.Path(); }
bool FromText(std::string_view text, TemplatePath& path, MemberList& list);
